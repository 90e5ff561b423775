#include "world/galaxy/stars/StarData.h"

#include "database/records/Factions.h"
#include "session/SessionData.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/galaxy/StarNames.h"
#include "world/game/RandomGenerator.h"
#include "world/game/time/HolidayManager.h"

using Session::Occupant;
namespace StarLayout = Session::StarLayout;

namespace Galaxy {
namespace {

using enum StarObjectType;

enum class Where { Anywhere, NeutralSpace, FactionSpace, AtChristmas };

// Each star draws a number from 0 to `HighestDraw`. These ranges, both ends included, give it an object.
constexpr int HighestDraw = 1000;
constexpr struct {
    int From;
    int To;
    StarObjectType Object;
    Where Condition;
} Draws[] = {
    {100, 124, Wormhole, Where::Anywhere},
    {200, 299, Event, Where::NeutralSpace},
    {300, 324, Survival, Where::NeutralSpace},
    {350, 374, Arena, Where::FactionSpace},
    {400, 419, Boss, Where::Anywhere},
    {420, 449, Boss, Where::FactionSpace},
    {450, 474, Ruins, Where::NeutralSpace},
    {500, 509, Military, Where::Anywhere},
    {550, 569, Challenge, Where::Anywhere},
    {600, 649, Hive, Where::FactionSpace},
    {700, 719, BlackMarket, Where::NeutralSpace},
    {800, 809, Xmas, Where::AtChristmas},
};

} // namespace

StarData::StarData(Engine::Context& context)
    : GameServiceBase(context),
      _session(context),
      _regions(context),
      _random(context),
      _holidays(context),
      _contentChanged(context) {}

void StarData::OnSessionDataLoaded() {
    DealFirstObjects();
    _session->StarMap.SetEnemy(HomeStarId, Occupant::Empty);
    SetVisited(HomeStarId);
}

// Every game has the same things to find within two steps of home, each time at other stars.
void StarData::DealFirstObjects() {
    std::vector objects{Ruins, BlackMarket, Challenge, Boss, Event, Event, Event, Survival, Wormhole};
    if (_holidays.IsChristmas()) objects.push_back(Xmas);

    Common::Random random(_session->Game.Seed());
    const auto stars = Game::SortByRandomKeys({1, 2, 3, 4, 5, 6, 7, 8, 10, 11, 12, 14, 16, 17, 18, 21, 22, 23}, random);
    objects.resize(stars.size(), Undefined);
    for (std::size_t i = 0; i < stars.size(); ++i) _dealtObjects[stars[i]] = {objects[i]};
}

StarObjects StarData::GetObjects(int starId) const {
    if (HasStarBase(starId)) return {StarBase};
    const auto dealt = _dealtObjects.find(starId);
    return dealt != _dealtObjects.end() ? dealt->second : DrawObjects(starId);
}

StarObjects StarData::DrawObjects(int starId) const {
    const int number = _random.RandomInt(starId, HighestDraw);
    const bool isNeutral = &GetRegion(starId).Faction() == &GameDatabase::Faction::Empty();
    const auto holds = [&](Where condition) {
        switch (condition) {
        case Where::NeutralSpace: return isNeutral;
        case Where::FactionSpace: return !isNeutral;
        case Where::AtChristmas: return _holidays.IsChristmas();
        default: return true;
        }
    };
    for (const auto& draw : Draws)
        if (number >= draw.From && number <= draw.To && holds(draw.Condition)) return {draw.Object};
    return {};
}

bool StarData::HasStarBase(int starId) const {
    return RegionMap::IsHomeStar(StarLayout::IdToPosition(starId)) && !GetRegion(starId).IsUnoccupied();
}

bool StarData::CanBeAggressive(int starId) const {
    const auto occupant = _session->StarMap.GetEnemy(starId);
    return occupant == Occupant::Unknown || occupant == Occupant::Aggressive;
}

Common::Vector2 StarData::GetPosition(int starId) const {
    return StarLayout::GetStarPosition(starId, _random.Seed());
}

int StarData::GetLevel(int starId) const {
    return StarLayout::GetStarLevel(starId, _random.Seed());
}

std::string StarData::GetName(int starId) const {
    return NameGenerator::GetStarName(starId);
}

Region& StarData::GetRegion(int starId) const {
    return _regions.GetStarRegion(starId);
}

bool StarData::IsVisited(int starId) const {
    return _session->StarMap.IsVisited(starId);
}

void StarData::SetVisited(int starId) {
    _session->StarMap.SetVisited(starId);
}

bool StarData::HasBookmark(int starId) const {
    return _session->StarMap.HasBookmark(starId);
}

std::string StarData::GetBookmark(int starId) const {
    return _session->StarMap.GetBookmark(starId);
}

void StarData::SetBookmark(int starId, const std::string& text) {
    _session->StarMap.SetBookmark(starId, text);
    _contentChanged.Fire(starId);
}

} // namespace Galaxy
