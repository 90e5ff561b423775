#pragma once

#include "constructor/components/ComponentInfo.h"
#include "session/model/InventoryComponentInfo.h"
#include "world/game/GameServiceBase.h"
#include "world/player/fleet/GameItemCollection.h"

#include <utility>
#include <vector>

namespace Session {
class SessionData;
}

namespace Player {

// The components and satellites that the player owns and has not installed. While the game runs, these collections are
// the truth. They are copied into the session when it is about to be saved.
class PlayerInventory : public Game::GameServiceBase {
public:
    explicit PlayerInventory(Engine::Context& context);

    GameItemCollection<Constructor::ComponentInfo> Components;
    GameItemCollection<const GameDatabase::Satellite*> Satellites;

private:
    void OnSessionDataLoaded() override;
    void LoadComponents();
    void LoadSatellites();
    void Save();

    const GameDatabase::Database& _database;
    Session::SessionData& _session;
    // What the database doesn't know stays in the saved game, since a mod may bring it back. Ids below 1, which old
    // games have, name nothing.
    std::vector<std::pair<Session::Model::InventoryComponentInfo, int>> _unknownComponents;
    std::vector<std::pair<int, int>> _unknownSatellites;
};

} // namespace Player
