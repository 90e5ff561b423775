/*
 * Turns database values into text and back, and holds the parts of the small value types that need
 * no template. Malformed colour text falls back to a default colour, while an index, colour mode
 * or prefab kind out of range throws std::out_of_range.
 */
#include "database/Types.h"

#include "common/Trace.h"

#include <charconv>
#include <cmath>
#include <cstdio>

namespace GameDatabase {

std::string ItemText(ItemType type, int id) {
    auto text = ToString(type);
    if (type == ItemType::Quest || type == ItemType::Loot || type == ItemType::BehaviorTree) text += "Model";
    return text + "_" + (id < 0 ? "NULL" : std::to_string(id));
}

void FailIndex(std::size_t index, std::size_t size) {
    // The signed cast makes an index of -1, passed as an unsigned number, show up as -1 in the
    // message.
    throw std::out_of_range("ImmutableCollection: index out of range - " +
                            std::to_string(static_cast<std::ptrdiff_t>(index)) + " (" + std::to_string(size) +
                            " elements)");
}

Common::Color ParseColor(std::string_view text) {
    if (!text.starts_with('#')) return {};
    std::uint32_t value = 0;
    const auto* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data() + 1, end, value, 16);
    if (error != std::errc() || stop != end) {
        Common::Trace::LogError("Invalid color: " + std::string(text));
        return {};
    }
    const auto color = Common::Color::FromRgb(value);
    return value < 0x1000000 ? color : color.WithAlpha((value >> 24) / 255.0f);
}

std::string ColorText(Common::Color color) {
    const auto byte = [](float part) { return static_cast<int>(std::nearbyint(std::clamp(part, 0.0f, 1.0f) * 255)); };
    // Nine characters of "#AARRGGBB" and the closing zero that snprintf writes.
    char text[10];
    // Opaque colours leave out the alpha byte and start at 1, behind the "#" that the next line
    // puts in place.
    int length = byte(color.A) < 255 ? std::snprintf(text, sizeof text, "#%02X", byte(color.A)) : 1;
    text[0] = '#';
    length +=
        std::snprintf(text + length, sizeof text - length, "%02X%02X%02X", byte(color.R), byte(color.G), byte(color.B));
    return {text, static_cast<std::size_t>(length)};
}

Common::Color Apply(ColorMode mode, Common::Color own, Common::Color owner) {
    switch (mode) {
    case ColorMode::TakeFromOwner: return owner;
    case ColorMode::UseMyOwn: return own;
    case ColorMode::Blend: return Mix(owner, own, 0.5f);
    case ColorMode::Multiply: return own * owner;
    }
    throw std::out_of_range("Unknown colour mode");
}

// Empty text becomes a grid of one empty cell, unlike a default Layout, whose size is 0. Cells are
// counted in `text`, before the padding.
Layout::Layout(std::string_view text) : _cells(text.empty() ? "0" : text) {
    for (const char cell : text) _cellCount += cell != EmptyCell && cell != CustomizableCell;
    while (static_cast<std::size_t>(_size) * _size < _cells.size()) ++_size;
    // Fills up to the smallest square that holds the text: 5 cells give size 3 and four more empty
    // cells.
    _cells.resize(static_cast<std::size_t>(_size) * _size, EmptyCell);
}

std::string PrefabId::Path() const {
    switch (Kind) {
    case Type::Undefined: return Name;
    case Type::Bullet: return "Combat/Bullets/" + Name;
    case Type::Object: return "Combat/Objects/" + Name;
    case Type::Effect: return "Combat/Effects/" + Name;
    }
    throw std::out_of_range("PrefabId: unknown kind");
}

} // namespace GameDatabase
