#pragma once

#include "services/online/ArenaService.h"
#include "world/arena/ArenaSignals.h"
#include "world/arena/ArenaTimeManager.h"
#include "world/game/GameServiceBase.h"

#include <functional>
#include <string>

namespace GameDatabase {
class Database;
}
namespace Player {
class ItemTypeFactory;
class PlayerFleet;
} // namespace Player
namespace Services {
class Account;
class ArenaRequests;
class GameSettings;
} // namespace Services

namespace Game {

struct BattleSeed;
class CombatModelBuilder;
class LocalArena;
struct StartBattleSignal;

// The arena's client. The player's squad is registered with a server, which names an opponent and hands out that one's
// fleet. The battle is fought here, against the computer, and its result goes back for a new rating. While no server is
// set, `LocalArena` answers in its place.
//
// The steps are `UpdateStatus`, `FindOpponent`, `PrepareToFight` and `Fight`. Each one that asks the server passes
// through `Connecting`, and ends in `Ready`, or in `ConnectionError` with one line in the log.
class OfflineMultiplayer : public GameServiceBase {
public:
    explicit OfflineMultiplayer(Engine::Context& context);

    ArenaStatus Status() const { return _status; }
    ArenaPlayer LocalPlayer() const;

    int AvailableBattles() const { return _timeManager.AvailableBattles(); }
    std::int64_t TimeToNextBattle() const { return _timeManager.TimeToNextBattle(); }
    void BuyMoreTickets(int count) { _timeManager.IncreaseAvailableBattles(count); } // 0: all of them

    void UpdateStatus();
    void FindOpponent();                           // It ends with `EnemyFoundSignal`.
    void PrepareToFight(const ArenaPlayer& enemy); // It spends the ticket, and ends with `EnemyFleetLoadedSignal`.
    void Fight(const ArenaPlayer& enemy);          // Against `LocalPlayer`, it is training.

private:
    void OnSessionDataLoaded() override;
    void ResetPlayer();
    void SetStatus(ArenaStatus status);
    bool IsSignedIn() const;
    bool IsFleetAllowed() const;
    bool TryBeginStep();

    Services::ArenaService& Server();
    Services::ArenaService::Receiver Receive(std::string request, std::function<void(const std::string&)> read);
    void Fail(const std::string& message);

    bool TryReadPlayerInfo(const std::string& text);
    void Register(const std::string& accountId);
    void CheckTickets(const std::string& accountId);
    void RequestOpponent(const std::string& accountId);
    bool TryReadFleet(ArenaPlayer& enemy, const std::string& text);
    void OnFleetLoaded(const ArenaPlayer& enemy);
    void ReportResult(int enemyId, bool isVictory);

    const GameDatabase::Database& _database;
    const Services::GameSettings& _settings;
    const Services::Account& _account;
    Services::ArenaRequests& _webArena;
    LocalArena& _localArena;
    const Player::PlayerFleet& _fleet;
    const Player::ItemTypeFactory& _items;
    const CombatModelBuilder& _battles;
    const BattleSeed& _seed;
    MultiplayerStatusChangedSignal& _statusChanged;
    EnemyFoundSignal& _enemyFound;
    EnemyFleetLoadedSignal& _enemyFleetLoaded;
    StartBattleSignal& _startBattle;

    ArenaTimeManager _timeManager;
    ArenaStatus _status = ArenaStatus::Unknown;
    int _rating = ArenaPlayer::FirstRating;
    int _loadedGames = 0;
};

} // namespace Game
