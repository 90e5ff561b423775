#include "services/saves/PreferencesStorage.h"

#include "common/streams/Base64.h"
#include "common/Trace.h"
#include "engine/platform/Compression.h"
#include "engine/platform/KeyValueStore.h"
#include "services/GameInfo.h"

namespace Services {
namespace {

constexpr std::int32_t SettingsFormat = 3;
constexpr std::size_t LargestGame = 256 << 20;

std::string KeyOf(const std::string& mod) {
    return mod.empty() ? "savegame" : "savegame." + mod;
}

} // namespace

void PreferencesStorage::Save(GameData& game) {
    const auto identity = game.Identity();
    const auto name = std::to_string(identity.GameId) + "/" + std::to_string(identity.DataVersion);
    if (_savedGameId == identity.GameId && _savedVersion == identity.DataVersion)
        return Common::EngineLog().Log("PreferencesStorage.Save: Game data not changed: " + name);
    Common::EngineLog().Log("PreferencesStorage.Save: writing data " + name);
    try {
        Common::ByteWriter writer;
        writer.WriteInt(SettingsFormat);
        writer.WriteLong(identity.GameId);
        writer.WriteLong(identity.TimePlayed);
        writer.WriteLong(identity.DataVersion);
        writer.WriteString(GameVersion);
        writer.Write(Engine::Compress(game.Serialize()));
        _store.Set(KeyOf(identity.ModId), Common::ToBase64(writer.Written()));
        _store.Flush();
        _savedGameId = identity.GameId;
        _savedVersion = identity.DataVersion;
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
    }
}

bool PreferencesStorage::TryLoad(GameData& game, const std::string& mod) {
    return TryRead(game, KeyOf(mod), mod);
}

bool PreferencesStorage::TryImportOriginalSave(GameData& game, const std::string& mod) {
    if (mod.empty() || !TryRead(game, KeyOf(""), mod)) return false;
    _savedGameId = -1; // the mod's own game isn't written yet
    return true;
}

bool PreferencesStorage::TryRead(GameData& game, const std::string& key, const std::string& mod) {
    const auto text = _store.GetString(key).value_or("");
    if (text.empty()) return false;
    try {
        const auto bytes = Common::FromBase64(text);
        Common::ByteReader reader(bytes);
        reader.ReadInt();
        GameIdentity identity{.ModId = mod};
        identity.GameId = reader.ReadLong();
        identity.TimePlayed = reader.ReadLong();
        identity.DataVersion = reader.ReadLong();
        reader.ReadString();
        if (!game.TryDeserialize(identity, Engine::Decompress(reader.Read(reader.Remaining()), LargestGame)))
            throw std::runtime_error("PreferencesStorage: Data deserialization failed");
        _savedGameId = identity.GameId;
        _savedVersion = identity.DataVersion;
        Common::EngineLog().Log("PreferencesStorage: game loaded - " + std::to_string(identity.GameId));
        return true;
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
        return false;
    }
}

} // namespace Services
