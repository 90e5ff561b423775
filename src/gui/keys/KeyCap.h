#pragma once

#include "engine/controls/display/Text.h"

namespace Gui {

// The name of a key in a rounded frame, as it is printed on a keyboard. In a layout it is a <keycap>.
class KeyCap : public Engine::Text {
public:
    using Text::Text;

    void TakeLook(const Engine::Vocabulary& vocabulary) override;

protected:
    void Paint(std::vector<Engine::Shape>& picture) override;
    void DrawPicture(Engine::Canvas& canvas, const Engine::Placement& placement, const Engine::Look& look) override;
};

} // namespace Gui
