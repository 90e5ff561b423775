#include "combat/views/drawing/Trails.h"

#include "combat/units/Scene.h"
#include "combat/views/Artwork.h"
#include "combat/views/drawing/Drawing.h"
#include "engine/graphics/Material.h"
#include "services/GameSettings.h"
#include "services/ResourceLocator.h"

namespace Combat {
namespace {

constexpr float PointsPerTrail = 16;
constexpr float PictureWidth = 2.5f; // The bright part of the picture is as wide as the trail.

} // namespace

Trails::Trails(Engine::Context& scene) : _scene(scene), _resources(scene), _settings(scene) {}

void Trails::Initialize() {
    _picture = _resources.GetSprite(Artwork::Path(Art::Trail));
    _savesPower = _settings.QualityMode.Get() < 0;
}

std::shared_ptr<Trail> Trails::Create() {
    return _savesPower ? nullptr : _trails.emplace_back(std::make_shared<Trail>());
}

void Trails::Tick(float elapsedTime) {
    for (const auto& trail : _trails) {
        auto& points = trail->Points;
        for (auto& point : points) point.Age += elapsedTime;
        // One faded point stays, so that the trail's end doesn't jump.
        const auto fresh = std::ranges::find_if(points, [&](auto& point) { return point.Age < trail->Duration; });
        if (fresh != points.begin()) points.erase(points.begin(), fresh == points.end() ? fresh : fresh - 1);
    }
    std::erase_if(_trails, [](const auto& trail) { return trail.use_count() == 1 && trail->Points.empty(); });
}

void Trails::Draw(Engine::Canvas& canvas) {
    canvas.Use(_scene.Camera);
    std::vector<RibbonPoint> ribbon;
    for (const auto& trail : _trails) {
        ribbon.clear();
        for (const auto& point : trail->Points) {
            const float age = std::min(point.Age / trail->Duration, 1.0f);
            ribbon.push_back({point.Position, std::lerp(trail->StartWidth, trail->EndWidth, age) * PictureWidth,
                              Faded(point.Color, (1 - age) * (1 - age))});
        }
        const bool isLeftBehind = trail.use_count() == 1;
        if (isLeftBehind && !ribbon.empty()) ribbon.back().Tint.A = 0;
        DrawRibbon(canvas, _picture, ribbon, {.Z = Depth::Trails, .Material = &Engine::Material::Light()});
    }
}

void TrailEmitter::Update(Vector2 position, float width, Common::Color color, float life, float elapsedTime) {
    constexpr float LeastLife = 0.01f;
    constexpr float LongestIdleTime = 0.1f;

    _idleTime = life > LeastLife ? 0 : _idleTime + elapsedTime;
    if (life > LeastLife && !_trail) _trail = _trails.Create();
    if (_idleTime > LongestIdleTime) _trail.reset();
    if (!_trail) return;

    _trail->StartWidth = width;
    _trail->EndWidth = width * _options.EndWidthFactor;
    _trail->Duration = _options.Duration;
    Extend(position, color);
}

// The last point follows the emitter, and is left behind once the one before it is old enough.
void TrailEmitter::Extend(Vector2 position, Common::Color color) {
    auto& points = _trail->Points;
    if (!points.empty() && Distance(points.back().Position, position) > _options.LongestJump) points.clear();
    if (points.empty()) points.push_back({position, 0, color.WithAlpha(0)}); // It fades in.
    if (points.size() < 2 || points[points.size() - 2].Age >= _options.Duration / PointsPerTrail) {
        points.emplace_back();
        _isInGap = _options.IsBroken && !_isInGap;
    }
    points.back() = {position, 0, _isInGap ? color.WithAlpha(0) : color};
}

} // namespace Combat
