#pragma once

#include "combat/Forward.h"
#include "combat/units/Triggers.h"
#include "common/values/ResourceIds.h"

#include <memory>

// Triggers that play a sound. They go to `UnitTriggers::AddEffect`. An empty clip gives no trigger. The sound comes
// from the body.
namespace Combat {

class Sounds;

// A looping clip plays until the stop condition or the trigger's end. Any other plays out, and starts anew each time.
std::unique_ptr<Trigger> SoundEffect(const Sounds& sounds, const Body& source, Common::AudioClipId clip,
                                     ConditionType play, ConditionType stop = ConditionType::None);

// The clip loops, whatever its name says.
std::unique_ptr<Trigger> SoundLoopEffect(const Sounds& sounds, const Body& source, Common::AudioClipId clip,
                                         ConditionType play, ConditionType stop);

} // namespace Combat
