#include "world/battle/scene/CombatCamera.h"

#include "combat/ships/Ship.h"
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
    const auto view = WantedView();
    const bool begins = !_hasBegun && _scene.PlayerShip();
    _hasBegun |= begins;
    const auto share = [&](float speed) {
        return begins ? 1 : std::clamp(speed * _time.UnscaledElapsed(), 0.0f, 1.0f);
    };

    auto& camera = _scene.Camera;
    camera.HalfHeight += (view.HalfHeight - camera.HalfHeight) * share(_settings.ZoomSpeed);
    camera.Position += (view.Center - camera.Position) * share(_settings.LinearSpeed);
}

CombatCamera::View CombatCamera::WantedView() const {
    const float aspect = AspectOf(_window);
    const auto rect = _scene.ViewRect();
    const auto sizeFor = [&](float width, float height) {
        return std::max(_closestSize, std::min(std::max(width / aspect, height) / 2, _settings.MaxSize));
    };
    View view = {rect.Center(), sizeFor(rect.Width, rect.Height)};
    const auto *player = _scene.PlayerShip(), *enemy = _scene.EnemyShip();
    if (_room.High - _room.Low >= 1 || !player || !player->IsActive()) return view;

    const auto spanOf = [](const Combat::Ship& ship) {
        const float middle = ship.Body().VisualPosition().X, radius = ship.Body().WorldScale() / 2;
        return Span{middle - radius, middle + radius};
    };
    const auto own = spanOf(*player);
    const bool isEnemyNear = enemy && enemy->IsActive() && rect.Contains(enemy->Body().VisualPosition());
    const auto other = isEnemyNear ? spanOf(*enemy) : own;
    const float wanted = std::max(own.High, other.High) - std::min(own.Low, other.Low);
    view.HalfHeight = std::max(view.HalfHeight, sizeFor(wanted / (_room.High - _room.Low), 0));

    // The player's ship comes last, since it must never leave the room.
    const float width = 2 * view.HalfHeight * aspect;
    for (const auto& ship : {other, own}) {
        const float lowest = ship.High - (_room.High - 0.5f) * width, highest = ship.Low + (0.5f - _room.Low) * width;
        view.Center.X = std::max(lowest, std::min(view.Center.X, highest));
    }
    return view;
}

float AspectOf(const Engine::NativeWindow& window) {
    return static_cast<float>(std::max(window.Width(), 1)) / static_cast<float>(std::max(window.Height(), 1));
}

} // namespace Game
