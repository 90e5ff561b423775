#pragma once

#include <cstdint>

namespace Engine {

// The clocks of the running program, in seconds. Battles and travel go by the scaled ones, which stand still while the
// game is paused; controls by the unscaled ones.
class Time {
public:
    static constexpr float FixedStep = 0.02f;   // of physics
    static constexpr float LongestFrame = 0.3f; // what the game lives through after a longer one

    float Elapsed() const { return _elapsed; } // since the last frame
    double SinceStart() const { return _sinceStart; }
    float UnscaledElapsed() const { return _unscaledElapsed; }
    double UnscaledSinceStart() const { return _unscaledSinceStart; }

    float Scale() const { return _scale; }
    void SetScale(float scale) { _scale = scale; } // from the next frame on; 0 pauses

    void Advance(float seconds);
    // Says whether a physics step is due, and counts it as done.
    bool TakeFixedStep();
    // How far the frame is ahead of the last physics step. Bodies are drawn that much further.
    float SinceFixedStep() const { return static_cast<float>(_sinceFixedStep); }

    static std::int64_t UtcTicks(); // of 100 ns, since the year 1
    static std::int64_t UnixMilliseconds();

private:
    float _scale = 1;
    float _elapsed = 0;
    float _unscaledElapsed = 0;
    double _sinceStart = 0;
    double _unscaledSinceStart = 0;
    double _sinceFixedStep = 0;
};

} // namespace Engine
