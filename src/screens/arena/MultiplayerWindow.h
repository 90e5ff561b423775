#pragma once

#include "engine/controls/display/Blinker.h"
#include "engine/controls/display/Indicators.h"
#include "engine/controls/scrolling/List.h"
#include "gui/widgets/TimeLeft.h"
#include "screens/arena/ArenaShipItem.h"
#include "screens/arena/RewardedVideoItem.h"
#include "screens/items/LargeWindow.h"

namespace Game {
struct ArenaPlayer;
class OfflineMultiplayer;
} // namespace Game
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

// The arena: the player's squad, rating and tickets, and the way to a fight, to training and to the store. The arena's
// client does the work, and the buttons follow its status. What the client reports while the window is closed is
// ignored.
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

    Picture _factionIcon{*this, "FactionIcon"};
    Text _level{*this, "LevelText"};
    Engine::List<ArenaShipItem> _ships{*this, "ShipList"};
    Text _emptyLabel{*this, "EmptyLabel"};

    Text _playerName{*this, "PlayerName"};
    Text _rating{*this, "Rating"};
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
    Button _buy{*this, "BuyTickets"};
    Gui::PricePanel _refillPrice{*this, "RefillPrice"};
};

} // namespace Screens
