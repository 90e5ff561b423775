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
    if (_starMap.GetStarById(starId).IsVisited()) return true;
    const int nearest = _starMap.GetNearestVisited(starId, true);
    return nearest >= 0 && _starMap.Distance(starId, nearest) <= FlightRange();
}

// Each flight goes from a known star to the one in its range that lies nearest to the destination.
std::vector<int> MotherShip::RouteTo(int starId) const {
    std::vector<int> route;
    if (!IsStarReachable(starId)) {
        const float range = FlightRange();
        const int known = _starMap.GetNearestVisited(starId, true);
        int from = known >= 0 ? known : Position();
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
    }
    route.push_back(starId);
    return route;
}

int MotherShip::FuelTo(int starId) const {
    int fuel = 0, from = Position();
    for (const int next : RouteTo(starId)) fuel += CalculateRequiredFuel(std::exchange(from, next), next);
    return fuel;
}

} // namespace Player
