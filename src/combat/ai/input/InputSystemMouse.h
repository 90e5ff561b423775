#pragma once

#include "combat/ai/input/Mouse.h"
#include "engine/Context.h"
#include "services/InputActions.h"

namespace Engine {
class ControlTree;
class Time;
} // namespace Engine
namespace Services {
class GameSettings;
}

namespace Combat {

// The controls that lie over a battle. They cover the whole screen, so they also tell its size.
struct ScreenControls {
    Engine::ControlTree* Tree = nullptr;
};

// Reads the mouse once a frame, unless the player has switched it off. The mouse steers from a move of the pointer
// until it has rested for half a second.
class InputSystemMouse : public Engine::Service, public Mouse {
public:
    explicit InputSystemMouse(Engine::Context& scene);
    void Initialize() override;
    void Tick(float elapsedTime) override;

private:
    static constexpr float DeactivationCooldown = 0.5f;

    void OnAction(Services::InputAction action, Services::InputActions::Phase phase);
    void OnMouseMove(Vector2 position);
    bool ShouldTrackMousePosition(Vector2 position) const;
    void UpdateWorldPosition();

    const Services::GameSettings& _settings;
    const Engine::Time& _time;
    const Engine::Input& _input;
    const Scene& _scene;
    Engine::ControlTree& _screen;

    Services::InputActions _actions;
    Vector2 _screenPosition;
    float _timeFromLastAction = 0;
    Common::Subscriptions _subscriptions;
};

} // namespace Combat
