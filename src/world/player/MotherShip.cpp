#include "world/player/MotherShip.h"

#include "common/math/Geometry.h"
#include "session/SessionData.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/skills/PlayerSkills.h"

#include <algorithm>
#include <utility>

using Common::Vector2;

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
    return _starMap.GetStarById(starId).IsVisited() || IsNearSafeStar(starId);
}

bool MotherShip::IsNearSafeStar(int starId) const {
    const int nearest = _starMap.GetNearestVisited(starId, true);
    return nearest >= 0 && _starMap.Distance(starId, nearest) <= FlightRange();
}

std::vector<int> MotherShip::RouteTo(int starId) const {
    if (IsStarReachable(starId)) return {starId};
    const int known = _starMap.GetNearestVisited(starId, true);
    return RouteFrom(known >= 0 ? known : Position(), starId);
}

// Each flight goes to the star in range of the last one that lies nearest to the destination.
std::vector<int> MotherShip::RouteFrom(int knownStar, int starId) const {
    const float range = FlightRange();
    std::vector<int> route;
    int from = knownStar;
    for (float left = _starMap.Distance(from, starId); left > range; route.push_back(from)) {
        const auto here = _starMap.GetStarById(from).Position();
        const float before = left;
        for (const auto& star : _starMap.GetVisibleStars(here - Vector2{range, range}, here + Vector2{range, range})) {
            const float distance = _starMap.Distance(star.Id(), starId);
            if (distance >= left || Common::Distance(star.Position(), here) > range) continue;
            left = distance;
            from = star.Id();
        }
        if (left >= before) break;
    }
    route.push_back(starId);
    return route;
}

// The way by known stars may have fewer flights than the one from here, and still be a detour.
int MotherShip::FuelTo(int starId) const {
    const auto fuelFor = [this](const std::vector<int>& route) {
        int fuel = 0, from = Position();
        for (const int next : route) fuel += CalculateRequiredFuel(std::exchange(from, next), next);
        return fuel;
    };
    const int fuel = fuelFor(RouteTo(starId));
    return IsStarReachable(starId) ? fuel : std::min(fuel, fuelFor(RouteFrom(Position(), starId)));
}

} // namespace Player
