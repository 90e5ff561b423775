#pragma once

#include "common/math/Random.h"
#include "main/Hands.h"

#include <deque>

namespace Combat {
class Scene;
class Ship;
} // namespace Combat
namespace Engine {
class Context;
class Input;
} // namespace Engine

namespace Robot {

// The hands of somebody who plays for the first time. They see everything 0.3 seconds late, aim by eye, fire all guns
// and know no tricks. They press real keys or move a real mouse, and so feel how a ship obeys those.
class Beginner {
public:
    enum class Device { Keys, Mouse };

    Beginner(Engine::Context& game, Device device, int seed);

    void Act(const Combat::Scene& battle); // once a frame

private:
    // What one look at the screen tells.
    struct Sight {
        double Time;
        float Course; // to the enemy
        float Gap;
        Common::Vector2 Enemy; // in screen units
    };
    Sight Look(const Combat::Scene& battle, const Combat::Ship& ship, const Combat::Ship& enemy) const;

    void LetGo();
    void TurnWithKeys(float turn);
    void PointWithMouse(Common::Vector2 position);
    void HoldThrust(bool isHeld);
    void HoldFire(bool isHeld);
    void HoldKey(SDL_Scancode key, const char* path, bool isHeld);

    Engine::Input& _input;
    const Engine::NativeWindow& _window;
    const Hands _hands;
    const Device _device;
    Common::Random _random;
    std::deque<Sight> _sights; // the oldest first
};

} // namespace Robot
