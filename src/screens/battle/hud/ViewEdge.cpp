#include "screens/battle/hud/ViewEdge.h"

#include "combat/units/Scene.h"
#include "engine/controls/Control.h"

#include <algorithm>
#include <cmath>

namespace Screens {

using Common::Vector2;

namespace {

// Phones have long screens with cut-outs at both ends.
float CutOut(const Engine::Control& screen) {
    return screen.Width() > 2 * screen.Height() ? 60 : 0;
}

} // namespace

float Reach(Vector2 direction) {
    return std::max(std::abs(direction.X), std::abs(direction.Y));
}

Vector2 ViewEdge::ToView(Vector2 worldPosition) const {
    const auto distance = worldPosition - _scene.Camera.Position;
    const Vector2 halfView = Vector2{_screen.Width() / _screen.Height(), 1} * _scene.Camera.HalfHeight;
    return {distance.X / halfView.X, distance.Y / halfView.Y};
}

Vector2 ViewEdge::Place(Vector2 direction, Vector2 halfSize) const {
    const Vector2 onEdge = direction / Reach(direction);
    Vector2 place{onEdge.X * (_screen.Width() / 2 - CutOut(_screen) - halfSize.X),
                  onEdge.Y * (_screen.Height() / 2 - halfSize.Y)};
    for (const auto* obstacle : _obstacles) {
        if (!obstacle->IsShown()) continue;
        const auto area = obstacle->ScreenArea();
        const Vector2 center = area.Center() - Vector2{_screen.Width(), _screen.Height()} / 2;
        const float width = area.Width / 2 + halfSize.X, height = area.Height / 2 + halfSize.Y;
        if (std::abs(place.X - center.X) < width && std::abs(place.Y - center.Y) < height)
            place.Y = center.Y + (center.Y > 0 ? -height : height);
    }
    return place;
}

} // namespace Screens
