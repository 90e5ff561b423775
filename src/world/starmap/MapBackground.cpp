#include "world/starmap/MapBackground.h"

#include "engine/graphics/Material.h"
#include "services/GameSettings.h"
#include "services/ResourceLocator.h"
#include "world/starmap/MapUnits.h"

#include <cmath>

namespace Galaxy {
namespace {

constexpr struct {
    const char* Picture;
    float TextureScale; // More makes its tiles smaller.
    float Parallax;     // its speed as a share of the map's
    float Brightness;
    bool NeedsHighQuality;
} Layers[] = {
    {"Textures/Backgrounds/nebula_4", 1.5f, 0.12f, 0.62f, false},
    {"Textures/Backgrounds/nebula_2", 1.1f, 0.2f, 0.45f, true},
    {"Textures/Backgrounds/stars_far", 4, 0.28f, 0.9f, true},
    {"Textures/Backgrounds/stars", 2.6f, 0.42f, 1, false},
};

// How many tiles of scale 1 lie across the screen. A hundred times the zoom gives only four times the tiles.
float Tiling(float zoom) {
    return std::pow(zoom, 0.3f) / 4;
}

} // namespace

MapBackground::MapBackground(Engine::Context& context) : _settings(context), _resources(context) {}

void MapBackground::Initialize() {
    for (const auto& layer : Layers) _textures.push_back(_resources.GetSprite(layer.Picture).Texture);
}

void MapBackground::Follow(const MapView& view) {
    const auto moved = view.Center - _lastCenter.value_or(view.Center);
    _lastCenter = view.Center;
    _offset += moved * (Tiling(view.Zoom) / view.Area().Width);
}

void MapBackground::Paint(Engine::Canvas& canvas, const MapView& view) const {
    const auto area = view.Area();
    for (std::size_t i = 0; i < _textures.size(); ++i) {
        const auto& layer = Layers[i];
        if (layer.NeedsHighQuality && _settings.QualityMode.Get() <= 0) continue;

        const float tilesPerScreenUnit = Tiling(view.Zoom) * layer.TextureScale / view.ScreenSize.X;
        const auto corner = _offset * (layer.TextureScale * layer.Parallax) - view.ScreenCenter() * tilesPerScreenUnit;
        const auto size = view.ScreenSize * tilesPerScreenUnit;
        Engine::Shape tiles{_textures[i]};
        tiles.Add(area, {1, 1, 1, layer.Brightness},
                  {corner.X - std::floor(corner.X), corner.Y - std::floor(corner.Y), size.X, size.Y});
        canvas.Draw(tiles, {}, {.Z = MapDepth::Backdrop, .Material = &Engine::Material::Light()});
    }
}

} // namespace Galaxy
