#pragma once

#include "combat/collision/Collision.h"

// The collision actions that are seen or heard.
namespace Combat {

class EffectFactory;

// A bolt of lightning damages a hostile drone or disarms a hostile shot, and activates the unit that has the action.
CollisionAction PointDefenseCollisionAction(EffectFactory& effects, float damage, Common::Color color);

// It moves a ship ahead along its heading and leaves it at rest. It tears off a limb.
CollisionAction TeleportAction(EffectFactory& effects, Common::Color color, float distance);

} // namespace Combat
