#pragma once

namespace Engine {
class FrameLoop;
} // namespace Engine

namespace Robot {

// Steps the game without drawing it. The device's clock follows the frames, so that markets restock as they do for a
// player and a campaign repeats exactly.
class Clock {
public:
    Clock();
    ~Clock();

    void Frame(Engine::FrameLoop& frames, float seconds);
    void Advance(float seconds);

    float Hours() const { return static_cast<float>(_seconds / 3600); } // since the start

private:
    double _seconds = 0;
};

} // namespace Robot
