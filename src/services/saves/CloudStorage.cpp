#include "services/saves/CloudStorage.h"

#include "common/text/Unicode.h"
#include "common/Trace.h"
#include "engine/platform/Files.h"
#include "engine/Time.h"
#include "services/GameInfo.h"
#include "services/saves/SaveStorage.h"
#include "services/text/Localization.h"

#include <algorithm>

namespace Services {
namespace {

constexpr std::int32_t CloudFormat = 4;

// The first cloud copies were twelve blocks in a row. The game reads them as a list of named blocks. A damaged copy
// would give an empty game, so every block must be there.
Common::Bytes ToNamedBlocks(Common::ByteReader& reader) {
    constexpr const char* names[] = {"game",      "starmap", "stores",   "events", "boss",      "regions",
                                     "wormholes", "objects", "research", "craft",  "resources", "upgrades"};
    Common::ByteWriter writer;
    writer.WriteInt(1);
    writer.WriteInt(static_cast<std::int32_t>(std::size(names)));
    for (const auto* name : names) {
        writer.WriteString(name);
        const auto length = reader.ReadInt();
        if (length < 0 || (length == 0 && name == names[0])) throw std::runtime_error("The copy has no game in it");
        writer.WriteByteArray(reader.Read(length));
    }
    return writer.Take();
}

} // namespace

Common::Bytes ToCloudData(GameData& game) {
    const auto identity = game.Identity();
    Common::ByteWriter writer;
    writer.WriteInt(CloudFormat);
    writer.WriteLong(identity.GameId);
    writer.WriteLong(identity.TimePlayed);
    writer.WriteLong(identity.DataVersion);
    writer.WriteString(identity.ModId);
    writer.Write(game.Serialize());
    return writer.Take();
}

bool TryLoadCloudData(GameData& game, const std::string& mod, std::span<const std::uint8_t> data) {
    try {
        Common::ByteReader reader(data);
        const auto format = reader.ReadInt();
        GameIdentity identity;
        if (format <= 1 && mod.empty()) {
            identity.GameId = Engine::Time::UtcTicks();
            if (!game.TryDeserialize(identity, ToNamedBlocks(reader)))
                throw std::runtime_error("Legacy game loading failed");
            Common::EngineLog().Log("Legacy game loaded: " + std::to_string(game.Identity().GameId));
            return true;
        }

        identity.GameId = reader.ReadLong();
        identity.TimePlayed = reader.ReadLong();
        if (format >= 3) identity.DataVersion = reader.ReadLong();
        if (format >= 4) identity.ModId = reader.ReadString();
        if (!Common::EqualsIgnoringCase(identity.ModId, mod)) {
            Common::EngineLog().LogError("CloudDataAdapter.TryLoad: Invalid mod id");
            return false;
        }
        identity.ModId = mod;
        const bool done = game.TryDeserialize(identity, data.subspan(reader.Position()));
        Common::EngineLog().Log(done ? "Game loaded: " + std::to_string(game.Identity().GameId) : "Game load failed");
        return done;
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
        return false;
    }
}

// Each file holds the copy's name and play time, then the copy.
void FolderSavedGames::List(Receiver<std::vector<SavedGame>> receiver) {
    std::vector<SavedGame> games;
    for (const auto& path : Engine::ListFiles(_folder)) {
        try {
            const auto bytes = Engine::ReadBytes(path);
            if (!bytes || path.extension() == ".tmp") continue;
            const auto written = std::filesystem::last_write_time(path);
            const auto age = std::filesystem::file_time_type::clock::now() - written;
            games.push_back({path.filename().string(), Common::ByteReader(*bytes).ReadString(),
                             std::chrono::system_clock::now() -
                                 std::chrono::duration_cast<std::chrono::system_clock::duration>(age)});
        } catch (const std::exception&) {
            Common::EngineLog().LogError("This is no saved game: " + path.string());
        }
    }
    std::ranges::stable_sort(games, std::greater(), &SavedGame::ModificationTime);
    receiver("", games);
}

void FolderSavedGames::Write(const SavedGame& game, std::int64_t timePlayed, const Common::Bytes& bytes, Done done) {
    Common::ByteWriter writer;
    writer.WriteString(game.Name);
    writer.WriteLong(timePlayed);
    writer.Write(bytes);
    std::string error;
    try {
        Engine::WriteFile(_folder / game.File, writer.Written());
    } catch (const std::exception& failure) {
        error = failure.what();
    }
    done(error);
}

void FolderSavedGames::Read(const SavedGame& game, Receiver<Common::Bytes> receiver) {
    std::string error;
    Common::Bytes copy;
    try {
        const auto bytes = Engine::ReadBytes(_folder / game.File);
        if (!bytes) throw std::runtime_error("The file is gone");
        Common::ByteReader reader(*bytes);
        reader.ReadString();
        reader.ReadLong();
        const auto rest = reader.Read(reader.Remaining());
        copy.assign(rest.begin(), rest.end());
    } catch (const std::exception& failure) {
        error = failure.what();
    }
    receiver(error, copy);
}

void FolderSavedGames::Delete(const SavedGame& game, Done done) {
    std::error_code error;
    const bool isGone = std::filesystem::remove(_folder / game.File, error);
    done(isGone ? "" : error ? error.message() : "The file is gone");
}

CloudStorage::CloudStorage(Engine::Context& context)
    : _account(context),
      _service(context),
      _storage(context),
      _localization(context),
      _statusChanged(context),
      _gamesReceived(context),
      _saved(context),
      _loaded(context),
      _failed(context),
      _localCopy(DataFolder() / "savegame.cloud") {
    _accountStatusChanged = context.Get<AccountStatusChangedSignal>().Subscribe([this](AccountStatus status) {
        if (status == AccountStatus::Connected && _status == CloudStorageStatus::NotReady) Synchronize();
    });
}

void CloudStorage::SetStatus(CloudStorageStatus status) {
    _status = status;
    _statusChanged.Fire(status);
}

void CloudStorage::Fail(const std::string& error) {
    _lastError = error;
    _failed.Fire(error);
}

// An operation that can't even begin must not keep the storage busy for ever.
void CloudStorage::Begin(const std::function<void()>& operation) {
    try {
        operation();
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
        if (_status == CloudStorageStatus::Synchronizing) {
            _lastError = Explain(error.what());
            return SetStatus(CloudStorageStatus::NotReady);
        }
        if (_status != CloudStorageStatus::Idle) SetStatus(CloudStorageStatus::Idle);
        Fail(error.what());
    }
}

std::string CloudStorage::Explain(const std::string& serviceError) const {
    return _localization.GetString("$InternalError") + " (" + serviceError + ")";
}

std::vector<SavedGame> CloudStorage::Games() const {
    const bool isListed = _status != CloudStorageStatus::NotReady && _status != CloudStorageStatus::Synchronizing;
    return isListed ? _games : std::vector<SavedGame>();
}

void CloudStorage::Synchronize() {
    if (_status != CloudStorageStatus::NotReady && _status != CloudStorageStatus::Idle) return;
    if (_account.Status() != AccountStatus::Connected) {
        _lastError = _localization.GetString("$GoogleSingInRequired");
        SetStatus(CloudStorageStatus::NotReady);
        _account.SignIn();
        return;
    }
    SetStatus(CloudStorageStatus::Synchronizing);
    const auto listed = [this](const std::string& error, const std::vector<SavedGame>& games) {
        _lastError = error.empty() ? "" : Explain(error);
        if (!error.empty()) return SetStatus(CloudStorageStatus::NotReady);
        _games = games;
        SetStatus(CloudStorageStatus::Idle);
        _gamesReceived.Fire();
    };
    Begin([&] { _service.List(listed); });
}

void CloudStorage::Save(const std::string& name, GameData& game) {
    Save({.File = "savegame." + std::to_string(Engine::Time::UtcTicks()), .Name = name, .ModificationTime = {}}, game);
}

void CloudStorage::Save(const SavedGame& copy, GameData& game) {
    if (_status != CloudStorageStatus::Idle) return;
    SetStatus(CloudStorageStatus::Saving);
    const auto written = [this](const std::string& error) {
        SetStatus(CloudStorageStatus::Idle);
        if (!error.empty()) return Fail(Explain(error));
        _saved.Fire();
        Synchronize();
    };
    Begin([&] { _service.Write(copy, game.Identity().TimePlayed, ToCloudData(game), written); });
}

void CloudStorage::Load(const SavedGame& copy, GameData& game, const std::string& mod) {
    if (_status != CloudStorageStatus::Idle) return;
    SetStatus(CloudStorageStatus::Loading);
    const auto read = [this, &game, mod](const std::string& error, const Common::Bytes& bytes) {
        if (!error.empty()) {
            Fail(Explain(error));
        } else {
            try {
                Engine::WriteFile(_localCopy, bytes);
            } catch (const std::exception&) {
                Common::EngineLog().LogError("Failed to create local copy of cloud save");
            }
            if (TryLoadCloudData(game, mod, bytes)) {
                _storage.OnGameReplaced();
                _loaded.Fire();
            } else {
                Fail(_localization.GetString("$BadSavegameError"));
            }
        }
        SetStatus(CloudStorageStatus::Idle);
    };
    Begin([&] { _service.Read(copy, read); });
}

void CloudStorage::Delete(const SavedGame& copy) {
    if (_status != CloudStorageStatus::Idle) return;
    const auto deleted = [this](const std::string& error) { error.empty() ? Synchronize() : Fail(Explain(error)); };
    Begin([&] { _service.Delete(copy, deleted); });
}

bool CloudStorage::TryLoadFromCopy(GameData& game, const std::string& mod) {
    const auto bytes = Engine::ReadBytes(_localCopy);
    if (!bytes) Common::EngineLog().Log("Failed to load from local copy");
    if (!bytes || !TryLoadCloudData(game, mod, *bytes)) return false;
    _storage.OnGameReplaced();
    return true;
}

} // namespace Services
