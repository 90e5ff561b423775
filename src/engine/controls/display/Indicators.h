#pragma once

#include "engine/controls/Control.h"
#include "engine/graphics/Sprite.h"

namespace Engine {

// So many marks in a row, of which the first ones are lit: the stars of a class, the steps of an upgrade.
class Indicators : public Control {
public:
    using Control::Control;

    void SetTotalCount(int count);
    void SetEnabledCount(int count);
    void SetPicture(const Sprite& sprite); // none: squares
    void SetGap(float gap);

    void TakeLook(const Vocabulary& vocabulary) override;
    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

protected:
    Extent Measure(Axis axis) override;
    void Paint(std::vector<Shape>& picture) override;

private:
    Sprite _sprite;
    int _total = 0;
    int _enabled = 0;
    float _size = 20;
    float _gap = 4;
    Common::Color _enabledColor = Common::Color::FromRgb(0x50C0FF);
    Common::Color _disabledColor = Common::Color::FromRgb(0x000000);
};

} // namespace Engine
