#pragma once

#include "combat/Forward.h"
#include "combat/units/Triggers.h"
#include "common/values/ResourceIds.h"
#include "database/records/Forward.h"
#include "engine/graphics/Sprite.h"

#include <memory>
#include <string_view>

// What is seen and heard when a unit is destroyed. These go to the unit's own `UnitTriggers::AddAction`.
namespace Combat {

class EffectFactory;
class Sounds;

// The sounds of the explosions that have no record.
constexpr std::string_view ShipExplosionSound = "explosion_01";
constexpr std::string_view DroneExplosionSound = "explosion_10";
constexpr std::string_view AsteroidExplosionSound = "explosion_08";

std::unique_ptr<Trigger> ShipExplosionAction(const Unit& unit, EffectFactory& effects, Sounds& sounds,
                                             const GameDatabase::VisualEffect& record, Common::AudioClipId clip);

// The explosions of what has no record for one.
std::unique_ptr<Trigger> ShipExplosionActionObsolete(const Unit& unit, EffectFactory& effects, Sounds& sounds);
std::unique_ptr<Trigger> DroneExplosionActionObsolete(const Unit& unit, EffectFactory& effects, Sounds& sounds);
std::unique_ptr<Trigger> AsteroidExplosionAction(const Unit& unit, EffectFactory& effects, Sounds& sounds);

// Leaves the burnt hull behind for a minute. Unless it is static, it drifts on.
std::unique_ptr<Trigger> ShipWreckAction(const Unit& unit, EffectFactory& effects, Engine::Sprite sprite,
                                         Common::Color color, bool isStatic);

} // namespace Combat
