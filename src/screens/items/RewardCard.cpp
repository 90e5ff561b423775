#include "screens/items/RewardCard.h"

#include <utility>

namespace Screens {
namespace {

constexpr float GlassOpacity = 0.7f; // The texts on it have strong colours of their own.

} // namespace

void RewardCard::ColoredToggle::SetColor(Common::Color color) {
    if (Changes(_color, color)) NeedPaint();
}

void RewardCard::ColoredToggle::Paint(std::vector<Engine::Shape>& picture) {
    Toggle::Paint(picture);
    for (auto& shape : picture)
        for (auto& corner : shape.Corners)
            corner.Tint = _color.WithAlpha(corner.Tint.A < 1 ? corner.Tint.A * GlassOpacity : 1);
}

void RewardCard::Describe(std::string description, Common::Color color) {
    _description = std::move(description);
    _color = color;
    _select.SetColor(color);
}

void RewardCard::DescribeIn(Engine::Text& text) {
    _select.SetSilently(false);
    _select.OnChanged = [this, &text](bool isSelected) {
        text.Set(isSelected ? _description : "");
        text.SetTint(_color);
    };
}

} // namespace Screens
