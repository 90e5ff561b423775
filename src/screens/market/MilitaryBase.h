#pragma once

#include "engine/controls/scrolling/List.h"
#include "screens/items/LargeWindow.h"
#include "screens/market/MilitaryBaseShipItem.h"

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

// A faction's base that trains the ships of the hangar for stars, one level at a time, up to its own level.
class MilitaryBase : public LargeWindow {
public:
    explicit MilitaryBase(Engine::Context& context);

    static Common::Price GetLevelUpPrice(const Constructor::CommonShip& ship);

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    int Level() const;
    int ShipLevelLimit() const; // of the game, whatever the base
    int MaxShipLevel() const;
    void LevelUp(Constructor::CommonShip& ship);
    void Refresh();

    const GameDatabase::Database& _database;
    const Services::Localization& _localization;
    Services::SoundPlayer& _sounds;
    const Player::MotherShip& _motherShip;
    const Player::PlayerFleet& _fleet;
    Player::PlayerResources& _resources;

    Picture _factionIcon{*this, "FactionIcon"};
    Text _level{*this, "BaseLevel"};
    Engine::List<MilitaryBaseShipItem> _ships{*this, "ShipList"};
    Text _emptyLabel{*this, "EmptyLabel"};
};

} // namespace Screens
