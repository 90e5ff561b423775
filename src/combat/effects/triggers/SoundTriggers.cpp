/*
 * Ties one `Voice` at a body to two conditions, one that plays the clip and one that stops it.
 * Both builders end in the same trigger, and the looping one just sets the clip's flag first.
 */
#include "combat/effects/triggers/SoundTriggers.h"

#include "combat/effects/Sounds.h"

#include <utility>

namespace Combat {
namespace {

class SoundTrigger : public Trigger {
public:
    // It listens for both conditions, and `Invoke` tells them apart. The voice keeps the body's
    // address, so the body must outlive the trigger.
    SoundTrigger(const Sounds& sounds, const Body& source, Common::AudioClipId clip, ConditionType play,
                 ConditionType stop)
        : Trigger(play | stop),
          _voice(sounds, &source),
          _clip(std::move(clip)),
          _play(play),
          _stop(stop) {}

    bool Invoke(ConditionType condition) override {
        // Stop is tested first, so it wins if a condition matches both. It ends only a loop; a
        // single sound plays out.
        if (Matches(condition, _stop)) {
            // A loop that already runs is not started again by a second play condition.
            if (_voice.IsLooping()) _voice.Stop();
        } else if (Contains(_play, condition) && !_voice.IsLooping()) {
            _voice.Play(_clip);
        }
        return false;
    }

private:
    Voice _voice;
    Common::AudioClipId _clip;
    ConditionType _play;
    ConditionType _stop;
};

} // namespace

std::unique_ptr<Trigger> SoundEffect(const Sounds& sounds, const Body& source, Common::AudioClipId clip,
                                     ConditionType play, ConditionType stop) {
    if (!clip) return nullptr;
    return std::make_unique<SoundTrigger>(sounds, source, std::move(clip), play, stop);
}

std::unique_ptr<Trigger> SoundLoopEffect(const Sounds& sounds, const Body& source, Common::AudioClipId clip,
                                         ConditionType play, ConditionType stop) {
    // The flag goes on this function's own copy, so the caller's clip stays as it was.
    clip.Loop = true;
    return SoundEffect(sounds, source, std::move(clip), play, stop);
}

} // namespace Combat
