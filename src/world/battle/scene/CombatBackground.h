#pragma once

#include "combat/Forward.h"
#include "common/Signal.h"
#include "engine/Context.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Sprite.h"

#include <string_view>
#include <vector>

namespace Services {
class GameSettings;
class Preloader;
class ResourceLocator;
} // namespace Services

namespace Game {

class CombatTimer;

// The space behind a battle: sheets of nebula and of stars that lie at different distances behind the ships, so that
// they slide past each other when the camera moves or zooms. The nebula throbs red while the timer's alarm sounds.
class CombatBackground : public Engine::Service {
public:
    explicit CombatBackground(Engine::Context& scene);

    void Initialize();
    void Tick(float elapsedTime);
    void Draw(Engine::Canvas& canvas);

private:
    // A picture that repeats without end. Lengths are world units.
    struct Sheet {
        float Distance; // At this half height of the camera, the sheet moves half as fast as the ships.
        float TileSize;
        float Brightness = 1;
        const Engine::Material* Material = nullptr;
        Engine::Sprite Picture;
        Common::Vector2 Offset; // in tiles
    };

    void Add(std::string_view picture, Sheet sheet);

    const Services::GameSettings& _settings;
    Services::ResourceLocator& _resources;
    Services::Preloader& _preloader;
    Combat::Scene& _scene;
    const CombatTimer* _timer; // A scene without a time limit has none.

    Engine::Material _nebula;
    Engine::Material _veil;
    std::vector<Sheet> _sheets; // from the back to the front
    float _alarm = 0;           // 0 to 1
    Common::Subscription _qualityChanged;
};

} // namespace Game
