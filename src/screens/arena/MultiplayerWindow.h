#pragma once

#include "engine/controls/display/Blinker.h"
#include "engine/controls/display/Indicators.h"
#include "engine/controls/scrolling/List.h"
#include "gui/widgets/TimeLeft.h"
#include "screens/arena/ArenaShipItem.h"
#include "screens/arena/RewardedVideoItem.h"
#include "screens/items/LargeWindow.h"
#include "world/arena/ArenaPlayer.h"

namespace Game {
class OfflineMultiplayer;
}
namespace GameDatabase {
class Database;
}
namespace Gui {
class GuiManager;
}
namespace Player {
class InventoryFactory;
class MotherShip;
} // namespace Player
namespace Services {
class Account;
class Messenger;
class SoundPlayer;
} // namespace Services

namespace Screens {

// The arena: both squads face to face, the player's tickets, and the way to a fight, to training and to the store. The
// arena's client does the work, and the buttons follow its status. What the client reports while the window is closed
// is ignored, but an opponent who was found waits there until the player fights or cancels.
class MultiplayerWindow : public LargeWindow {
public:
    explicit MultiplayerWindow(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;
    void Tick(float elapsedTime) override;

private:
    void Listen(Services::Messenger& messenger);
    void ShowFleet();
    void Refresh();
    void RefreshButtons();
    void ShowOpponent();
    void Fight();
    void OnEnemyFleetReady(const Game::ArenaPlayer& enemy);
    void BuyMore();
    void OpenStore();

    const GameDatabase::Database& _database;
    const Services::Localization& _localization;
    Services::Account& _account;
    Services::Advertisements& _ads;
    Services::SoundPlayer& _sounds;
    Gui::GuiManager& _windows;
    const Player::MotherShip& _motherShip;
    const Player::InventoryFactory& _inventories;
    Player::PlayerResources& _resources;
    Game::OfflineMultiplayer& _arena;
    Common::Subscriptions _subscriptions;
    int _availableBattles = -1; // as they are shown
    Game::ArenaPlayer _enemy;   // Without a fleet, there is no opponent yet.

    Picture _factionIcon{*this, "FactionIcon"};
    Text _level{*this, "LevelText"};
    Engine::List<ArenaShipItem> _ships{*this, "ShipList"};
    Text _emptyLabel{*this, "EmptyLabel"};

    Text _playerName{*this, "PlayerName"};
    Text _rating{*this, "Rating"};
    Engine::Column _enemyPanel{*this, "EnemyPanel"};
    Text _enemyName{*this, "EnemyName"};
    Text _enemyRating{*this, "EnemyRating"};
    Engine::List<ArenaEnemyItem> _enemyShips{*this, "EnemyShips"};
    Text _noOpponent{*this, "NoOpponent"};
    Engine::Row _prizes{*this, "Prizes"};
    Text _ratingPrize{*this, "RatingPrize"};
    Text _tokenPrize{*this, "TokenPrize"};
    Text _tokensLabel{*this, "TokensLabel"};
    Text _defeatHint{*this, "DefeatHint"};
    Text _trainingHint{*this, "TrainingHint"};
    Engine::Column _timerPanel{*this, "TimerPanel"};
    Engine::Indicators _tickets{*this, "Tickets"};
    Text _availableBattlesText{*this, "AvailableBattlesText"};
    Gui::TimeLeft _timer{*this, "Timer"};
    Engine::Blinker _waiter{*this, "Waiter"};
    Text _errorHint{*this, "ErrorHint"};
    Text _notAllowedHint{*this, "NotAllowedHint"};
    RewardedVideoItem _adItem{*this, "AdItem", _ads};

    Button _error{*this, "Retry"};
    Button _signIn{*this, "SignIn"};
    Button _notAllowed{*this, "ChangeFleet"};
    Button _training{*this, "Training"};
    Button _shop{*this, "Shop"};
    Button _findOpponent{*this, "FindOpponent"};
    Button _fight{*this, "Fight"};
    Button _cancel{*this, "CancelFight"};
    Button _buy{*this, "BuyTickets"};
    Gui::PricePanel _refillPrice{*this, "RefillPrice"};
};

} // namespace Screens
