#pragma once

#include <optional>
#include <vector>

namespace Galaxy {
class Region;
}
namespace GameDatabase {
struct QuestOrigin;
}

namespace Quests {

class QuestWorld;

// Decides at which star a quest begins.
class QuestGiver {
public:
    QuestGiver(const GameDatabase::QuestOrigin& origin, const QuestWorld& world) : _origin(origin), _world(world) {}

    int GetStartSystem(int currentStarId, int seed); // `NoStar` when no place suits it

private:
    int GetRandomFactionBase(int currentStarId, int seed);
    bool IsSuitable(const Galaxy::Region& region) const;

    const GameDatabase::QuestOrigin& _origin;
    const QuestWorld& _world;
    std::optional<std::vector<int>> _adjacentRegions; // those of its first use, until the next load
};

} // namespace Quests
