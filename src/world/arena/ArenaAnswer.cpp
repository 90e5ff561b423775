#include "world/arena/ArenaAnswer.h"

#include "common/text/Unicode.h"
#include "world/game/time/DateTime.h"

#include <charconv>

namespace Game {
namespace {

constexpr int LongestName = 64;
constexpr int LongestLogText = 200;

std::string Printable(std::string_view text, int length) {
    std::string printable;
    for (; length > 0 && !text.empty(); --length) {
        const auto character = Common::TakeCharacter(text);
        Common::AppendCharacter(printable, character < U' ' ? U' ' : character);
    }
    return printable;
}

} // namespace

std::optional<std::string_view> ArenaAnswer::Line(int line) const {
    constexpr auto Blanks = " \t\r";
    auto text = _text;
    for (; line > 0; --line) {
        const auto end = text.find('\n');
        if (end == text.npos) return std::nullopt;
        text.remove_prefix(end + 1);
    }
    text = text.substr(0, text.find('\n'));
    text = text.substr(0, text.find_last_not_of(Blanks) + 1);
    return text.empty() ? text : text.substr(text.find_first_not_of(Blanks));
}

std::optional<int> ArenaAnswer::Number(int line) const {
    const auto text = Line(line).value_or("");
    const auto* end = text.data() + text.size();
    int number = 0;
    const auto result = std::from_chars(text.data(), end, number);
    return result.ec == std::errc() && result.ptr == end ? std::optional(number) : std::nullopt;
}

std::optional<std::int64_t> ArenaAnswer::Duration(int line) const {
    const auto seconds = Number(line);
    return seconds ? std::optional(*seconds * TicksPerSecond) : std::nullopt;
}

std::optional<std::string> ArenaAnswer::Name(int line) const {
    const auto text = Line(line);
    return text ? std::optional(ToName(*text)) : std::nullopt;
}

std::string ArenaAnswer::ForLog() const {
    return Printable(_text, LongestLogText);
}

std::string ArenaAnswer::ToName(std::string_view text) {
    return Printable(text, LongestName);
}

} // namespace Game
