#include "engine/controls/display/Indicators.h"

#include "engine/controls/layout/Layout.h"

#include <algorithm>

namespace Engine {

void Indicators::SetTotalCount(int count) {
    if (_total == count) return;
    _total = std::max(0, count);
    NeedLayout();
    NeedPaint();
}

void Indicators::SetEnabledCount(int count) {
    if (Changes(_enabled, count)) NeedPaint();
}

void Indicators::SetPicture(const Sprite& sprite) {
    _sprite = sprite;
    NeedPaint();
}

void Indicators::SetGap(float gap) {
    if (!Changes(_gap, gap)) return;
    NeedLayout();
    NeedPaint();
}

void Indicators::TakeLook(const Vocabulary& vocabulary) {
    _enabledColor = vocabulary.Color("Window");
    _disabledColor = vocabulary.Color("BackgroundDark");
    NeedPaint();
}

bool Indicators::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "total")
        SetTotalCount(int(ToNumber(value)));
    else if (attribute == "enabled")
        SetEnabledCount(int(ToNumber(value)));
    else if (attribute == "picture")
        SetPicture(vocabulary.Picture(value));
    else if (attribute == "gap")
        SetGap(ToNumber(value));
    else if (attribute == "size") {
        _size = ToNumber(value);
        NeedLayout();
    } else if (attribute == "color") {
        _enabledColor = ToColor(value, vocabulary);
        NeedPaint();
    } else if (attribute == "disabled-color") {
        _disabledColor = ToColor(value, vocabulary);
        NeedPaint();
    } else
        return Control::Apply(attribute, value, vocabulary);
    return true;
}

Extent Indicators::Measure(Axis axis) {
    float length = axis == Axis::Vertical || _total == 0 ? _size : float(_total) * (_size + _gap) - _gap;
    return {length, length, 0};
}

void Indicators::Paint(std::vector<Shape>& picture) {
    auto area = Area();
    auto& shape = picture.emplace_back(Shape{_sprite.Texture});
    for (int i = 0; i < _total; ++i) {
        Common::Rect mark = {area.X + float(i) * (_size + _gap), area.Center().Y - _size / 2, _size, _size};
        shape.Add(mark, i < _enabled ? _enabledColor : _disabledColor, _sprite.Region);
    }
}

} // namespace Engine
