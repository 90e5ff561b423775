#pragma once

#include "engine/audio/Limiter.h"

#include <cstdint>
#include <memory>
#include <mutex>
#include <span>
#include <utility>
#include <vector>

namespace Engine {

class SoundClip;

// A level that changes over a while, because a jump is heard as a click.
class Glide {
public:
    explicit Glide(float value = 0) : _value(value), _target(value) {}

    void To(float target, float seconds);
    float Next(); // for one sample after another
    bool IsSilent() const { return _value == 0 && _target == 0; }

private:
    float _value;
    float _target;
    float _step = 0;
    int _samplesLeft = 0;
};

// Adds up the music and all sounds. The sound card calls `Mix` on a thread of its own, and the game calls the rest.
class Mixer {
public:
    static constexpr int Frequency = 44100; // samples a second, on each side

    // Starts a sound from one of its takes, which must be decoded, and answers the sound's number.
    int Start(std::shared_ptr<const SoundClip> clip, int take, bool loop, Sides volume);
    void SetVolume(int sound, Sides volume);
    void Stop(int sound); // It fades out. From now on it doesn't count as playing.
    bool IsPlaying(int sound) const;
    float ShareLeft(int sound) const; // how much of it is still to come, from 1 down to 0

    void SetMusicVolume(float volume, float fadeTime);
    void Pause(bool isPaused); // the sounds, not the music

    // The stream holds the music, left and right in turn, and then all that is heard.
    void Mix(std::span<std::int16_t> stream);

private:
    struct Voice {
        int Number = 0;
        std::shared_ptr<const SoundClip> Clip;
        std::span<const std::int16_t> Samples;
        std::size_t Place = 0;
        bool Loop = false;
        Glide Left, Right;
        bool IsStopping = false;

        bool IsOver() const { return Samples.empty() || (IsStopping && Left.IsSilent() && Right.IsSilent()); }
        void Turn(Sides volume, float seconds);
        void AddTo(std::span<float> sum);
    };

    const Voice* Find(int sound) const;
    Voice* Find(int sound) { return const_cast<Voice*>(std::as_const(*this).Find(sound)); }

    mutable std::mutex _mutex;
    std::vector<Voice> _voices; // Those that are over wait for the next start, so that the game's thread frees them.
    int _lastNumber = 0;
    Glide _music{1};
    Glide _sounds{1};
    bool _isPaused = false;
    std::vector<float> _sum;
    Limiter _limiter;
};

} // namespace Engine
