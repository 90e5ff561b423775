#include "engine/controls/display/ProgressBar.h"

#include "engine/controls/layout/Layout.h"

#include <algorithm>
#include <tuple>

using Common::Vector2;

namespace Engine {

void ProgressBar::SetFilled(float x0, float x1, float y0, float y1) {
    if (std::tie(_x0, _x1, _y0, _y1) == std::tie(x0, x1, y0, y1)) return;
    std::tie(_x0, _x1, _y0, _y1) = std::tie(x0, x1, y0, y1);
    NeedPaint();
}

void ProgressBar::SetPicture(const Sprite& sprite, float size) {
    _sprite = sprite;
    _size = std::max(1.0f, size);
    NeedPaint();
}

void ProgressBar::SetSlant(float slant) {
    if (Changes(_slant, slant)) NeedPaint();
}

bool ProgressBar::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "value")
        Set(ToNumber(value));
    else if (attribute == "color") {
        _color = ToColor(value, vocabulary);
        NeedPaint();
    } else if (attribute == "track") {
        _track = ToNumber(value);
        NeedPaint();
    } else if (attribute == "slant")
        SetSlant(ToNumber(value));
    else if (attribute == "picture")
        SetPicture(vocabulary.Picture(value), _size);
    else if (attribute == "picture-size")
        SetPicture(_sprite, ToNumber(value));
    else
        return Control::Apply(attribute, value, vocabulary);
    return true;
}

void ProgressBar::Paint(std::vector<Shape>& picture) {
    auto area = Area();
    float width = std::max(0.0f, area.Width - _slant);
    auto add = [&](Shape& shape, float x0, float x1, float y0, float y1, Common::Color color) {
        auto corner = [&](float x, float y) {
            Vector2 place = {area.X + x * width + (1 - y) * _slant, area.Top() - y * area.Height};
            return Vertex{place, {x * area.Width / _size, 1 - y * area.Height / _size}, color};
        };
        shape.Add(corner(x0, y0), corner(x1, y0), corner(x1, y1), corner(x0, y1));
    };
    if (_track > 0) add(picture.emplace_back(), 0, 1, 0, 1, {1, 1, 1, _track});
    if (_x0 == _x1 || _y0 == _y1) return;
    add(picture.emplace_back(Shape{_sprite.Texture}), _x0, _x1, _y0, _y1, _color);
}

} // namespace Engine
