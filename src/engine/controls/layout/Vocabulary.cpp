#include "engine/controls/layout/Vocabulary.h"

#include "engine/controls/Control.h"

#include <stdexcept>

using Common::Color;

namespace Engine {
namespace {

constexpr std::pair<std::string_view, Color> Colors[] = {
    {"Window", Color::FromRgb(0x50C0FF)},
    {"ScrollBar", Color::FromRgb(0x50C0FF).WithAlpha(0.75f)},
    {"Icon", Color::FromRgb(0x80FFFF)},
    {"Selection", Color::FromRgb(0x80FFFF)},
    {"BackgroundDark", Color::FromRgb(0x000000)},
    {"Button", Color::FromRgb(0x50C0FF)},
    {"ButtonText", Color::FromRgb(0x80FFFF)},
    {"ButtonIcon", Color::FromRgb(0x80FFFF)},
    {"ButtonFocus", Color::FromRgb(0x50C0FF)},
    {"WarningButton", Color::FromRgb(0xFF8050)},
    {"WarningButtonText", Color::FromRgb(0xFFFFC0)},
    {"WarningButtonIcon", Color::FromRgb(0xFFFFC0)},
    {"WarningButtonFocus", Color::FromRgb(0xFF8050)},
    {"PremiumButton", Color::FromRgb(0xFFFFC0)},
    {"PremiumButtonText", Color::FromRgb(0xFFFFE0)},
    {"PremiumButtonIcon", Color::FromRgb(0xFFFFC0)},
    {"PremiumButtonFocus", Color::FromRgb(0xFFFFC0)},
    {"Text", Color::FromRgb(0x80FFFF)},
    {"HeaderText", Color::FromRgb(0xFFFFC0)},
    {"PaleText", Color::FromRgb(0xFFFFFF).WithAlpha(160 / 255.0f)},
    {"BrightText", Color::FromRgb(0xFFFFFF)},
    {"ErrorText", Color::FromRgb(0xFFC000)},
};

Color ColorOf(std::string_view role) {
    for (const auto& [name, color] : Colors)
        if (name == role) return color;
    throw std::invalid_argument("there is no colour " + std::string(role));
}

Lettering StyleOf(std::string_view style) {
    if (style.empty()) return {{.Size = 24}, ColorOf("Text")};
    if (style == "title") return {{.Size = 26, .LetterSpacing = 0.06f}, ColorOf("HeaderText")};
    if (style == "pale") return {{.Size = 20}, ColorOf("PaleText")};
    if (style == "small") return {{.Size = 18}, ColorOf("PaleText")};
    throw std::invalid_argument("there is no text style " + std::string(style));
}

} // namespace

Vocabulary::Vocabulary()
    : Text([](std::string_view key) { return std::string(key); }),
      Color(ColorOf),
      Style(StyleOf),
      Picture([](std::string_view) { return Sprite(Texture::Placeholder()); }),
      Play([](std::string_view) {}),
      Attribute([](Control&, std::string_view, std::string_view) { return false; }) {}

} // namespace Engine
