#pragma once

#include "common/values/ResourceIds.h"

// The sounds of a battle that belong to no ship or weapon.
namespace Game::BattleSounds {

inline const Common::AudioClipId Alarm("*alarm");
inline const Common::AudioClipId Reinforcement("reinforcements");
inline const Common::AudioClipId ShipRetreat("*retreat_loop");
inline const Common::AudioClipId ShipWarp("warp");
inline const Common::AudioClipId Victory("victory");
inline const Common::AudioClipId Defeat("defeat");

} // namespace Game::BattleSounds
