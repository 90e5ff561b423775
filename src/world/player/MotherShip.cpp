#include "world/player/MotherShip.h"

#include "session/SessionData.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/skills/PlayerSkills.h"

#include <algorithm>

namespace Player {
namespace {

constexpr float RangeWithoutFuel = 1.5f;
constexpr float SpeedWithoutFuel = 0.1f;

} // namespace

MotherShip::MotherShip(Engine::Context& context)
    : _session(context),
      _messenger(context),
      _skills(context),
      _starMap(context) {}

int MotherShip::Position() const {
    return _session->StarMap.PlayerPosition();
}

void MotherShip::SetPosition(int starId) {
    _session->StarMap.SetPlayerPosition(starId);
}

Galaxy::Star MotherShip::CurrentStar() const {
    return _starMap.GetStarById(Position());
}

void MotherShip::SetViewMode(Player::ViewMode mode) {
    if (mode == _viewMode) return;
    _viewMode = mode;
    _messenger.Broadcast<Services::EventType::ViewModeChanged>(mode);
}

bool MotherShip::IsOutOfFuel() const {
    return _session->Resources.Fuel() <= 0;
}

float MotherShip::FlightRange() const {
    return IsOutOfFuel() ? RangeWithoutFuel : _skills.MainFlightRange();
}

float MotherShip::FlightSpeed() const {
    return IsOutOfFuel() ? SpeedWithoutFuel : _skills.MainEnginePower();
}

int MotherShip::CalculateRequiredFuel(int star1, int star2) const {
    return std::max(1, static_cast<int>(_starMap.Distance(star1, star2)));
}

float MotherShip::CalculateFlightTime(int star1, int star2) const {
    return _starMap.Distance(star1, star2) / FlightSpeed();
}

bool MotherShip::IsStarReachable(int starId) const {
    if (_starMap.GetStarById(starId).IsVisited()) return true;
    const int nearest = _starMap.GetNearestVisited(starId, true);
    return nearest >= 0 && _starMap.Distance(starId, nearest) <= FlightRange();
}

} // namespace Player
