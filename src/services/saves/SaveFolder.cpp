#include "services/saves/SaveFolder.h"

#include "common/text/Unicode.h"
#include "common/Trace.h"
#include "engine/platform/Files.h"

#include <algorithm>

namespace Services {
namespace {

bool Write(const std::filesystem::path& path, const Common::Bytes& bytes) {
    try {
        Engine::WriteFile(path, bytes);
        return true;
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
        return false;
    }
}

bool Copy(const std::filesystem::path& source, const std::filesystem::path& destination) {
    const auto bytes = Engine::ReadBytes(source);
    return bytes && Write(destination, *bytes);
}

std::filesystem::file_time_type LastWritten(const std::filesystem::path& path) {
    std::error_code error;
    const auto time = std::filesystem::last_write_time(path, error);
    return error ? std::filesystem::file_time_type::min() : time;
}

} // namespace

std::optional<Common::Bytes> SaveFolder::ReadMainFile(const std::filesystem::path& path) {
    _stuck.erase(path);
    auto bytes = Engine::ReadBytes(path);
    std::error_code error;
    if (bytes || !exists(symlink_status(path, error))) return bytes;
    Common::EngineLog().LogError("The saved game can't be read: " + path.string());
    SetAside(path);
    return std::nullopt;
}

bool SaveFolder::WriteMainFile(const std::filesystem::path& path, const Common::Bytes& bytes) {
    return (!_stuck.contains(path) || SetAside(path)) && Write(path, bytes);
}

bool SaveFolder::SetAside(const std::filesystem::path& path) {
    std::error_code error;
    if (!exists(symlink_status(path, error))) return true; // Somebody has taken it away.

    const auto name = (_folderForUseless / path.filename()).string();
    std::filesystem::path place = name + ".err";
    for (int copy = 2; exists(symlink_status(place, error)); ++copy) place = name + "." + std::to_string(copy) + ".err";

    create_directories(_folderForUseless, error);
    rename(path, place, error);
    if (error == std::errc::cross_device_link && Copy(path, place)) remove(path, error);
    if (error) {
        Common::EngineLog().LogError("The saved game can't be set aside: " + path.string() + ": " + error.message());
        _stuck.insert(path);
        _useless = path;
        return false;
    }
    _stuck.erase(path);
    _useless = place;
    return true;
}

DesktopSaveFolder::DesktopSaveFolder(std::filesystem::path folder, std::filesystem::path earlierFolder)
    : SaveFolder(folder),
      _folder(std::move(folder)),
      _earlierFolder(std::move(earlierFolder)) {}

std::optional<Common::Bytes> DesktopSaveFolder::LoadMain(const std::string& game) {
    return ReadMainFile(_folder / game);
}

bool DesktopSaveFolder::SaveMain(const std::string& game, const Common::Bytes& bytes) {
    return WriteMainFile(_folder / game, bytes);
}

bool DesktopSaveFolder::BackupMain(const std::string& game) {
    return Copy(_folder / game, _folder / (game + ".bak"));
}

SaveFolder::Files DesktopSaveFolder::Backups(const std::string& game) const {
    Files files{_folder / (game + ".bak")};
    if (!_earlierFolder.empty()) files.insert(files.end(), {_earlierFolder / game, _earlierFolder / (game + ".bak")});
    return files;
}

PhoneSaveFolder::PhoneSaveFolder(std::filesystem::path internal, std::filesystem::path external,
                                 std::filesystem::path lastResort)
    : SaveFolder(external), // The player can reach this one.
      _internal(std::move(internal)),
      _external(std::move(external)),
      _lastResort(std::move(lastResort)) {}

std::optional<Common::Bytes> PhoneSaveFolder::LoadMain(const std::string& game) {
    _preferExternal = LastWritten(_internal / game) < LastWritten(_external / game);
    // A save writes both files, so both are checked.
    auto internal = ReadMainFile(_internal / game);
    auto external = ReadMainFile(_external / game);
    _preferExternal = external && (_preferExternal || !internal);
    return _preferExternal ? std::move(external) : std::move(internal);
}

bool PhoneSaveFolder::SaveMain(const std::string& game, const Common::Bytes& bytes) {
    const bool internal = WriteMainFile(_internal / game, bytes);
    const bool external = WriteMainFile(_external / game, bytes);
    return internal || external || Write(_lastResort / game, bytes);
}

bool PhoneSaveFolder::BackupMain(const std::string& game) {
    return Copy(Preferred() / game, Preferred() / (game + ".bak"));
}

SaveFolder::Files PhoneSaveFolder::Backups(const std::string& game) const {
    const auto backup = game + ".bak";
    const auto& other = _preferExternal ? _internal : _external;
    Files files{other / game, _internal / backup, _external / backup, _lastResort / game, _lastResort / backup};
    if (LastWritten(files[1]) < LastWritten(files[2])) std::swap(files[1], files[2]);
    return files;
}

// The version comes out of the file, which anybody may have written.
void PhoneSaveFolder::KeepOldVersion(const std::string& game, const Common::Bytes& bytes, const std::string& version) {
    const auto isPlain = [](unsigned char letter) {
        return std::isalnum(letter) || letter == '.' || letter == '-' || letter == '_';
    };
    if (version.empty() || version.size() >= 64 || !std::ranges::all_of(version, isPlain)) return;
    if (Common::EqualsIgnoringCase(version, "bak")) return; // the backup's place
    Write(_external / (game + "." + version), bytes);
}

} // namespace Services
