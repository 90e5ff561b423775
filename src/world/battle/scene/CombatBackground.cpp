#include "world/battle/scene/CombatBackground.h"

#include "combat/units/Scene.h"
#include "services/GameSettings.h"
#include "services/ResourceLocator.h"
#include "services/scenes/Messenger.h"
#include "services/scenes/Preloader.h"
#include "world/battle/CombatTimer.h"

#include <algorithm>
#include <string>

using Common::Vector2;
using Engine::Blending;

namespace Game {
namespace {

constexpr int NebulaCount = 5;
constexpr int HighQuality = 1;
constexpr float FarthestDepth = -20; // behind everything that a battle draws
constexpr float AlarmFadeTime = 0.4f;

constexpr std::string_view NebulaCode = R"(
uniform float _Alarm;
vec4 Shade() {
    vec3 calm = Picture(uv).rgb * tint.rgb;
    float density = max(calm.r, max(calm.g, calm.b));
    vec3 alarmed = vec3(1.25, 0.2, 0.12) * density * (1.0 + 0.25 * sin(_UnscaledTime * 6.2832));
    return vec4(mix(calm, alarmed, _Alarm), 1.0);
}
)";

std::string Nebula(int index) {
    return "Textures/Backgrounds/nebula_" + std::to_string(index % NebulaCount + 1);
}

} // namespace

CombatBackground::CombatBackground(Engine::Context& scene)
    : _settings(scene),
      _resources(scene),
      _preloader(scene),
      _scene(scene),
      _timer(scene.Find<CombatTimer>()),
      _nebula(Blending::Alpha, NebulaCode),
      _veil(Blending::Additive, NebulaCode) {
    _qualityChanged = scene.Get<Services::MessengerContext>().AddListener<Services::EventType::GraphicsQualityChanged>(
        scene.Get<Services::SceneId>().Scene, [this](int) { Initialize(); });
}

// Each sheet covers the whole screen, so a weak device gets fewer.
void CombatBackground::Initialize() {
    const bool isRich = _settings.QualityMode >= HighQuality;
    const auto* light = &Engine::Material::Light();
    const auto nebula = Nebula(_scene.LooksRandom().Next(NebulaCount));

    _sheets.clear();
    Add(nebula, {.Distance = 400, .TileSize = 1500, .Brightness = 1.15f, .Material = &_nebula});
    Add("Textures/Backgrounds/stars_far", {.Distance = 260, .TileSize = 520, .Brightness = 1.5f, .Material = light});
    if (isRich) Add(nebula, {.Distance = 130, .TileSize = 420, .Brightness = 0.4f, .Material = &_veil});
    Add("Textures/Backgrounds/stars", {.Distance = 90, .TileSize = 250, .Brightness = 1.2f, .Material = light});
    if (isRich)
        Add("Textures/Backgrounds/stars", {.Distance = 22, .TileSize = 120, .Brightness = 0.5f, .Material = light});
}

void CombatBackground::Add(std::string_view picture, Sheet sheet) {
    _preloader.Load(picture);
    sheet.Picture = _resources.GetSprite(picture);
    sheet.Offset.X = _scene.LooksRandom().NextFloat();
    sheet.Offset.Y = _scene.LooksRandom().NextFloat();
    _sheets.push_back(std::move(sheet));
}

void CombatBackground::Tick(float elapsedTime) {
    const float direction = _timer && _timer->IsOutOfTime() ? 1 : -1;
    _alarm = std::clamp(_alarm + direction * elapsedTime / AlarmFadeTime, 0.0f, 1.0f);
    _nebula.Set("_Alarm", _alarm);
    _veil.Set("_Alarm", _alarm);
}

void CombatBackground::Draw(Engine::Canvas& canvas) {
    const auto& camera = _scene.Camera;
    const Vector2 shape{canvas.ScreenSize().X / canvas.ScreenSize().Y, 1};
    const auto view = shape * (2 * camera.HalfHeight);
    canvas.Use(camera);

    float depth = FarthestDepth;
    for (const auto& sheet : _sheets) {
        // As through a lens, the camera sees more of a sheet the farther away it is.
        const auto seen = shape * (2 * (camera.HalfHeight + sheet.Distance) / sheet.TileSize);
        const auto corner = sheet.Offset + camera.Position / sheet.TileSize - seen / 2;
        auto picture = sheet.Picture;
        picture.Region = {corner.X, corner.Y, seen.X, seen.Y};
        picture.Size = view;
        const Common::Color tint{sheet.Brightness, sheet.Brightness, sheet.Brightness, 1};
        canvas.Draw(picture, {.Position = camera.Position}, {.Tint = tint, .Z = depth++, .Material = sheet.Material});
    }
}

} // namespace Game
