#pragma once

#include "engine/controls/scrolling/List.h"
#include "screens/items/LargeWindow.h"
#include "screens/market/MilitaryBaseShipItem.h"
#include "screens/market/ShipTraining.h"

namespace GameDatabase {
class Database;
}
namespace Player {
class MotherShip;
class PlayerFleet;
} // namespace Player
namespace Services {
class SoundPlayer;
}

namespace Screens {

// A faction's base that trains the ships of the hangar for stars, one level at a time, up to its own level. Beside the
// list it shows what the next level changes about the selected ship.
class MilitaryBase : public LargeWindow {
public:
    explicit MilitaryBase(Engine::Context& context);

    static Common::Price GetLevelUpPrice(const Constructor::CommonShip& ship);

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    int Level() const;
    int ShipLevelLimit() const; // of the game, whatever the base
    bool CanLearn(const Constructor::CommonShip& ship) const;
    Constructor::Experience Trained(const Constructor::CommonShip& ship) const; // after the next level, if there is one
    void LevelUp();
    void Refresh();
    void ShowSelected(const Constructor::CommonShip& ship);

    const GameDatabase::Database& _database;
    const Services::Localization& _localization;
    Services::SoundPlayer& _sounds;
    const Player::MotherShip& _motherShip;
    const Player::PlayerFleet& _fleet;
    Player::PlayerResources& _resources;
    const Player::PlayerSkills& _skills;
    std::size_t _selected = 0; // of the ships in the hangar

    Picture _factionIcon{*this, "FactionIcon"};
    Text _level{*this, "BaseLevel"};
    Engine::List<MilitaryBaseShipItem> _ships{*this, "ShipList"};
    Text _emptyLabel{*this, "EmptyLabel"};
    Engine::Column _card{*this, "Card"};
    ShipTraining _training{*this, "Training"};
    Button _upgrade{*this, "Upgrade"};
    Gui::PricePanel _price{*this, "UpgradePrice"};
};

} // namespace Screens
