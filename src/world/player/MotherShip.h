#pragma once

#include "engine/Context.h"
#include "services/scenes/Messenger.h"
#include "world/galaxy/stars/Star.h"

#include <vector>

namespace Galaxy {
class StarMap;
}

namespace Player {

class PlayerSkills;

enum class ViewMode { StarMap, StarSystem, GalaxyMap };

// The ship that carries the fleet from star to star. With an empty tank it still creeps to the next star.
class MotherShip : public Engine::Service {
public:
    explicit MotherShip(Engine::Context& context);

    int Position() const; // the star
    void SetPosition(int starId);
    Galaxy::Star CurrentStar() const;

    Player::ViewMode ViewMode() const { return _viewMode; }
    void SetViewMode(Player::ViewMode mode);

    bool IsOutOfFuel() const;
    float FlightRange() const;
    float FlightSpeed() const;
    int CalculateRequiredFuel(int star1, int star2) const;
    float CalculateFlightTime(int star1, int star2) const; // in seconds

    // It has been visited, or is near a safe star.
    bool IsStarReachable(int starId) const;
    bool IsNearSafeStar(int starId) const; // within range of another one that has been visited
    // The stars at which the flights to a star end. It is the last one, and the only one if it is reachable.
    std::vector<int> RouteTo(int starId) const;
    int FuelTo(int starId) const; // for all flights

private:
    std::vector<int> RouteFrom(int knownStar, int starId) const;

    Session::SessionData& _session;
    Services::MessengerContext& _messenger;
    const PlayerSkills& _skills;
    const Galaxy::StarMap& _starMap;
    Player::ViewMode _viewMode = Player::ViewMode::StarMap;
};

} // namespace Player

template <> struct Services::Payload<Services::EventType::ViewModeChanged> : Services::Carries<Player::ViewMode> {};
