#pragma once

#include "world/galaxy/stars/Star.h"

#include <vector>

namespace Quests {
class QuestManager;
}
namespace Session {
class SessionData;
}

namespace Galaxy {

class Encounters;
class StarMap;

// Decides which stars the galaxy view shows. The choice outlives the scene, but it is not saved.
class GalaxyFilter : public Engine::Service {
public:
    explicit GalaxyFilter(Engine::Context& context);

    bool ShowBosses = false;
    bool ShowStores = false;
    bool ShowBookmarks = false;
    bool ShowArenas = false;
    bool ShowXmas = false;

    bool Admits(Star star) const;
    bool Finds(bool GalaxyFilter::*filter) const; // whether any known star has what this filter shows
    bool KnowsTerritories() const;                // besides the player's home
    std::vector<Star> GetVisibleStars(Common::Vector2 min, Common::Vector2 max) const;

private:
    bool Holds(Star star, bool GalaxyFilter::*filter) const;
    template <class Condition> bool KnowsStar(Condition condition) const;

    const Session::SessionData& _session;
    const StarMap& _map;
    const Encounters& _encounters;
    const Quests::QuestManager& _quests;
};

} // namespace Galaxy
