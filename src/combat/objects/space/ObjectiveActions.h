#pragma once

#include "combat/units/Triggers.h"

#include <memory>

namespace Services {
class Messenger;
}

// Actions that tell an exploration what the player does to its objectives: `unit.Triggers().AddAction(...)`.
namespace Combat {

// It broadcasts `PlayerShipDocked` when its unit is activated, and `PlayerShipUndocked` after five steps without that.
std::unique_ptr<Trigger> PlayerDockingAction(Services::Messenger& messenger, int stationId);
// It broadcasts `ObjectiveDestroyed`.
std::unique_ptr<Trigger> UnitDestroyedAction(Services::Messenger& messenger, int unitId);

} // namespace Combat
