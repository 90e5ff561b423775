#pragma once

#include "common/Signal.h"
#include "world/player/markets/Inventory.h"

namespace Galaxy {
class Planet;
}

namespace Game {

// What screens ask of the main menu's state.
struct StartGameSignal : Common::Signal<> {}; // It continues the game, or begins it.
struct ConfigureControlsSignal : Common::Signal<> {};

// What screens ask of the star map's state. While another state lies over it, nothing happens.
struct RetreatSignal : Common::Signal<> {};
struct StartExplorationSignal : Common::Signal<const Galaxy::Planet&> {};
struct OpenSkillTreeSignal : Common::Signal<> {};
// It carries the market's inventory and then the player's.
struct OpenShopSignal : Common::Signal<Player::SharedInventory, Player::SharedInventory> {};
struct OpenWorkshopSignal : Common::Signal<const GameDatabase::Faction&, int> {}; // and the level
struct OpenShipyardSignal : Common::Signal<const GameDatabase::Faction&, int> {};

// Both states open the encyclopedia.
struct OpenStarloreSignal : Common::Signal<> {};

} // namespace Game
