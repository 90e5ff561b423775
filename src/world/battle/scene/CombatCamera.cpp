#include "world/battle/scene/CombatCamera.h"

#include "combat/units/Scene.h"
#include "engine/platform/NativeWindow.h"
#include "services/GameSettings.h"

#include <algorithm>
#include <cmath>

namespace Game {

CombatCamera::CombatCamera(Engine::Context& scene)
    : _settings(scene),
      _gameSettings(scene),
      _time(scene),
      _window(scene),
      _scene(scene) {}

void CombatCamera::Initialize() {
    const float zoom = _settings.ZoomOverride.value_or(_gameSettings.CameraZoom.Get());
    _closestSize = std::lerp(_settings.MinSize, _settings.MaxSize, std::clamp(zoom, 0.0f, 1.0f));
}

void CombatCamera::Tick(float) {
    const auto view = _scene.ViewRect();
    const float needed = std::max(view.Width / AspectOf(_window), view.Height) / 2;
    const float size = std::max(_closestSize, std::min(needed, _settings.MaxSize));
    const auto share = [this](float speed) { return std::clamp(speed * _time.UnscaledElapsed(), 0.0f, 1.0f); };

    auto& camera = _scene.Camera;
    camera.HalfHeight += (size - camera.HalfHeight) * share(_settings.ZoomSpeed);
    camera.Position += (view.Center() - camera.Position) * share(_settings.LinearSpeed);
}

float AspectOf(const Engine::NativeWindow& window) {
    return static_cast<float>(std::max(window.Width(), 1)) / static_cast<float>(std::max(window.Height(), 1));
}

} // namespace Game
