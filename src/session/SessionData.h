#pragma once

#include "engine/Service.h"
#include "services/saves/GameData.h"
#include "session/SessionContent.h"

#include <optional>

namespace Session {

// The one game that is being played.
//
//     if (_session.IsGameStarted()) _session->Resources.SetFuel(100);
//
// A loaded or new game replaces all content. So reach for it anew each time, and keep no part of it: the signals tell
// when everything is different.
class SessionData : public Engine::Service, public Services::GameData, IDataChangedCallback {
public:
    explicit SessionData(Engine::Context& context);

    // Fails while there is no game.
    SessionContent* operator->() const;
    bool IsGameStarted() const { return _content && _content->Game.GameStartTime() > 0; }

    void CreateNewGame(std::string modId);
    void SetNextSeed(int seed) { _nextSeed = seed; } // New games count up from it instead of asking the clock.
    void Tick(float elapsedTime) override;           // play time runs from the game's start

    Services::GameIdentity Identity() const override;
    void SetGameId(std::int64_t id) { _identity.GameId = id; }
    void SetModId(std::string id) { _identity.ModId = std::move(id); }
    void SetTimePlayed(std::int64_t seconds);

    Common::Bytes Serialize() override;
    bool TryDeserialize(const Services::GameIdentity& identity, std::span<const std::uint8_t> bytes) override;

private:
    void CheckClock();
    void Replace(std::unique_ptr<Model::SaveGameData> model, const Services::GameIdentity& identity);
    void OnDataChanged() override;

    const GameDatabase::Database& _database;
    ContentSignals _signals;
    SessionDataLoadedSignal& _loaded;
    SessionCreatedSignal& _created;

    std::unique_ptr<SessionContent> _content; // none before the first game
    Services::GameIdentity _identity;
    double _timePlayed = 0;     // in seconds
    std::int64_t _lastTime = 0; // of the device's clock
    bool _dataChanged = false;
    std::optional<int> _nextSeed;
};

// Lists the session and its signals. The context also needs a database.
void AddSession(Engine::Context& context);

} // namespace Session
