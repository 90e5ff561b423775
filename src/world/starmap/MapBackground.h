#pragma once

#include "engine/Context.h"
#include "engine/graphics/Texture.h"
#include "world/starmap/camera/MapView.h"

#include <memory>
#include <optional>
#include <vector>

namespace Services {
class GameSettings;
class ResourceLocator;
} // namespace Services

namespace Galaxy {

// Nebulae and faint stars behind the map. They slide more slowly than the map and grow less when it is zoomed, so they
// seem to lie far behind it.
class MapBackground : public Engine::Service {
public:
    explicit MapBackground(Engine::Context& context);
    void Initialize() override;

    void Follow(const MapView& view);
    void Paint(Engine::Canvas& canvas, const MapView& view) const;

private:
    const Services::GameSettings& _settings;
    Services::ResourceLocator& _resources;

    std::vector<std::shared_ptr<const Engine::Texture>> _textures; // one for each layer
    std::optional<Common::Vector2> _lastCenter;
    Common::Vector2 _offset; // the way that the view has come, in tiles of a layer of scale 1
};

} // namespace Galaxy
