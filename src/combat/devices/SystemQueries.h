#pragma once

#include "combat/ships/ShipSystems.h"
#include "database/Enums.h"

#include <span>
#include <vector>

// What pilots and control buttons ask about a ship's devices and drone bays.
namespace Combat {

int FindFirstDevice(const ShipSystems& systems, GameDatabase::DeviceClass deviceClass); // its index, or -1
std::vector<int> GetDroneBayIndices(const ShipSystems& systems);                        // of those that have a key

// Whether a button for the systems at these indices is let go at once. Otherwise one of them is meant to be held.
bool ShouldReleaseButtonImmediately(const ShipSystems& systems, std::span<const int> indices);

} // namespace Combat
