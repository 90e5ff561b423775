#include "world/states/FlightState.h"

#include "gui/windows/GuiManager.h"
#include "services/scenes/Messenger.h"
#include "session/SessionData.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"

#include <algorithm>
#include <string>

namespace Game {
namespace {

constexpr float LongestRetreat = 10; // seconds; from beyond a wormhole it could be many minutes

} // namespace

FlightState::FlightState(Engine::Context& context, std::optional<int> destination)
    : GameState(context),
      _session(context),
      _messenger(context),
      _windows(context),
      _starMap(context),
      _motherShip(context),
      _resources(context),
      _isRetreat(!destination),
      _source(_motherShip.Position()),
      _destination(destination.value_or(_source)) {}

void FlightState::StartTravel() {
    // The time comes first, so that the last of the fuel still flies at full speed.
    _lifeTime = _motherShip.CalculateFlightTime(_source, _destination);
    _fuel = _motherShip.CalculateRequiredFuel(_source, _destination);
    if (_fuel > 1 && _resources.Fuel() < _fuel) return Unload();

    _windows.SetAutoWindowsAllowed(false);
    _windows.CloseAllWindows([](const Gui::Window& window) { return window.Class() != Gui::WindowClass::Balloon; });
}

void FlightState::StartRetreat() {
    const int lastPosition = _session->StarMap.LastPlayerPosition(), entrance = _session->Wormholes.GetTarget(_source);
    // Who came through a wormhole goes back through it. The last position is not saved, but nobody flies in from afar.
    const bool cameThroughIt = entrance >= 0 && (lastPosition == entrance || !_motherShip.IsNearSafeStar(_source));
    _destination = cameThroughIt ? entrance : _starMap.GetNearestVisited(_source, true);
    if (_destination < 0) _destination = lastPosition;
    Common::EngineLog().Log("RetreatState: Started - " + std::to_string(_destination));

    _motherShip.SetViewMode(Player::ViewMode::StarMap);
    _lifeTime = std::min(_motherShip.CalculateFlightTime(_source, _destination), LongestRetreat);
    _windows.SetAutoWindowsAllowed(false);
    _windows.CloseAllWindows();
}

void FlightState::Update(float elapsedTime) {
    if (!IsActive()) return;

    _progress = _lifeTime > 0 ? _progress + elapsedTime / _lifeTime : 1;
    if (_progress < 1)
        return _messenger.Broadcast<Services::EventType::PlayerShipMoved>(_source, _destination, _progress);

    if (_isRetreat) Common::EngineLog().Log("RetreatState: Finished");
    // The fuel goes together with the move: whoever ends the game on the way is back at his star, and has it still.
    if (_fuel > 0) _resources.TryConsumeFuel(_fuel); // With an empty tank the ship still reaches the next star.
    _session->StarMap.SetPlayerPosition(_destination);
    Unload();
}

void FlightState::OnUnload() {
    _windows.SetAutoWindowsAllowed(true);
}

} // namespace Game
