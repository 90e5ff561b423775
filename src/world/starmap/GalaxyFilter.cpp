#include "world/starmap/GalaxyFilter.h"

#include "session/SessionData.h"
#include "world/encounters/ActiveObjects.h"
#include "world/encounters/Encounters.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/quests/QuestManager.h"

#include <algorithm>

namespace Galaxy {
namespace {

struct Filter {
    bool GalaxyFilter::*Shows;
    StarObjectType Object;
};
constexpr Filter Filters[] = {{&GalaxyFilter::ShowBosses, StarObjectType::Boss},
                              {&GalaxyFilter::ShowStores, StarObjectType::BlackMarket},
                              {&GalaxyFilter::ShowBookmarks, StarObjectType::Undefined}, // They are no objects.
                              {&GalaxyFilter::ShowArenas, StarObjectType::Arena},
                              {&GalaxyFilter::ShowXmas, StarObjectType::Xmas}};

} // namespace

GalaxyFilter::GalaxyFilter(Engine::Context& context)
    : _session(context),
      _map(context),
      _encounters(context),
      _quests(context) {}

bool GalaxyFilter::Admits(Star star) const {
    if (_quests.IsQuestObjective(star.Id())) return true;
    if (!star.IsVisited()) return false;
    return star.HasStarBase() || std::ranges::any_of(Filters, [&](const Filter& filter) {
               return this->*filter.Shows && Holds(star, filter.Shows);
           });
}

bool GalaxyFilter::Holds(Star star, bool GalaxyFilter::*filter) const {
    const auto type = std::ranges::find(Filters, filter, &Filter::Shows)->Object;
    if (type == StarObjectType::Undefined) return star.HasBookmark();
    return star.Objects().Contain(type) && IsActive(type, star.Id(), _encounters);
}

template <class Condition> bool GalaxyFilter::KnowsStar(Condition condition) const {
    const auto& stars = _session->StarMap;
    for (int id = 0; id <= stars.FurthestVisitedStar(); ++id)
        if (stars.IsVisited(id) && condition(_map.GetStarById(id))) return true;
    return false;
}

bool GalaxyFilter::Finds(bool GalaxyFilter::*filter) const {
    return KnowsStar([&](Star star) { return Holds(star, filter); });
}

bool GalaxyFilter::KnowsTerritories() const {
    return KnowsStar([](Star star) {
        const auto& region = star.Region();
        return !region.IsUnoccupied() && region.Id() != Region::PlayerHomeRegionId;
    });
}

std::vector<Star> GalaxyFilter::GetVisibleStars(Common::Vector2 min, Common::Vector2 max) const {
    auto stars = _map.GetVisibleStars(min, max);
    std::erase_if(stars, [this](Star star) { return !Admits(star); });
    return stars;
}

} // namespace Galaxy
