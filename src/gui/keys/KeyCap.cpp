#include "gui/keys/KeyCap.h"

#include "gui/touch/Circles.h"

namespace Gui {

void KeyCap::TakeLook(const Engine::Vocabulary& vocabulary) {
    for (const auto& [attribute, value] : {std::pair("style", "small"),
                                           {"color", "BrightText"},
                                           {"align", "center"},
                                           {"wrap", "no"},
                                           {"pad", "0 7"},
                                           {"min-width", "26"},
                                           {"height", "26"}})
        Apply(attribute, value, vocabulary);
}

void KeyCap::Paint(std::vector<Engine::Shape>& picture) {
    constexpr float CornerRadius = 5, LineWidth = 1.5f;
    Text::Paint(picture);
    AddRoundedFrame(picture.emplace_back(), Area(), CornerRadius, LineWidth, {1, 1, 1, 0.45f});
}

void KeyCap::DrawPicture(Engine::Canvas& canvas, const Engine::Placement& placement, const Engine::Look& look) {
    Control::DrawPicture(canvas, placement, look);
    Text::DrawPicture(canvas, placement, look);
}

} // namespace Gui
