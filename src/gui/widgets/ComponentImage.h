#pragma once

#include "engine/controls/display/Picture.h"

#include <algorithm>
#include <string_view>

namespace Gui {

// How far the middle of a layout's occupied cells lies from the middle of its square, in shares of a side; y points up.
// The layout has `size` rows of `size` cells, and '0' is an empty one.
inline Common::Vector2 OffsetOfCells(std::string_view layout, int size) {
    if (size < 1) return {};
    int left = size, right = 0, top = size, bottom = 0;
    for (int i = 0; i < size * size && i < std::ssize(layout); ++i) {
        if (layout[static_cast<std::size_t>(i)] == '0') continue;
        left = std::min(left, i % size);
        right = std::max(right, i % size);
        top = std::min(top, i / size);
        bottom = std::max(bottom, i / size);
    }
    return Common::Vector2{float(left + right + 1 - size), float(size - 1 - top - bottom)} / float(2 * size);
}

// The picture of a component, moved over the cells that the component occupies.
class ComponentImage : public Engine::Picture {
public:
    using Picture::Picture;

    void SetIcon(const Engine::Sprite& icon, std::string_view layout, int size, Common::Color color) {
        Set(icon);
        SetTint(color);
        const auto offset = OffsetOfCells(layout, size);
        SetDisplayRect(offset.X, offset.Y, offset.X + 1, offset.Y + 1);
    }
};

} // namespace Gui
