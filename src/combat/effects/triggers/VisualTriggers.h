#pragma once

#include "combat/effects/Effect.h"
#include "combat/units/Triggers.h"
#include "common/values/ResourceIds.h"
#include "database/records/Forward.h"
#include "database/Types.h"

#include <functional>
#include <memory>

// Triggers that show something. They go to `UnitTriggers::AddEffect`, and each one's visual ends with it.
// A null visual gives no trigger. The unit or body that a trigger is given must outlive it.
namespace Combat {

class EffectFactory;
class Sounds;

// Keeps a visual, such as a shadow, for as long as its unit lives.
std::unique_ptr<Trigger> ConstantEffect(SharedEffect visual);

// A flame or a trail that follows the throttle. The visual must have its colour already, which the ship's paint tints.
std::unique_ptr<Trigger> EngineLightEffect(const Ship& ship, SharedEffect visual, bool isPainted = true);

// Shows how much of the ship's shield is left, and lights it up when it is hit. The visual must have its colour
// already.
std::unique_ptr<Trigger> ShieldEffect(SharedEffect visual, const Ship& ship);

// A flash that stays with a body while it fades. The visual has no parent, and the offset is in the body's frame.
std::unique_ptr<Trigger> FlashEffect(SharedEffect visual, const Body& body, float lifetime, Vector2 offset,
                                     ConditionType condition);

// The glow of a weapon that charges, at its platform's body.
std::unique_ptr<Trigger> PowerLevelEffect(std::function<float()> powerLevel, SharedEffect visual, const Body& body,
                                          Vector2 offset, float lifetime, ConditionType condition);

// Fades a visual in on one condition and out on the other, each within `lifetime`.
std::unique_ptr<Trigger> UnitEffect(SharedEffect visual, float lifetime, ConditionType activate,
                                    ConditionType deactivate);

// Leaves a new visual where the body is each time: from the record if there is one, else from the id.
std::unique_ptr<Trigger> StaticEffect(const GameDatabase::VisualEffect* record, GameDatabase::PrefabId id,
                                      EffectFactory& effects, const Body& body, float lifetime, float size,
                                      Common::Color color, ConditionType condition);

// The ring that pulses around a ship while it prepares to retreat.
std::unique_ptr<Trigger> ShipRetreatingEffect(const Unit& unit, EffectFactory& effects, ConditionType start,
                                              ConditionType stop);

// The flash in which a ship jumps away.
std::unique_ptr<Trigger> ShipWarpEffect(const Unit& unit, EffectFactory& effects, Sounds& sounds,
                                        Common::AudioClipId clip, ConditionType condition);

} // namespace Combat
