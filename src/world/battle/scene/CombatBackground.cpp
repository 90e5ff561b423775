#include "world/battle/scene/CombatBackground.h"

#include "combat/units/Scene.h"
#include "engine/platform/NativeWindow.h"
#include "services/GameSettings.h"
#include "services/ResourceLocator.h"
#include "services/scenes/Messenger.h"
#include "services/scenes/Preloader.h"
#include "world/battle/CombatTimer.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <string>

using Common::Vector2;

namespace Game {
namespace {

constexpr int NebulaCount = 5;
constexpr int HighQuality = 1;
constexpr float FarthestDepth = -20; // behind everything that a battle draws
constexpr float AlarmFadeTime = 0.4f;

// One pass draws all sheets, because each pass over the whole screen costs much without a good graphics card. For the
// same reason, whatever is the same for all pixels is a uniform: the part of each sheet that the camera sees, and the
// colour and strength of the alarm.
constexpr std::string_view BackdropCode = R"(
uniform sampler2D _Stars, _FarStars;
uniform vec4 _Nebula, _Veil, _FarSky, _Sky, _NearSky, _Alarm;
vec3 Sheet(sampler2D picture, vec4 seen) { return Read(picture, seen.xy + uv * seen.zw).rgb; }
vec4 Shade() {
    vec3 gas = Sheet(_MainTex, _Nebula) * 1.15;
    vec3 stars = Sheet(_FarStars, _FarSky) * 1.5 + Sheet(_Stars, _Sky) * 1.2;
#ifdef RICH
    gas += Sheet(_MainTex, _Veil) * 0.4;
    stars += Sheet(_Stars, _NearSky) * 0.5;
#endif
    return vec4(mix(gas, _Alarm.rgb * max(gas.r, max(gas.g, gas.b)), _Alarm.a) + stars, 1.0);
}
)";

// On a screen with many pixels, nothing is shown smaller than it was painted, and the search for the right mipmap would
// take a third of the time.
constexpr int LargeScreen = 800; // pixels high
constexpr std::string_view SharpCode = "#define Read(picture, at) textureLod(picture, at, 0.0)\n";
constexpr std::string_view SmallCode = "#define Read texture\n";
constexpr std::string_view RichCode = "#define RICH\n";

std::string Nebula(int index) {
    return "Textures/Backgrounds/nebula_" + std::to_string(index % NebulaCount + 1);
}

} // namespace

CombatBackground::CombatBackground(Engine::Context& scene)
    : _settings(scene),
      _window(scene),
      _resources(scene),
      _preloader(scene),
      _scene(scene),
      _timer(scene.Find<CombatTimer>()) {
    _qualityChanged = scene.Get<Services::MessengerContext>().AddListener<Services::EventType::GraphicsQualityChanged>(
        scene.Get<Services::SceneId>().Scene, [this](int) { Initialize(); });
}

// Each sheet is read for every pixel of the screen, so a weak device gets fewer.
void CombatBackground::Initialize() {
    const bool isRich = _settings.QualityMode >= HighQuality;
    _nebula = Load(Nebula(_scene.LooksRandom().Next(NebulaCount)));
    std::string code(_window.Height() < LargeScreen ? SmallCode : SharpCode);
    if (isRich) code += RichCode;
    _material = Engine::Material(Engine::Blending::Alpha, code += BackdropCode);
    _material.Set("_FarStars", Load("Textures/Backgrounds/stars_far"));
    _material.Set("_Stars", Load("Textures/Backgrounds/stars"));

    for (auto& sheet : _sheets) {
        sheet.Offset.X = _scene.LooksRandom().NextFloat();
        sheet.Offset.Y = _scene.LooksRandom().NextFloat();
    }
}

std::shared_ptr<const Engine::Texture> CombatBackground::Load(std::string_view picture) {
    _preloader.Load(picture);
    return _resources.GetSprite(picture).Texture;
}

void CombatBackground::Tick(float elapsedTime) {
    const float direction = _timer && _timer->IsOutOfTime() ? 1 : -1;
    _alarm = std::clamp(_alarm + direction * elapsedTime / AlarmFadeTime, 0.0f, 1.0f);
    _time += elapsedTime;
}

void CombatBackground::Draw(Engine::Canvas& canvas) {
    const auto& camera = _scene.Camera;
    const Vector2 shape{canvas.ScreenSize().X / canvas.ScreenSize().Y, 1};
    for (const auto& sheet : _sheets) {
        // As through a lens, the camera sees more of a sheet the farther away it is.
        const auto seen = shape * (2 * (camera.HalfHeight + sheet.Distance) / sheet.TileSize);
        const auto corner = sheet.Offset + camera.Position / sheet.TileSize - seen / 2;
        _material.Set(sheet.Name, Common::Color{corner.X, corner.Y, seen.X, seen.Y});
    }
    const float throb = 1 + 0.25f * std::sin(_time * 2 * std::numbers::pi_v<float>);
    _material.Set("_Alarm", Common::Color{1.25f * throb, 0.2f * throb, 0.12f * throb, _alarm});

    canvas.Use(camera);
    canvas.Draw(Engine::Sprite(_nebula),
                {.Position = camera.Position, .Size = {shape.X * 2 * camera.HalfHeight, 2 * camera.HalfHeight}},
                {.Z = FarthestDepth, .Material = &_material});
}

} // namespace Game
