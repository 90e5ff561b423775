#include "common/text/Unicode.h"

#include <algorithm>
#include <iterator>

namespace Common {
namespace {

struct Range {
    char32_t First, Last;
};

// Beyond ASCII nearly everything is a letter; these are the signs, spaces and pictures between them.
constexpr Range Signs[] = {{0x80, 0xA9},     {0xAB, 0xB4},      {0xB6, 0xB9},     {0xBB, 0xBF},     {0xD7, 0xD7},
                           {0xF7, 0xF7},     {0x2000, 0x2BFF},  {0x2E00, 0x2E7F}, {0x3000, 0x3004}, {0x3008, 0x3020},
                           {0xE000, 0xF8FF}, {0xFE10, 0xFE6F},  {0xFF00, 0xFF20}, {0xFF3B, 0xFF40}, {0xFF5B, 0xFF65},
                           {0xFFE0, 0xFFFF}, {0x1F000, 0x1FAFF}};

char32_t ToUpper(char32_t letter) {
    const auto isIn = [letter](char32_t first, char32_t last) { return letter >= first && letter <= last; };
    if (isIn('a', 'z') || (isIn(0xE0, 0xFE) && letter != 0xF7) || isIn(0x430, 0x44F)) return letter - 32;
    if (letter == 0xFF) return 0x178;
    if (isIn(0x139, 0x148) || isIn(0x179, 0x17E))
        return letter % 2 == 0 ? letter - 1 : letter; // pairs from odd to even
    if (letter == 0x131) return 'I';
    if (isIn(0x100, 0x177) && letter != 0x138 && letter != 0x130) return letter & ~char32_t(1);
    if (letter == 0x3AC) return 0x386;
    if (isIn(0x3AD, 0x3AF)) return letter - 37;
    if (letter == 0x3C2) return 0x3A3;
    if (isIn(0x3B1, 0x3CB)) return letter - 32;
    if (letter == 0x3CC) return 0x38C;
    if (isIn(0x3CD, 0x3CE)) return letter - 63;
    if (isIn(0x450, 0x45F)) return letter - 80;
    if (isIn(0x460, 0x481) || isIn(0x48A, 0x4BF) || isIn(0x4D0, 0x52F)) return letter & ~char32_t(1);
    return letter;
}

} // namespace

char32_t TakeCharacter(std::string_view& text) {
    if (text.empty()) return 0;
    const auto first = static_cast<unsigned char>(text.front());
    const std::size_t length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
    char32_t character = length == 1 ? first : first & (0x7F >> length);
    bool valid = length > 0 && length <= text.size();
    for (std::size_t i = 1; valid && i < length; ++i) {
        const auto next = static_cast<unsigned char>(text[i]);
        valid = next >> 6 == 2;
        character = character << 6 | (next & 63);
    }
    text.remove_prefix(valid ? length : 1);
    return valid ? character : 0xFFFD;
}

void AppendCharacter(std::string& text, char32_t character) {
    if (character < 0x80) {
        text += static_cast<char>(character);
    } else if (character < 0x800) {
        text += static_cast<char>(0xC0 | character >> 6);
        text += static_cast<char>(0x80 | (character & 63));
    } else if (character < 0x10000) {
        text += static_cast<char>(0xE0 | character >> 12);
        text += static_cast<char>(0x80 | (character >> 6 & 63));
        text += static_cast<char>(0x80 | (character & 63));
    } else {
        text += static_cast<char>(0xF0 | (character >> 18 & 7));
        text += static_cast<char>(0x80 | (character >> 12 & 63));
        text += static_cast<char>(0x80 | (character >> 6 & 63));
        text += static_cast<char>(0x80 | (character & 63));
    }
}

bool IsLetter(char32_t character) {
    if (character < 0x80) return (character | 32) >= 'a' && (character | 32) <= 'z';
    return std::ranges::none_of(
        Signs, [character](const Range& signs) { return character >= signs.First && character <= signs.Last; });
}

std::string ToUpperCase(std::string_view text) {
    std::string result;
    result.reserve(text.size());
    while (!text.empty()) AppendCharacter(result, ToUpper(TakeCharacter(text)));
    return result;
}

bool EqualsIgnoringCase(std::string_view first, std::string_view second) {
    return ToUpperCase(first) == ToUpperCase(second);
}

} // namespace Common
