#pragma once

#include "common/Signal.h"

namespace Combat {

// While it is on, the player's ship and those that fly by a behaviour tree use none of their systems.
struct CeasefireSignal : Common::Signal<bool> {};

// The player has touched a control, so the autopilot stands back.
struct PlayerInputSignal : Common::Signal<> {};

} // namespace Combat
