#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Game {

// Reads the lines of what an arena's server has answered, which may be anything. A line that is missing or holds
// something else gives no value.
class ArenaAnswer {
public:
    explicit ArenaAnswer(std::string_view text) : _text(text) {}

    std::optional<int> Number(int line) const;
    std::optional<std::int64_t> Duration(int line) const; // in ticks, from whole seconds
    std::optional<std::string> Name(int line) const;

    std::string ForLog() const; // its beginning, on one line

    // A stranger's name for somebody or something, made fit for the screen.
    static std::string ToName(std::string_view text);

private:
    std::optional<std::string_view> Line(int line) const;

    std::string_view _text;
};

} // namespace Game
