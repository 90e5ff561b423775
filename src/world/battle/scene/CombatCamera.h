#pragma once

#include "combat/Forward.h"
#include "engine/Context.h"

#include <optional>

namespace Engine {
class NativeWindow;
class Time;
} // namespace Engine
namespace Services {
class GameSettings;
}

namespace Game {

// Follows the scene's view rectangle softly, also while the game is paused.
class CombatCamera : public Engine::Service {
public:
    // Sizes are half the height of the view, in world units.
    struct Settings {
        float MinSize = 5;
        float MaxSize = 25;
        float ZoomSpeed = 5;
        float LinearSpeed = 5;
        std::optional<float> ZoomOverride; // in place of the player's setting: 0 is near, 1 is far
    };

    explicit CombatCamera(Engine::Context& scene);

    void Initialize();
    void Tick(float elapsedTime);

private:
    const Settings& _settings;
    const Services::GameSettings& _gameSettings;
    const Engine::Time& _time;
    const Engine::NativeWindow& _window;
    Combat::Scene& _scene;

    float _closestSize = 0;
};

float AspectOf(const Engine::NativeWindow& window); // width by height

} // namespace Game
