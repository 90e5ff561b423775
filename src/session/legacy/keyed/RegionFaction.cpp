#include "session/legacy/keyed/RegionFaction.h"

#include "common/math/Random.h"
#include "common/math/Wrap.h"
#include "session/StarLayout.h"

#include <vector>

namespace Session::Legacy {
namespace {

struct Candidate {
    int Faction;
    int MinLevel;
};

// A faction that is listed twice is twice as likely. Old games get their factions back only with this order.
// clang-format off
constexpr Candidate Candidates[] = {
    {1, 0},    {2, 0},    {6, 0},    {2, 0},
    {1, 10},   {1, 10},   {2, 10},   {6, 10},
    {3, 20},   {3, 20},   {3, 20},   {6, 20},
    {8, 30},   {8, 30},   {8, 30},   {1, 30},
    {7, 40},   {4, 40},   {7, 40},   {2, 40},
    {5, 50},   {4, 50},   {5, 50},   {6, 50},
    {9, 60},   {4, 60},   {9, 60},   {9, 60},
    {11, 100}, {11, 150}, {11, 200}, {11, 250},
    {10, 150}, {10, 200}, {10, 250}, {10, 300},
    {12, 250}, {12, 250}, {12, 250}, {12, 300},
};
// clang-format on

} // namespace

int RegionFaction(int region, int gameSeed) {
    const int homeStar = RegionLayout::GetRegionHomeStar(region);
    const int level = StarLayout::GetStarLevel(homeStar, gameSeed);
    std::vector<int> factions;
    for (const auto& candidate : Candidates)
        if (candidate.MinLevel <= level) factions.push_back(candidate.Faction);

    Common::Random random(Common::Wrap(std::int64_t(homeStar) + gameSeed));
    int chosen = 0;
    Common::RandomElements(factions, 1, random, [&](int faction) { chosen = faction; });
    return chosen;
}

} // namespace Session::Legacy
