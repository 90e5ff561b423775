#include "screens/starmap/MapSurface.h"

#include "engine/input/Input.h"
#include "gui/windows/GuiManager.h"
#include "world/starmap/camera/MapNavigator.h"
#include "world/starmap/camera/MapScaler.h"
#include "world/starmap/GalaxyMap.h"

using Common::Vector2;

namespace Screens {

MapSurface::MapSurface(Engine::Context& context)
    : Screen(context),
      _map(context),
      _navigator(context),
      _scaler(context),
      _motherShip(context),
      _input(context),
      _windows(context) {
    auto& gestures = _surface.Gestures;
    gestures.SmoothsZoom = false; // The camera glides anyway, and a whole notch can push through to the galaxy view.
    gestures.OnZoom = [this](float scale) { _scaler.OnZoom(scale); };
    gestures.OnPan = [this](Vector2 offset) { _navigator.OnMove(offset * _map.View().UnitsPerScreenUnit()); };
    gestures.OnClick = [this](Vector2 point) { OnClick(point); };
}

void MapSurface::Tick(float elapsedTime) {
    Screen::Tick(elapsedTime);
    if (!_surface.Gestures.Touches().empty()) _navigator.Wait(); // The map stays under a finger that holds still.
    _map.PointAt(_surface.IsUnderPointer() ? std::optional(_map.View().ToWorld(_input.MousePosition())) : std::nullopt);
    _markers.Show(_map.WayHome(), _map.WaysToQuests());
}

void MapSurface::OnClick(Vector2 point) {
    // While a window has pushed the menu aside, the map may be looked at but not used.
    const auto* menu = _windows.FindWindow("GameMenu");
    if (!menu || !menu->IsVisible() || !menu->IsEnabled()) return;
    if (_markers.IsOneAt(point)) return; // Who touches a marker doesn't mean the star beside it.

    const bool hit = _map.OnClick(_map.View().ToWorld(point));
    if (!hit && _motherShip.ViewMode() == Player::ViewMode::StarSystem) _windows.OpenWindow("Information");
}

} // namespace Screens
