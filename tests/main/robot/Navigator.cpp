#include "main/robot/Navigator.h"

#include "common/math/Geometry.h"
#include "engine/Context.h"
#include "session/StarLayout.h"
#include "world/encounters/Encounters.h"
#include "world/encounters/Occupants.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace Robot {
namespace {

constexpr int WinsBeforeRetry = 2;
constexpr int DefeatsBeforeFallingBack = 2;
constexpr int LevelsToFallBack = 3;
constexpr int Sight = 3;        // rings of stars
constexpr int WidestSearch = 9; // the same
constexpr float StepOutward = 4;

std::vector<int> StarsAround(int starId, int rings) {
    std::vector<int> stars;
    for (int ring = 1; ring <= rings; ++ring)
        for (const int star : Session::StarLayout::GetAdjacentStars(starId, ring)) stars.push_back(star);
    return stars;
}

bool IsWorthSeeing(Galaxy::Star star) {
    using enum Galaxy::StarObjectType;
    const auto objects = star.Objects();
    return !star.IsVisited() && (objects.Contain(StarBase) || objects.Contain(BlackMarket) || objects.Contain(Event));
}

} // namespace

Navigator::Navigator(Engine::Context& game, int seed)
    : _game(game),
      _map(game),
      _motherShip(game),
      _encounters(game),
      _heading{std::cos(static_cast<float>(seed)), std::sin(static_cast<float>(seed))} {}

int Navigator::Explore() const {
    const auto here = _motherShip.CurrentStar();
    auto stars = StarsAround(here.Id(), Sight);
    std::erase_if(stars, [this](int star) { return _shunnedUntil.contains(star); });
    for (const int id : stars)
        if (const auto star = _map.GetStarById(id); star.Level() > here.Level() && IsWorthSeeing(star)) return id;

    const auto ahead = _heading * (static_cast<float>(here.Level()) + StepOutward);
    return std::ranges::min(StarsAround(here.Id(), Sight), {},
                            [&](int star) { return Common::Distance(_map.GetStarById(star).Position(), ahead); });
}

std::optional<int> Navigator::StepToward(int goal) const {
    if (IsOpen(goal)) return goal;
    const int position = _motherShip.Position();
    int best = position;
    for (const int star : StarsAround(position, Sight))
        if (_map.Distance(star, goal) < _map.Distance(best, goal) && IsOpen(star)) best = star;
    return best == position ? std::nullopt : std::optional(best);
}

std::optional<int> Navigator::StepToEasierBattle() const {
    const auto here = _motherShip.CurrentStar();
    const int highest = std::max(IsOutmatched() ? _levelOfDefeat - LevelsToFallBack : here.Level(), LevelsToFallBack);
    if (here.Level() <= highest && Galaxy::Occupants(here.Id(), _encounters).IsExists() && IsOpen(here.Id()))
        return here.Id();
    for (const int id : StarsAround(here.Id(), WidestSearch)) {
        const auto star = _map.GetStarById(id);
        if (star.Level() > highest || !Galaxy::Occupants(id, _encounters).IsExists()) continue;
        if (IsShunned(id)) continue;
        if (const auto step = StepToward(id)) return step;
    }
    return std::nullopt;
}

void Navigator::Shun(int starId) {
    _shunnedUntil[starId] = _wins + WinsBeforeRetry * ++_timesShunned[starId];
}

void Navigator::OnVictory() {
    ++_wins;
    _defeatsInARow = 0;
}

void Navigator::OnDefeat(int starId) {
    Shun(starId);
    ++_defeatsInARow;
    _levelOfDefeat = _map.GetStarById(starId).Level();
}

bool Navigator::IsOutmatched() const {
    return _defeatsInARow >= DefeatsBeforeFallingBack;
}

bool Navigator::IsShunned(int starId) const {
    return _shunnedUntil.contains(starId) && _wins < _shunnedUntil.at(starId);
}

bool Navigator::IsOpen(int starId) const {
    if (IsShunned(starId)) return false;
    const int fuel = std::max(_game.Get<Player::PlayerResources>().Fuel(), 1); // An empty tank lasts to the next star.
    return _motherShip.CalculateRequiredFuel(_motherShip.Position(), starId) <= fuel &&
           _motherShip.IsStarReachable(starId);
}

} // namespace Robot
