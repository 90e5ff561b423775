#pragma once

#include "combat/Forward.h"
#include "engine/Context.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Sprite.h"

#include <string>

namespace Services {
class Preloader;
class ResourceLocator;
} // namespace Services

namespace Galaxy {

class Planet;

Common::Color GroundColor(const Planet& planet); // of all that looks like a part of its surface

// The surface that passes below the ship, in the planet's colour. A gas giant has two layers of clouds over it, which
// pass twice and three times as fast. Everything is drawn in one pass, since it covers the whole screen.
class PlanetBackground : public Engine::Service {
public:
    explicit PlanetBackground(Engine::Context& scene);

    void Initialize() override;
    void Draw(Engine::Canvas& canvas) override;

private:
    Engine::Sprite Load(const std::string& name);

    const Planet& _planet;
    const Combat::Scene& _scene;
    Services::ResourceLocator& _resources;
    Services::Preloader& _preloader;

    Engine::Sprite _picture;
    float _pictureSize = 1; // in metres; it repeats after that
    Common::Color _tint;
    Engine::Material _material;
};

} // namespace Galaxy
