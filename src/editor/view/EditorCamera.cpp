#include "editor/view/EditorCamera.h"

#include "common/math/Geometry.h"

#include <cmath>

namespace ShipEditor {

namespace {

constexpr float SmoothTime = 0.1f; // seconds
constexpr float MinSpeed = 5;      // world units in one smoothing time
constexpr float RestDistance = 0.01f;

// One step of a critically damped spring. It is solved exactly, so a long frame cannot make it swing.
void Follow(float& value, float& velocity, float target, float elapsedTime) {
    const float offset = value - target;
    if (std::abs(offset) <= RestDistance) {
        velocity = 0;
        return;
    }
    constexpr float stiffness = 2 / SmoothTime;
    const float decay = std::exp(-stiffness * elapsedTime);
    const float drift = (velocity + stiffness * offset) * elapsedTime;
    velocity = (velocity - stiffness * drift) * decay;
    value = target + (offset + drift) * decay;
}

} // namespace

void EditorCamera::Tick(float elapsedTime) {
    const float share = elapsedTime / SmoothTime;
    if (_current.Position != Target.Position)
        _current.Position = Common::Lerp(_current.Position, Target.Position, share, share * MinSpeed);

    Follow(_current.HalfHeight, _velocity.HalfHeight, Target.HalfHeight, elapsedTime);
    Follow(_current.Focus.X, _velocity.Focus.X, Target.Focus.X, elapsedTime);
    Follow(_current.Focus.Y, _velocity.Focus.Y, Target.Focus.Y, elapsedTime);

    const float shortestTurn = std::remainder(Target.Rotation - _current.Rotation, 360.f);
    Follow(_current.Rotation, _velocity.Rotation, _current.Rotation + shortestTurn, elapsedTime);
}

void EditorCamera::Jump() {
    _current = Target;
    _velocity = {.HalfHeight = 0};
}

Engine::Camera EditorCamera::View(Common::Vector2 screenSize) const {
    const auto focus = _current.Focus * (2 * _current.HalfHeight / screenSize.Y);
    const auto middle = _current.Position - Common::RotationHelpers::Transform(focus, _current.Rotation);
    return {middle, _current.HalfHeight, _current.Rotation};
}

} // namespace ShipEditor
