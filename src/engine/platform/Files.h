#pragma once

#include "common/streams/ByteStream.h"

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Engine {

// The whole file, or none when it can't be read.
std::optional<std::string> ReadFile(const std::filesystem::path& path);
std::optional<Common::Bytes> ReadBytes(const std::filesystem::path& path);

// Writes beside the old file, flushes, and renames over it: whatever happens, one of the two is there, whole.
// Folders on the way are made. Throws when it fails; the old file is then untouched.
void WriteFile(const std::filesystem::path& path, std::string_view bytes);
void WriteFile(const std::filesystem::path& path, const Common::Bytes& bytes);

// All files below a folder in an order that is the same on every machine: a folder's files before its subfolders.
// Links to other folders are not followed.
std::vector<std::filesystem::path> ListFiles(const std::filesystem::path& folder);

// The files that the game ships, found by their path without the ending, in any letter case:
// "Textures/GUI/Flags/german". Names come from records and settings, so nothing outside this list can be reached by
// them.
class Assets {
public:
    explicit Assets(std::filesystem::path folder);

    // Beside the program or above it: `assets` in a source tree or a copied folder, `share/<programName>` where the game
    // is installed. Throws, in words for the player, when there is none.
    static std::filesystem::path FindFolder(std::string_view programName);

    std::optional<std::filesystem::path> Find(std::string_view name) const;
    std::optional<std::string> Read(std::string_view name) const;
    // The files below a folder, in order; a missing folder has none.
    std::vector<std::filesystem::path> List(std::string_view folder) const;

    const std::filesystem::path& Folder() const { return _folder; }

private:
    std::filesystem::path _folder;
    std::unordered_map<std::string, std::filesystem::path> _files;
};

// The folder in which the device lets the program of this name keep its user's files. It is created if it is missing.
// None when the device has no such folder, or doesn't let the program create it.
std::optional<std::filesystem::path> UserFolder(const char* programName);

} // namespace Engine
