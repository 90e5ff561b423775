/*
 * Turns bytes into Base64 text and back by passing bits through a 32-bit buffer, where `count`
 * tells how many of the lowest bits still wait to go out. Used bits may linger above them, as
 * masks and casts cut them off.
 */
#include "common/streams/Base64.h"

namespace Common {
namespace {

constexpr std::string_view Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::uint32_t ValueOf(char letter) {
    const auto value = Letters.find(letter == '-' ? '+' : letter == '_' ? '/' : letter);
    if (value == std::string_view::npos) throw std::invalid_argument("This is no Base64 text");
    return static_cast<std::uint32_t>(value);
}

} // namespace

std::string ToBase64(std::span<const std::uint8_t> bytes) {
    std::string text;
    std::uint32_t bits = 0;
    int count = 0;
    for (const auto byte : bytes) {
        bits = bits << 8 | byte;
        for (count += 8; count >= 6; count -= 6) text += Letters[bits >> (count - 6) & 63];
    }
    // Left-over bits are filled up with zeros: the single byte 255 gives the values 63 and 48, and
    // so "/w==".
    if (count > 0) text += Letters[bits << (6 - count) & 63];
    text.append((4 - text.size() % 4) % 4, '=');
    return text;
}

Bytes FromBase64(std::string_view text) {
    while (text.ends_with('=')) text.remove_suffix(1);
    Bytes bytes;
    std::uint32_t bits = 0;
    int count = 0;
    for (const char letter : text) {
        bits = bits << 6 | ValueOf(letter);
        count += 6;
        if (count < 8) continue;
        count -= 8;
        bytes.push_back(static_cast<std::uint8_t>(bits >> count));
    }
    // Fewer than 8 bits left at the end are dropped as filling.
    return bytes;
}

} // namespace Common
