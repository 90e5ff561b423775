#include "world/starmap/GalaxyFilter.h"

#include "world/encounters/ActiveObjects.h"
#include "world/encounters/Encounters.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/quests/QuestManager.h"

namespace Galaxy {

GalaxyFilter::GalaxyFilter(Engine::Context& context) : _map(context), _encounters(context), _quests(context) {}

bool GalaxyFilter::Admits(Star star) const {
    if (_quests.IsQuestObjective(star.Id())) return true;
    if (!star.IsVisited()) return false;
    if ((ShowBookmarks && star.HasBookmark()) || star.HasStarBase()) return true;

    using enum StarObjectType;
    const auto objects = star.Objects();
    return (ShowStores && objects.Contain(BlackMarket)) || (ShowArenas && objects.Contain(Arena)) ||
           (ShowBosses && objects.Contain(Boss) && IsActive(Boss, star.Id(), _encounters)) ||
           (ShowXmas && objects.Contain(Xmas));
}

std::vector<Star> GalaxyFilter::GetVisibleStars(Common::Vector2 min, Common::Vector2 max) const {
    auto stars = _map.GetVisibleStars(min, max);
    std::erase_if(stars, [this](Star star) { return !Admits(star); });
    return stars;
}

} // namespace Galaxy
