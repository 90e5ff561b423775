#include "screens/arena/MultiplayerWindow.h"

#include "constructor/ship/ShipValidator.h"
#include "database/Database.h"
#include "database/records/Factions.h"
#include "database/records/Settings.h"
#include "gui/windows/GuiManager.h"
#include "services/audio/SoundPlayer.h"
#include "services/online/Account.h"
#include "services/text/Localization.h"
#include "world/arena/OfflineMultiplayer.h"
#include "world/arena/RatingCalculator.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/Star.h"
#include "world/player/markets/InventoryFactory.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"
#include "world/SignalsTranslator.h"

#include <algorithm>
#include <string>
#include <utility>

using namespace Game::RatingCalculator;
using Common::Money;
using Game::ArenaPlayer;
using Game::ArenaStatus;
using Services::EventType;

namespace Screens {
namespace {

constexpr int RefillStars = 10; // The player must have more than these.

// A window that fills the screen pushes the arena away, so the arena is opened again after it.
void Visit(Gui::GuiManager& windows, std::string_view window, const Gui::WindowArgs& args = {}) {
    windows.OpenWindow(window, args, [&windows, window](Gui::WindowExitCode) {
        const bool isSceneAlive = windows.FindWindow(window) != nullptr;
        if (isSceneAlive) windows.OpenWindow("Arena");
    });
}

} // namespace

MultiplayerWindow::MultiplayerWindow(Engine::Context& context)
    : LargeWindow(context),
      _database(context),
      _localization(context),
      _account(context),
      _ads(context),
      _sounds(context),
      _windows(context),
      _motherShip(context),
      _inventories(context),
      _resources(context),
      _arena(context) {
    _error.OnClick = [this] { _arena.UpdateStatus(); };
    _signIn.OnClick = [this] { _account.SignIn(); };
    _notAllowed.OnClick = [this] { Visit(_windows, "ShipsPanel"); };
    _training.OnClick = [this] { _arena.PrepareToFight(_arena.LocalPlayer()); };
    _findOpponent.OnClick = [this] { _arena.FindOpponent(); };
    _fight.OnClick = [this] { Fight(); };
    _cancel.OnClick = [this] {
        _enemy = {};
        Refresh();
    };
    _shop.OnClick = [this] { OpenStore(); };
    _buy.OnClick = [this] { BuyMore(); };
    Listen(context.Get<Services::Messenger>());
}

void MultiplayerWindow::Listen(Services::Messenger& messenger) {
    const auto whileOpen = [this](auto action) {
        return [this, action](const auto&... values) {
            if (IsVisible()) action(values...);
        };
    };
    _subscriptions +=
        messenger.AddListener<EventType::MultiplayerStatusChanged>(whileOpen([this](ArenaStatus) { Refresh(); }));
    _subscriptions +=
        messenger.AddListener<EventType::AdStatusChanged>(whileOpen([this](Services::AdStatus) { Refresh(); }));
    _subscriptions += messenger.AddListener<EventType::AccountStatusChanged>(whileOpen([this](Services::AccountStatus) {
        _arena.UpdateStatus();
        Refresh();
    }));
    _subscriptions += messenger.AddListener<EventType::ArenaEnemyFound>(
        whileOpen([this](const ArenaPlayer& enemy) { _arena.PrepareToFight(enemy); }));
    _subscriptions += messenger.AddListener<EventType::EnemyFleetLoaded>(
        whileOpen([this](const ArenaPlayer& enemy) { OnEnemyFleetReady(enemy); }));
    _subscriptions += messenger.AddListener<EventType::RewardedVideoCompleted>(whileOpen([this] {
        _arena.BuyMoreTickets(1);
        Refresh();
    }));
}

void MultiplayerWindow::Opened(const Gui::WindowArgs&) {
    const auto star = _motherShip.CurrentStar();
    _factionIcon.SetTint(star.Region().Faction().Color);
    _level.Set(std::to_string(star.Level()));
    _wallet.ShowSpecialCurrency(Common::Currency::Tokens);
    ShowFleet();
    _arena.UpdateStatus();
    Refresh();
}

void MultiplayerWindow::Tick(float elapsedTime) {
    LargeWindow::Tick(elapsedTime);
    _timer.SetTime(_arena.TimeToNextBattle());
    if (_arena.AvailableBattles() != _availableBattles) Refresh();
}

void MultiplayerWindow::ShowFleet() {
    const auto& settings = _database.Settings<GameDatabase::ShipSettings>();
    const int count = _ships.Show(_arena.LocalPlayer().Fleet, [&](ArenaShipItem& row, const auto& ship) {
        row.Show(*ship, IsAllowedOnArena(*ship, settings));
    });
    _emptyLabel.SetActive(count == 0);
}

void MultiplayerWindow::Refresh() {
    const auto player = _arena.LocalPlayer();
    _playerName.Set(player.Name.empty() ? "???" : player.Name);
    _rating.Set(Money(player.Rating).ToString());
    ShowOpponent();

    _availableBattles = _arena.AvailableBattles();
    _availableBattlesText.Set(_localization.GetString("$ArenaBattlesAvailable", _availableBattles));
    _tickets.SetTotalCount(Game::ArenaTimeManager::ArenaMaxBattles);
    _tickets.SetEnabledCount(_availableBattles);
    const bool canRefill = _resources.Stars() > RefillStars;
    _refillPrice.Show(Common::Price::Premium(RefillStars), canRefill);
    _buy.SetInteractable(canRefill);
    RefreshButtons();
}

void MultiplayerWindow::RefreshButtons() {
    const auto status = _arena.Status();
    const bool isReady = status == ArenaStatus::Ready;
    const bool hasTickets = _availableBattles > 0;
    const bool hasOpponent = !_enemy.Fleet.empty();
    _waiter.SetActive(status == ArenaStatus::Connecting);
    _timerPanel.SetActive(isReady);
    _errorHint.SetActive(status == ArenaStatus::ConnectionError);
    _error.SetActive(status == ArenaStatus::ConnectionError || status == ArenaStatus::Unknown);
    _signIn.SetActive(status == ArenaStatus::NotLoggedIn);
    _notAllowedHint.SetActive(status == ArenaStatus::ShipNotAllowed);
    _notAllowed.SetActive(status == ArenaStatus::ShipNotAllowed);
    _shop.SetActive(status != ArenaStatus::Connecting);
    _fight.SetActive(isReady && hasOpponent);
    _cancel.SetActive(isReady && hasOpponent);
    _findOpponent.SetActive(isReady && hasTickets && !hasOpponent);
    _training.SetActive(isReady && hasTickets && !hasOpponent);
    _buy.SetActive(isReady && !hasTickets && !hasOpponent);
    _adItem.SetActive(isReady && !hasTickets && !hasOpponent && _ads.AdsEnabled());
    _adItem.Show(_ads.Status());
}

void MultiplayerWindow::ShowOpponent() {
    const bool hasOpponent = !_enemy.Fleet.empty(), isRanked = hasOpponent && _enemy.IsRanked();
    _enemyPanel.SetActive(hasOpponent);
    _noOpponent.SetActive(!hasOpponent);
    _prizes.SetActive(isRanked);
    _trainingHint.SetActive(hasOpponent && !isRanked);
    _enemyName.Set(_enemy.Name);
    _enemyRating.Set(Money(_enemy.Rating).ToString());
    _enemyShips.Show(_enemy.Fleet, [](ArenaEnemyItem& row, const auto& ship) { row.Show(*ship); });

    const int rating = _arena.LocalPlayer().Rating;
    const int loss = std::clamp(-GetRatingChangeOnDefeat(rating), 0, std::max(rating - ArenaPlayer::FirstRating, 0));
    _ratingPrize.Set("+" + Money(GetRatingChangeOnVictory(rating, _enemy.Rating)).ToString());
    const auto tokens = GetTokensForBattle(_enemy.Rating);
    _tokenPrize.Set("+" + Money(tokens).ToString());
    _tokensLabel.Set(_localization.GetString("$ArenaTokens", tokens));
    _defeatHint.SetActive(loss > 0);
    _defeatHint.Set(_localization.GetString("$ArenaDefeatHint", Money(loss).ToString()));
}

void MultiplayerWindow::OnEnemyFleetReady(const ArenaPlayer& enemy) {
    _sounds.Play(Common::AudioClipId("reinforcements"));
    _enemy = enemy;
    Refresh();
}

// The opponent is taken out, so that a second press while the window fades starts no second battle.
void MultiplayerWindow::Fight() {
    const auto enemy = std::exchange(_enemy, {});
    if (!enemy.Fleet.empty()) _arena.Fight(enemy);
}

void MultiplayerWindow::BuyMore() {
    if (_resources.Stars() <= RefillStars) return;
    _resources.Pay(Common::Price::Premium(RefillStars));
    _arena.BuyMoreTickets(0);
    Refresh();
    _sounds.Play(Common::AudioClipId("buy"));
}

void MultiplayerWindow::OpenStore() {
    Visit(_windows, "SpecialStore", Gui::WindowArgs(_inventories.CreateArenaInventory(_motherShip.CurrentStar())));
}

} // namespace Screens
