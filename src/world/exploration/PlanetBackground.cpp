#include "world/exploration/PlanetBackground.h"

#include "combat/units/Scene.h"
#include "services/ResourceLocator.h"
#include "services/scenes/Preloader.h"
#include "world/galaxy/Planet.h"

#include <cmath>
#include <stdexcept>
#include <string_view>

using Common::Vector2;

namespace Galaxy {
namespace {

constexpr float BaseSize = 50;     // The pictures repeat after this many units, times the screen's aspect.
constexpr float LowestDepth = -20; // behind everything that a battle draws

// Rock is seen from close by, so a smaller copy of the picture adds grain. Its relief is softened to keep shots in
// sight.
constexpr std::string_view RockCode = R"(
vec4 Shade() {
    vec3 broad = mix(Picture(uv).rgb, vec3(0.5), 0.3);
    float grain = dot(Picture(uv * 4.0 + 0.37).rgb, vec3(0.333));
    return vec4(broad * (0.62 + 0.6 * grain) * tint.rgb, 1.0);
}
)";

// Water and woods have colours of their own, so they take the tint's brightness and only a little of its hue.
constexpr std::string_view CountrysideCode = R"(
vec4 Shade() {
    vec3 light = mix(tint.rgb, vec3(max(tint.r, max(tint.g, tint.b))), 0.65);
    return vec4(Picture(uv).rgb * light, 1.0);
}
)";

// The picture has wide gaps, which a smaller copy fills, so that some clouds are always in sight.
constexpr std::string_view CloudCode = R"(
vec4 Shade() {
    float density = max(Picture(uv).a, 0.8 * Picture(uv * vec2(2.0, 3.0) + 0.37).a);
    return vec4(tint.rgb, density * tint.a);
}
)";

} // namespace

PlanetBackground::PlanetBackground(Engine::Context& scene)
    : _planet(scene),
      _scene(scene),
      _resources(scene),
      _preloader(scene) {}

void PlanetBackground::Initialize() {
    const auto darkened = [this](float share) { return Mix(_planet.Color, {0, 0, 0, 1}, share); };
    switch (_planet.Type) {
    case PlanetType::Barren: return AddLayer("ground_barren", darkened(0.3f), RockCode);
    case PlanetType::Infected: return AddLayer("ground_infected", darkened(0.3f), RockCode);
    case PlanetType::Terran: return AddLayer("ground_living", darkened(0.3f), CountrysideCode);
    case PlanetType::Gas:
        AddLayer("ground_gas", darkened(0.75f));
        AddLayer("ground_gas_detail", darkened(0.4f), CloudCode);
        AddLayer("ground_clouds", darkened(0.1f).WithAlpha(0.35f), CloudCode);
        return;
    case PlanetType::Asteroids: throw std::invalid_argument("PlanetBackground: Wrong planet type - Asteroids");
    }
}

void PlanetBackground::AddLayer(const std::string& name, Common::Color tint, std::string_view code) {
    const auto path = "Textures/Planets/" + name;
    _preloader.Load(path);
    _layers.push_back({_resources.GetSprite(path), tint, Engine::Material(Engine::Blending::Alpha, code)});
}

void PlanetBackground::Draw(Engine::Canvas& canvas) {
    const auto& camera = _scene.Camera;
    const float aspect = canvas.ScreenSize().X / canvas.ScreenSize().Y;
    const float tile = BaseSize * aspect;
    const auto view = Vector2{aspect, 1} * (2 * camera.HalfHeight);
    const auto seen = view / tile;
    const auto tiles = camera.Position / tile;
    const Vector2 offset{tiles.X - std::floor(tiles.X), tiles.Y - std::floor(tiles.Y)};
    canvas.Use(camera);

    float height = 0;
    for (const auto& layer : _layers) {
        const auto corner = offset * (height + 1) - seen / 2;
        auto picture = layer.Picture;
        picture.Region = {corner.X, corner.Y, seen.X, seen.Y};
        picture.Size = view;
        canvas.Draw(picture, {.Position = camera.Position},
                    {.Tint = layer.Tint, .Z = LowestDepth + height++, .Material = &layer.Material});
    }
}

} // namespace Galaxy
