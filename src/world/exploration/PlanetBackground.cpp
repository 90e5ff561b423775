#include "world/exploration/PlanetBackground.h"

#include "combat/units/Scene.h"
#include "services/ResourceLocator.h"
#include "services/scenes/Preloader.h"
#include "world/galaxy/Planet.h"

#include <cmath>
#include <stdexcept>
#include <string_view>

using Common::Vector2;
using Engine::Blending;
using Engine::Material;

namespace Galaxy {
namespace {

constexpr float LowestDepth = -20; // behind everything that a battle draws
constexpr std::string_view IcyPlanet = "Textures/Planets/barren_4";
constexpr Common::Color IceColor{0.74f, 0.84f, 0.94f};

// After this many pictures the broad light repeats as well.
constexpr float Period = 37;

// Two things hide that the ground repeats: Strip by strip its picture is shifted further, and much larger it lies over
// the ground once more, as soft light. The contrast is low enough to keep shots in sight.
constexpr std::string_view GroundCode = R"(
vec3 Ground(vec2 at) { return textureGrad(_MainTex, at, dFdx(uv), dFdy(uv)).rgb; } // without seams between strips
vec4 Shade() {
    vec2 waves = sin(uv * vec2(13.0, 17.0) * 6.28319 / 37.0);
    float strip = 2.0 * (waves.x + waves.y);
    vec2 shift = vec2(0.37, 0.61), first = uv + floor(strip) * shift;
    vec3 ground = mix(Ground(first), Ground(first + shift), smoothstep(0.35, 0.65, fract(strip)));
    vec3 light = texture(_MainTex, uv / 3.7).rgb;
    vec3 lit = mix(ground * ground, ground, 2.0 * light);
    return vec4(mix(vec3(0.5), lit, 0.8) * tint.rgb, 1.0);
}
)";

// The picture is turned by 45 degrees, so that the next one like it is rarely on the screen as well. 26 / 37 is nearly
// the sine, and lets the whole repeat after `Period`.
constexpr std::string_view LivingCode = R"(
vec4 Shade() { return Picture(mat2(26.0, 26.0, -26.0, 26.0) / 37.0 * uv) * tint; }
)";

constexpr std::string_view GasCode = R"(
uniform sampler2D _Haze;
uniform sampler2D _Clouds;
uniform vec2 _Passed; // below the middle of the screen, in pictures
vec4 Shade() {
    vec3 sky = 0.8 * Picture(uv).rgb;
    sky = mix(sky, vec3(0.8), texture(_Haze, uv + _Passed).a);
    sky = mix(sky, vec3(0.95), 0.4 * texture(_Clouds, uv + 2.0 * _Passed).a);
    return vec4(sky * tint.rgb, 1.0);
}
)";

} // namespace

Common::Color GroundColor(const Planet& planet) {
    if (GetPlanetImage(planet.Type, planet.Seed).Id == IcyPlanet) return IceColor;
    return Mix(planet.Color, {0, 0, 0, 1}, 0.3f);
}

PlanetBackground::PlanetBackground(Engine::Context& scene)
    : _planet(scene),
      _scene(scene),
      _resources(scene),
      _preloader(scene) {}

void PlanetBackground::Initialize() {
    _tint = GroundColor(_planet);
    switch (_planet.Type) {
    case PlanetType::Barren:
        _picture = Load("ground_barren");
        _pictureSize = 16;
        _material = Material(Blending::Alpha, GroundCode);
        return;
    case PlanetType::Infected:
        _picture = Load("ground_infected");
        _pictureSize = 18;
        _material = Material(Blending::Alpha, GroundCode);
        return;
    case PlanetType::Terran: // Water and woods have colours of their own.
        _picture = Load("ground_living");
        _pictureSize = 43;
        _tint = {0.78f, 0.72f, 0.75f};
        _material = Material(Blending::Alpha, LivingCode);
        return;
    case PlanetType::Gas:
        _picture = Load("ground_gas");
        _pictureSize = 45;
        _material = Material(Blending::Alpha, GasCode);
        _material.Set("_Haze", Load("ground_gas_detail").Texture);
        _material.Set("_Clouds", Load("ground_clouds").Texture);
        return;
    case PlanetType::Asteroids: throw std::invalid_argument("PlanetBackground: Wrong planet type - Asteroids");
    }
}

Engine::Sprite PlanetBackground::Load(const std::string& name) {
    const auto path = "Textures/Planets/" + name;
    _preloader.Load(path);
    return _resources.GetSprite(path);
}

void PlanetBackground::Draw(Engine::Canvas& canvas) {
    const auto& camera = _scene.Camera;
    const auto view = Vector2{canvas.ScreenSize().X / canvas.ScreenSize().Y, 1} * (2 * camera.HalfHeight);
    const auto seen = view / _pictureSize;
    const auto passed = camera.Position / _pictureSize;
    const Vector2 middle{passed.X - Period * std::floor(passed.X / Period),
                         passed.Y - Period * std::floor(passed.Y / Period)};
    if (_planet.Type == PlanetType::Gas) _material.Set("_Passed", middle);

    auto picture = _picture;
    picture.Region = {middle.X - seen.X / 2, middle.Y - seen.Y / 2, seen.X, seen.Y};
    picture.Size = view;
    canvas.Use(camera);
    canvas.Draw(picture, {.Position = camera.Position}, {.Tint = _tint, .Z = LowestDepth, .Material = &_material});
}

} // namespace Galaxy
