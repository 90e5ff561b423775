#include "services/saves/SaveStorage.h"

#include "common/text/Unicode.h"
#include "common/Trace.h"
#include "engine/platform/Files.h"
#include "services/GameInfo.h"
#include "services/saves/Scrambler.h"

#include <algorithm>
#include <chrono>
#include <stdexcept>

namespace Services {
namespace {

constexpr std::int32_t SaveFormat = 3;
constexpr std::size_t LongestModId = 230; // bytes: with its endings a file name stays below 255

void Log(const std::string& text) {
    Common::EngineLog().Log(text);
}

std::string Describe(const GameIdentity& identity) {
    return std::to_string(identity.GameId) + "/" + std::to_string(identity.DataVersion);
}

// Older headers end sooner.
struct Header {
    GameIdentity Identity;
    std::string Version = "old";

    explicit Header(Common::ByteReader& reader) {
        const auto format = reader.ReadInt();
        Identity.GameId = reader.ReadLong();
        Identity.TimePlayed = reader.ReadLong();
        if (format >= 1) Identity.DataVersion = reader.ReadLong();
        if (format >= 2) Version = reader.ReadString();
        if (format >= 3) Identity.ModId = reader.ReadString();
    }
};

} // namespace

std::optional<std::string> ModFileName(std::string_view modId) {
    const auto isForbidden = [](unsigned char letter) { return letter < 32 || letter == '/' || letter == '\\'; };
    if (modId.empty() || modId == "." || modId == ".." || std::ranges::any_of(modId, isForbidden)) return std::nullopt;
    if (modId.size() > LongestModId || std::filesystem::path(modId).has_root_path()) return std::nullopt;

    const auto id = Common::ToUpperCase(modId);
    const bool isTheGames = id == "MODS" || id == "SAVED GAMES" || id == "SETTINGS.JSON" || id == "ARENA.JSON" ||
                            id == "SAVEGAME" || id.starts_with("SAVEGAME.");
    const bool isAnotherMods = id.ends_with(".BAK") || id.ends_with(".ERR") || id.ends_with(".TMP") ||
                               (id.starts_with("MOD.") && id.ends_with(".SAVE"));
    return isTheGames || isAnotherMods ? "mod." + std::string(modId) + ".save" : std::string(modId);
}

std::string SaveStorage::FileName() const {
    if (_mod.empty()) return "savegame";
    if (auto name = ModFileName(_mod)) return *name;
    throw std::invalid_argument("No file can be named after the mod " + _mod);
}

Common::Bytes SaveStorage::ToFile(GameData& game) {
    const auto identity = game.Identity();
    Common::ByteWriter writer;
    writer.WriteInt(SaveFormat);
    writer.WriteLong(identity.GameId);
    writer.WriteLong(identity.TimePlayed);
    writer.WriteLong(identity.DataVersion);
    writer.WriteString(GameVersion);
    writer.WriteString(identity.ModId);
    writer.Write(game.Serialize());
    auto bytes = writer.Take();
    Scrambler::Encrypt(bytes);
    return bytes;
}

bool SaveStorage::IsSaved(const GameData& game) const {
    const auto identity = game.Identity();
    return _saved.GameId == identity.GameId && _saved.DataVersion == identity.DataVersion;
}

bool SaveStorage::Save(GameData& game) {
    Write(game, std::launch::deferred);
    return FinishSaving();
}

void SaveStorage::Write(GameData& game, std::launch when) {
    FinishSaving();
    _hasFailed = false;
    const auto identity = game.Identity();
    try {
        std::error_code error;
        if (IsSaved(game) && exists(_folder.MainFile(FileName()), error))
            return Log("LocalStorageBase.Save: Game data not changed: " + Describe(identity));
        Log("LocalStorageBase.Save: writing data " + Describe(identity));

        SetMod(identity.ModId);
        const bool backsUp = _mustBackUp && exists(_folder.MainFile(FileName()), error);
        const bool isAnotherGame = identity.GameId != _saved.GameId;
        const auto write = [&folder = _folder, name = FileName(), bytes = ToFile(game), backsUp, isAnotherGame] {
            const bool isBackedUp = !backsUp || folder.BackupMain(name);
            return (isBackedUp || !isAnotherGame) && folder.SaveMain(name, bytes);
        };
        _isWritten = std::async(when, write);
        _inWriting = identity;
    } catch (const std::exception& failure) {
        Common::EngineLog().LogException(failure);
        _hasFailed = true;
    }
}

bool SaveStorage::IsBusy() const {
    return _isWritten.valid() && _isWritten.wait_for(std::chrono::seconds(0)) == std::future_status::timeout;
}

bool SaveStorage::FinishSaving() {
    if (!_isWritten.valid()) return !_hasFailed;
    _hasFailed = !_isWritten.get();
    if (_hasFailed) {
        Log("LocalStorageBase.Save: failed");
    } else {
        _saved = _inWriting;
        _mainFileIsGood = true;
        _mustBackUp = false;
    }
    return !_hasFailed;
}

void SaveStorage::OnGameReplaced() {
    FinishSaving();
    _saved.GameId = -1;
    _mustBackUp = _mainFileIsGood;
}

// What is known of the main file holds for one mod's file only.
void SaveStorage::SetMod(const std::string& mod) {
    if (mod != _mod) _mainFileIsGood = _mustBackUp = false;
    _mod = mod;
}

bool SaveStorage::TryLoad(GameData& game, const std::string& mod) {
    FinishSaving();
    TakeUselessFile();
    _mainFileIsGood = _mustBackUp = false;
    _mod = mod;
    if (!mod.empty() && !ModFileName(mod)) return false;
    if (auto bytes = _folder.LoadMain(FileName())) {
        if (TryDeserialize(game, *bytes, "")) return _mainFileIsGood = _mustBackUp = true;
        _folder.SetMainAside(FileName());
    }
    return TryBackups(game, "");
}

bool SaveStorage::TryImportOriginalSave(GameData& game, const std::string& mod) {
    if (mod.empty()) return false;
    FinishSaving();
    _mainFileIsGood = _mustBackUp = false;
    _mod.clear();
    auto bytes = _folder.LoadMain(FileName());
    const bool done = (bytes && TryDeserialize(game, *bytes, mod)) || TryBackups(game, mod);
    _mod = mod;
    if (done) OnGameReplaced(); // the mod's own file doesn't exist yet
    return done;
}

ImportResult SaveStorage::Import(GameData& game, const std::string& mod, const std::filesystem::path& file) {
    if (file.empty()) return ImportResult::Cancelled;
    auto bytes = Engine::ReadBytes(file);
    if (!bytes) return ImportResult::Error;
    FinishSaving();
    SetMod(mod);
    if (!TryDeserialize(game, *bytes, "")) return ImportResult::InvalidFormat;
    OnGameReplaced();
    return ImportResult::Success;
}

bool SaveStorage::TryBackups(GameData& game, const std::string& overrideMod) {
    for (const auto& path : _folder.Backups(FileName())) {
        auto bytes = Engine::ReadBytes(path);
        if (!bytes) continue;
        Log("Loading backup file: " + path.string());
        if (TryDeserialize(game, *bytes, overrideMod)) return true;
    }
    return false;
}

bool SaveStorage::TryDeserialize(GameData& game, Common::Bytes& bytes, const std::string& overrideMod) {
    _saved.GameId = -1;
    const auto fail = [](const char* why) {
        Common::EngineLog().LogException(
            std::runtime_error(std::string("LocalStorageBase.TryDeserializeData: ") + why));
        return false;
    };
    try {
        if (bytes.empty()) return fail("The file is empty");
        const auto checksum = bytes.back();
        if (!Scrambler::TryDecrypt(bytes)) return false;
        bytes.push_back(checksum); // the copy of an old version stays whole
        Common::ByteReader reader(bytes);
        Header header(reader);
        if (!Common::EqualsIgnoringCase(header.Identity.ModId, _mod)) return fail("Invalid mod id");
        if (header.Version != GameVersion) _folder.KeepOldVersion(FileName(), bytes, header.Version);
        // The id as asked for: on some disks "Foo" and "foo" are two files.
        header.Identity.ModId = overrideMod.empty() ? _mod : overrideMod;
        if (!game.TryDeserialize(header.Identity, std::span(bytes).subspan(reader.Position())))
            return fail("Data deserialization failed");
        _saved = header.Identity;
        Log("LocalStorageBase.TryDeserializeData: done - " + std::to_string(game.Identity().GameId));
        return true;
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
        return false;
    }
}

} // namespace Services
