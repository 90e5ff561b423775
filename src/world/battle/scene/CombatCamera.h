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

// Follows the scene's view rectangle softly, also while the game is paused. Where thumbs lie on the screen, it keeps
// the player's ship and the nearest enemy between them, if the battle is not too wide for that.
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

    void Initialize() override;
    void Tick(float elapsedTime) override;

    // The part of the screen's width that the ships may have, from 0 to 1.
    void SetRoom(float left, float right) { _room = {left, right}; }

private:
    const Settings& _settings;
    const Services::GameSettings& _gameSettings;
    const Engine::Time& _time;
    const Engine::NativeWindow& _window;
    Combat::Scene& _scene;

    struct Span {
        float Low = 0;
        float High = 1;
    };
    struct View {
        Common::Vector2 Center;
        float HalfHeight;
    };
    View WantedView() const;

    float _closestSize = 0;
    bool _hasBegun = false; // at the player's first ship, which is in sight from its first frame on
    Span _room;
};

float AspectOf(const Engine::NativeWindow& window); // width by height

} // namespace Game
