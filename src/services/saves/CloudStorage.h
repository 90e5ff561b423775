#pragma once

#include "common/Signal.h"
#include "engine/Context.h"
#include "services/online/Account.h"
#include "services/saves/GameData.h"

#include <chrono>
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace Services {

class Localization;
class SaveStorage;

enum class CloudStorageStatus { NotReady, Idle, Synchronizing, Loading, Saving };
struct CloudStorageStatusChangedSignal : Common::Signal<CloudStorageStatus> {};
struct CloudSavedGamesReceivedSignal : Common::Signal<> {};
struct CloudSavingCompletedSignal : Common::Signal<> {};
struct CloudLoadingCompletedSignal : Common::Signal<> {};
struct CloudOperationFailedSignal : Common::Signal<std::string> {}; // what to tell the player

// A named copy of the game.
struct SavedGame {
    std::string File;
    std::string Name; // as the player wrote it
    std::chrono::system_clock::time_point ModificationTime;
};

// The service that keeps the copies. It answers now or later, with an empty error when it has succeeded.
class SavedGamesService {
public:
    template <class T> using Receiver = std::function<void(const std::string& error, const T& result)>;
    using Done = std::function<void(const std::string& error)>;

    virtual ~SavedGamesService() = default;
    virtual void List(Receiver<std::vector<SavedGame>> receiver) = 0;
    virtual void Write(const SavedGame& game, std::int64_t timePlayed, const Common::Bytes& bytes, Done done) = 0;
    virtual void Read(const SavedGame& game, Receiver<Common::Bytes> receiver) = 0;
    virtual void Delete(const SavedGame& game, Done done) = 0;
};

// Keeps them in a folder of the player's data.
class FolderSavedGames : public SavedGamesService {
public:
    explicit FolderSavedGames(std::filesystem::path folder) : _folder(std::move(folder)) {}

    void List(Receiver<std::vector<SavedGame>> receiver) override;
    void Write(const SavedGame& game, std::int64_t timePlayed, const Common::Bytes& bytes, Done done) override;
    void Read(const SavedGame& game, Receiver<Common::Bytes> receiver) override;
    void Delete(const SavedGame& game, Done done) override;

private:
    std::filesystem::path _folder;
};

// The copies' form: a header, then the game's own bytes. Copies of earlier versions are read too.
Common::Bytes ToCloudData(GameData& game);
bool TryLoadCloudData(GameData& game, const std::string& mod, std::span<const std::uint8_t> data);

// Named copies of the game that the player lists, overwrites, loads and deletes. One operation at a time: whatever is
// asked for meanwhile is ignored.
class CloudStorage : public Engine::Service {
public:
    explicit CloudStorage(Engine::Context& context);

    CloudStorageStatus Status() const { return _status; }
    std::vector<SavedGame> Games() const; // empty until the list has arrived
    const std::string& LastErrorMessage() const { return _lastError; }

    void Synchronize();
    void Save(const std::string& name, GameData& game);
    void Save(const SavedGame& copy, GameData& game); // in place of an older copy
    void Load(const SavedGame& copy, GameData& game, const std::string& mod);
    void Delete(const SavedGame& copy);
    // Once more what was last loaded.
    bool TryLoadFromCopy(GameData& game, const std::string& mod);

private:
    void SetStatus(CloudStorageStatus status);
    void Begin(const std::function<void()>& operation);
    void Fail(const std::string& error);
    std::string Explain(const std::string& serviceError) const;

    Account& _account;
    SavedGamesService& _service;
    SaveStorage& _storage;
    Localization& _localization;
    CloudStorageStatusChangedSignal& _statusChanged;
    CloudSavedGamesReceivedSignal& _gamesReceived;
    CloudSavingCompletedSignal& _saved;
    CloudLoadingCompletedSignal& _loaded;
    CloudOperationFailedSignal& _failed;

    CloudStorageStatus _status = CloudStorageStatus::NotReady;
    std::vector<SavedGame> _games;
    std::string _lastError;
    std::filesystem::path _localCopy;
    Common::Subscription _accountStatusChanged;
};

} // namespace Services
