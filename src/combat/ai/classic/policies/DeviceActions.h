#pragma once

#include "combat/ai/classic/policies/Policy.h"

// A device is named by its index in the controls.
namespace Combat::Classic {

// It launches drones too. A timer, if there is one, gets the time of each use.
Action ActivateDeviceAction(int device, State<float> timer = nullptr);

// These two act only on a full thrust that an earlier policy has set.
Action BoostAction(int device);
Action BoostWithTeleportAction(int device);

Action RepairAction(int device); // while nothing is about to hit
Action ShieldAction(int device); // turns a frontal shield toward the threats
Action TeleportAction();         // It gives no orders: these pilots jump only to dodge or to gain ground.
Action KamikazeAction(int detonator);

// The flag tells whether the enemy can be intercepted. A device that the ship lacks is -1.
Action RammingAction(State<bool> isRamming, int fortification, int accelerator);

} // namespace Combat::Classic
