#pragma once

#include "engine/controls/Control.h"
#include "engine/controls/layout/Vocabulary.h"

namespace Engine {

// A sheet of dark glass with cut corners. Its line is bright at the upper left and fades. What lies behind it gets no
// pointers.
class Panel : public Control {
public:
    using Control::Control;

    void SetColor(Common::Color line);
    void SetSolid(bool solid); // nothing shines through
    void TakeLook(const Vocabulary& vocabulary) override { SetColor(vocabulary.Color("Window")); }
    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

protected:
    void Paint(std::vector<Shape>& picture) override;
    bool Hits(Common::Vector2 point) const override { return Area().Contains(point); }
    bool PointerDown(PointerEvent&) override { return true; }

private:
    bool _solid = false;
    Common::Color _line = Common::Color::FromRgb(0x50C0FF);
};

} // namespace Engine
