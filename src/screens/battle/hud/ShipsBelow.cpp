#include "screens/battle/hud/ShipsBelow.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "engine/controls/ControlTree.h"

#include <algorithm>

namespace Screens {

void ShipsBelow::Fade(Engine::Control& control, float elapsedTime) const {
    constexpr float PaleOpacity = 0.25f, Speed = 4; // of the opacity, in a second
    if (!control.IsShown()) return;
    const float step = Speed * elapsedTime;
    const float target = AreUnder(control) ? PaleOpacity : 1;
    control.SetOpacity(std::clamp(target, control.Opacity() - step, control.Opacity() + step));
}

bool ShipsBelow::AreUnder(Engine::Control& control) const {
    const auto& screen = *control.Tree();
    const auto area = control.ScreenArea();
    const float unitsPerMeter = screen.Height() / (2 * _scene.Camera.HalfHeight);
    return std::ranges::any_of(_scene.Ships(), [&](const auto& ship) {
        if (!ship->IsActive() || ship->Class() != Combat::UnitClass::Ship) return false;
        const auto& body = ship->Body();
        const auto middle = _scene.Camera.ToScreen(body.VisualPosition(), {screen.Width(), screen.Height()});
        const Common::Vector2 nearest = {std::clamp(middle.X, area.X, area.Right()),
                                         std::clamp(middle.Y, area.Y, area.Top())};
        return (middle - nearest).Length() < body.WorldScale() / 2 * unitsPerMeter;
    });
}

} // namespace Screens
