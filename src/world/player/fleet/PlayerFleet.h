#pragma once

#include "common/containers/ObservableCollection.h"
#include "world/game/GameServiceBase.h"
#include "world/player/fleet/ShipSquad.h"

namespace GameDatabase {
class Database;
}
namespace Session {
class SessionData;
}

namespace Player {

class PlayerInventory;

// Every ship that the player owns. While the game runs, these ships are the truth. They are copied into the session
// when it is about to be saved.
class PlayerFleet : public Game::GameServiceBase {
public:
    explicit PlayerFleet(Engine::Context& context);

    Common::ObservableCollection<SharedShip> Ships;
    ShipSquad ActiveShipGroup;

    std::vector<SharedShip> GetAllHangarShips() const { return ActiveShipGroup.Ships(); }
    float Power() const; // of the ships in the hangar

    // The frigate that lands on planets, if there is one.
    const SharedShip& ExplorationShip() const { return _explorationShip; }
    void SetExplorationShip(SharedShip ship);

    // Whether anything has changed since the ships were loaded or saved.
    bool DataChanged() const;
    void SetDataChanged(bool changed);

private:
    void OnSessionDataLoaded() override;
    void OnSessionCreated() override;
    void OnShipAdded(const SharedShip& ship);
    void OnShipRemoved(const SharedShip& ship);
    std::vector<SharedShip> LoadShips() const;
    void Save();

    const GameDatabase::Database& _database;
    Session::SessionData& _session;
    const PlayerSkills& _skills;
    PlayerInventory& _inventory;
    SharedShip _explorationShip;
    bool _dataChanged = false;
};

} // namespace Player
