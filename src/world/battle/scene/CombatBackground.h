#pragma once

#include "combat/Forward.h"
#include "common/Signal.h"
#include "engine/Context.h"
#include "engine/graphics/Material.h"

#include <array>
#include <memory>
#include <string_view>

namespace Engine {
class NativeWindow;
}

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

    void Initialize() override;
    void Tick(float elapsedTime) override;
    void Draw(Engine::Canvas& canvas) override;

private:
    // A picture that repeats without end. Lengths are world units.
    struct Sheet {
        const char* Name;
        float Distance; // At this half height of the camera, the sheet moves half as fast as the ships.
        float TileSize;
        Common::Vector2 Offset; // in tiles
    };

    std::shared_ptr<const Engine::Texture> Load(std::string_view picture);

    const Services::GameSettings& _settings;
    const Engine::NativeWindow& _window;
    Services::ResourceLocator& _resources;
    Services::Preloader& _preloader;
    Combat::Scene& _scene;
    const CombatTimer* _timer; // A scene without a time limit has none.

    std::shared_ptr<const Engine::Texture> _nebula;
    Engine::Material _material;
    std::array<Sheet, 5> _sheets{
        {{"_Nebula", 400, 1500}, {"_Veil", 130, 420}, {"_FarSky", 260, 520}, {"_Sky", 90, 250}, {"_NearSky", 22, 120}}};
    float _alarm = 0; // 0 to 1
    float _time = 0;  // seconds, for the throbbing
    Common::Subscription _qualityChanged;
};

} // namespace Game
