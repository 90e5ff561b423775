#pragma once

#include "combat/units/Triggers.h"
#include "common/values/ResourceIds.h"

#include <memory>

// Triggers that play a sound. They go to `UnitTriggers::AddEffect`. An empty clip gives no trigger.
namespace Combat {

class Sounds;

// A looping clip plays until the stop condition or the trigger's end. Any other plays out, and starts anew each time.
std::unique_ptr<Trigger> SoundEffect(Sounds& sounds, Common::AudioClipId clip, ConditionType play,
                                     ConditionType stop = ConditionType::None);

// The clip loops, whatever its name says.
std::unique_ptr<Trigger> SoundLoopEffect(Sounds& sounds, Common::AudioClipId clip, ConditionType play,
                                         ConditionType stop);

} // namespace Combat
