#pragma once

#include "combat/Forward.h"
#include "engine/Context.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Sprite.h"

#include <string>
#include <string_view>
#include <vector>

namespace Services {
class Preloader;
class ResourceLocator;
} // namespace Services

namespace Galaxy {

class Planet;

// The surface that passes below the ship, in the planet's colour. A gas giant has two layers of clouds over it, which
// pass twice and three times as fast.
class PlanetBackground : public Engine::Service {
public:
    explicit PlanetBackground(Engine::Context& scene);

    void Initialize();
    void Draw(Engine::Canvas& canvas);

private:
    struct Layer {
        Engine::Sprite Picture;
        Common::Color Tint;
        Engine::Material Material;
    };

    void AddLayer(const std::string& name, Common::Color tint, std::string_view code = {});

    const Planet& _planet;
    const Combat::Scene& _scene;
    Services::ResourceLocator& _resources;
    Services::Preloader& _preloader;

    std::vector<Layer> _layers; // from the ground up
};

} // namespace Galaxy
