#pragma once

#include "world/galaxy/stars/Star.h"

#include <vector>

namespace Quests {
class QuestManager;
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
    std::vector<Star> GetVisibleStars(Common::Vector2 min, Common::Vector2 max) const;

private:
    const StarMap& _map;
    const Encounters& _encounters;
    const Quests::QuestManager& _quests;
};

} // namespace Galaxy
