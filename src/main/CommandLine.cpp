#include "main/CommandLine.h"

namespace Main {

std::optional<CommandLine> CommandLine::Parse(std::span<const std::string_view> arguments) {
    CommandLine result;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        if (arguments[i] == "--help" || arguments[i] == "-h") {
            result.ShowsHelp = true;
        } else if (arguments[i] == "--version") {
            result.ShowsVersion = true;
        } else if (arguments[i] == "--editor" && i + 1 < arguments.size()) {
            result.EditorFolder = arguments[++i];
        } else {
            return std::nullopt;
        }
    }
    return result;
}

} // namespace Main
