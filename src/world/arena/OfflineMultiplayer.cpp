#include "world/arena/OfflineMultiplayer.h"

#include "common/math/Random.h"
#include "common/Trace.h"
#include "constructor/ship/ShipValidator.h"
#include "database/Database.h"
#include "database/records/Settings.h"
#include "editor/model/ShipValidator.h"
#include "services/GameSettings.h"
#include "services/online/Account.h"
#include "services/online/ArenaRequests.h"
#include "session/SessionData.h"
#include "world/arena/ArenaAnswer.h"
#include "world/arena/FleetWebSerializer.h"
#include "world/arena/LocalArena.h"
#include "world/arena/RatingCalculator.h"
#include "world/battle/BattleSeed.h"
#include "world/battle/BattleSignals.h"
#include "world/battle/fleets/Fleet.h"
#include "world/battle/model/CombatModelBuilder.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/items/ItemTypeFactory.h"

#include <algorithm>
#include <utility>

using Common::Trace;
using GameDatabase::ShipSettings;
using Services::AccountStatus;

namespace Game {
namespace {

constexpr int HouseFleetId = 1; // The server's own fleet may have parts that players can't have.

// The account is named after the device's user, which is no stranger's business. They see a name made from its id.
std::string PublicName(const std::string& accountId) {
    constexpr int Numbers = 9000, FirstNumber = 1000;
    int hash = 0;
    for (const unsigned char letter : accountId) hash = (hash * 31 + letter) % Numbers;
    return "Pilot " + std::to_string(FirstNumber + hash);
}

Galaxy::Fleet LineUp(ArenaPlayer player, Common::Random& random) {
    return Galaxy::ArenaFleet(Common::Shuffle(player.Fleet, random), player.PowerMultiplier);
}

} // namespace

OfflineMultiplayer::OfflineMultiplayer(Engine::Context& context)
    : GameServiceBase(context),
      _database(context),
      _settings(context),
      _account(context),
      _webArena(context),
      _localArena(context),
      _fleet(context),
      _items(context),
      _battles(context),
      _seed(context),
      _statusChanged(context),
      _enemyFound(context),
      _enemyFleetLoaded(context),
      _startBattle(context),
      _timeManager(context.Get<Session::SessionData>()) {
    _subscriptions += context.Get<Services::AccountStatusChangedSignal>().Subscribe([this](AccountStatus status) {
        if (status == AccountStatus::Connected) return;
        ResetPlayer();
        _status = ArenaStatus::NotLoggedIn;
    });
}

void OfflineMultiplayer::OnSessionDataLoaded() {
    ResetPlayer();
    _status = ArenaStatus::Unknown;
    ++_loadedGames;
}

void OfflineMultiplayer::ResetPlayer() {
    _rating = ArenaPlayer::FirstRating;
    _timeManager.Reset();
}

ArenaPlayer OfflineMultiplayer::LocalPlayer() const {
    return {.Name = _account.DisplayName(), .Rating = _rating, .Fleet = _fleet.GetAllHangarShips()};
}

void OfflineMultiplayer::SetStatus(ArenaStatus status) {
    if (std::exchange(_status, status) != status) _statusChanged.Fire(status);
}

bool OfflineMultiplayer::IsSignedIn() const {
    return _account.Status() == AccountStatus::Connected;
}

bool OfflineMultiplayer::IsFleetAllowed() const {
    const auto ships = _fleet.GetAllHangarShips();
    return !ships.empty() && std::ranges::all_of(ships, [this](const Player::SharedShip& ship) {
        return IsAllowedOnArena(*ship, _database.Settings<ShipSettings>());
    });
}

// The squad is checked again, because it may have changed while a slow server kept the status from being updated.
bool OfflineMultiplayer::TryBeginStep() {
    if (!IsSignedIn() || _status != ArenaStatus::Ready) return false;
    const bool isAllowed = IsFleetAllowed();
    SetStatus(isAllowed ? ArenaStatus::Connecting : ArenaStatus::ShipNotAllowed);
    return isAllowed;
}

Services::ArenaService& OfflineMultiplayer::Server() {
    if (_settings.ArenaServer.Get().empty()) return _localArena;
    return _webArena;
}

// An answer that arrives after another game was loaded is dropped: it must not touch that game's tickets.
Services::ArenaService::Receiver OfflineMultiplayer::Receive(std::string request,
                                                             std::function<void(const std::string&)> read) {
    return [this, request, read, game = _loadedGames](const Engine::Http::Answer& answer) {
        if (game != _loadedGames) return;
        if (!answer) return Fail(request + ": " + answer.Error);
        read(answer.Body);
    };
}

void OfflineMultiplayer::Fail(const std::string& message) {
    Trace::LogError(message);
    SetStatus(ArenaStatus::ConnectionError);
}

void OfflineMultiplayer::UpdateStatus() {
    if (_status == ArenaStatus::Connecting) return;
    if (!IsSignedIn()) return SetStatus(ArenaStatus::NotLoggedIn);
    if (!IsFleetAllowed()) return SetStatus(ArenaStatus::ShipNotAllowed);

    SetStatus(ArenaStatus::Connecting);
    const auto read = [this](const std::string& text) {
        if (TryReadPlayerInfo(text)) SetStatus(ArenaStatus::Ready);
    };
    Server().GetPlayerInfo(_account.Id(), Receive("LoadPlayerInfo", read));
}

bool OfflineMultiplayer::TryReadPlayerInfo(const std::string& text) {
    ResetPlayer();
    if (text.empty()) return true; // The server doesn't know the player yet.

    const ArenaAnswer answer(text);
    const auto rating = answer.Number(0), power = answer.Number(1);
    const auto sinceUpdate = answer.Duration(2), sinceFight = answer.Duration(3);
    if (!rating || !power || !sinceUpdate || !sinceFight) {
        Fail("CreatePlayer.Failed: " + answer.ForLog());
        return false;
    }
    Trace::Log("player AI rating - " + std::to_string(*power));
    _rating = *rating;
    _timeManager.OnLastFightTimeReceived(*sinceFight);
    _timeManager.OnLastUpdateTimeReceived(*sinceUpdate);
    return true;
}

void OfflineMultiplayer::FindOpponent() {
    if (!TryBeginStep()) return;
    if (_timeManager.ShouldUpdatePlayerData())
        Register(_account.Id());
    else
        CheckTickets(_account.Id());
}

void OfflineMultiplayer::Register(const std::string& accountId) {
    const auto ships = _fleet.GetAllHangarShips();
    const auto read = [this, accountId](const std::string& text) {
        if (TryReadPlayerInfo(text)) CheckTickets(accountId);
    };
    Server().RegisterPlayer(accountId, PublicName(accountId), _rating, RatingCalculator::CalculateFleetPower(ships),
                            FleetWebSerializer::SerializeFleet(ships), Receive("RegisterPlayer", read));
}

void OfflineMultiplayer::CheckTickets(const std::string& accountId) {
    const auto read = [this, accountId](const std::string& text) {
        const ArenaAnswer answer(text);
        const auto sinceFight = answer.Duration(0);
        if (!sinceFight) return Fail("CheckAvailableBattles.Failed: " + answer.ForLog());
        _timeManager.OnLastFightTimeReceived(*sinceFight);
        if (AvailableBattles() <= 0) return SetStatus(ArenaStatus::ConnectionError);
        RequestOpponent(accountId);
    };
    Server().GetTimeFromLastFight(accountId, Receive("GetTimeFromLastFight", read));
}

void OfflineMultiplayer::RequestOpponent(const std::string& accountId) {
    const auto read = [this](const std::string& text) {
        const ArenaAnswer answer(text);
        Trace::Log("CreateOpponent: " + answer.ForLog());
        const auto id = answer.Number(0), rating = answer.Number(1);
        const auto name = answer.Name(2);
        if (!id || !rating || !name) return Fail("CreateOpponent.Failed: " + answer.ForLog());
        SetStatus(ArenaStatus::Ready);
        _enemyFound.Fire(ArenaPlayer{*id, *name, *rating, RatingCalculator::GetPowerMultiplier(*rating), {}});
    };
    Server().FindOpponent(accountId, _rating, Receive("FindOpponent", read));
}

void OfflineMultiplayer::PrepareToFight(const ArenaPlayer& enemy) {
    if (!TryBeginStep()) return;
    if (!enemy.Fleet.empty()) return OnFleetLoaded(enemy);

    const auto read = [this, enemy](const std::string& text) {
        if (auto loaded = enemy; TryReadFleet(loaded, text)) OnFleetLoaded(loaded);
    };
    Server().GetFleet(enemy.Id, Receive("LoadFleet", read));
}

// The layout is checked first, so that nobody works out the stats of a ship with thousands of stacked weapons.
bool OfflineMultiplayer::TryReadFleet(ArenaPlayer& enemy, const std::string& text) {
    const auto fleet = FleetWebSerializer::DeserializeFleet(_database, text);
    for (const auto& ship : fleet.Ships) {
        if (!ShipEditor::ShipValidator::IsLayoutValid(*ship)) continue;
        if (enemy.Id != HouseFleetId && !IsAllowedOnArena(*ship, _database.Settings<ShipSettings>())) continue;
        ship->SetName(ArenaAnswer::ToName(ship->Name()));
        enemy.Fleet.push_back(ship);
    }

    if (!fleet.Error.empty())
        Trace::LogError("Fleet deserialization failed - " + fleet.Error);
    else if (enemy.Fleet.empty())
        Trace::LogError("TryLoadEnemyFleet: fleet is empty - " + std::to_string(enemy.Id));
    if (enemy.Fleet.empty()) SetStatus(ArenaStatus::ConnectionError);
    return !enemy.Fleet.empty();
}

void OfflineMultiplayer::OnFleetLoaded(const ArenaPlayer& enemy) {
    if (enemy.IsRanked()) _timeManager.DecreaseAvailableBattles();
    SetStatus(ArenaStatus::Ready);
    _enemyFleetLoaded.Fire(enemy);
}

void OfflineMultiplayer::Fight(const ArenaPlayer& enemy) {
    auto random = _seed.Value ? Common::Random(*_seed.Value) : Common::Random();
    CombatSetup setup{.Rules = _database.Settings<GameDatabase::GalaxySettings>().ArenaCombatRules};
    setup.PlayerFleet = LineUp(LocalPlayer(), random);
    setup.EnemyFleet = LineUp(enemy, random);
    if (enemy.IsRanked())
        setup.SpecialRewards = {Player::Product::Create(_items.CreateCurrencyItem(Common::Currency::Tokens),
                                                        RatingCalculator::GetTokensForBattle(enemy.Rating))};

    _startBattle.Fire(_battles.Build(setup),
                      [this, id = enemy.Id, isRanked = enemy.IsRanked()](const CombatModel& battle) {
                          SetStatus(ArenaStatus::Connecting);
                          isRanked ? ReportResult(id, battle.IsVictory()) : SetStatus(ArenaStatus::Ready);
                      });
    SetStatus(ArenaStatus::Ready);
}

void OfflineMultiplayer::ReportResult(int enemyId, bool isVictory) {
    const auto read = [this](const std::string& text) {
        const ArenaAnswer answer(text);
        const auto rating = answer.Number(0);
        if (!rating) return Fail("UpdatePlayerRating.Failed: " + answer.ForLog());
        _rating = *rating;
        SetStatus(ArenaStatus::Ready);
    };
    Server().UpdateStats(_account.Id(), enemyId, isVictory ? 1 : -1, Receive("UpdateStats", read));
}

} // namespace Game
