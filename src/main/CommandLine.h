#pragma once

#include <filesystem>
#include <optional>
#include <span>
#include <string_view>

namespace Main {

// What the program was asked to do.
struct CommandLine {
    static constexpr const char* Usage = "Usage: meridian [--editor FOLDER]\n"
                                         "\n"
                                         "  --editor FOLDER  Open the ship editor on the builds of the mod in FOLDER.\n"
                                         "                   Changes are written into its files.\n"
                                         "  --version        Show the game's version.\n"
                                         "  --help           Show this text.\n";

    // The arguments come without the program's name. Gives nothing when they make no sense.
    static std::optional<CommandLine> Parse(std::span<const std::string_view> arguments);

    bool ShowsHelp = false;
    bool ShowsVersion = false;
    std::optional<std::filesystem::path> EditorFolder;
};

} // namespace Main
