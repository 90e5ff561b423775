#pragma once

#include "database/records/Forward.h"
#include "world/quests/offers/QuestGiver.h"
#include "world/quests/requirements/Requirement.h"

#include <optional>
#include <vector>

namespace Common {
class Random;
}

namespace Quests {

// A quest that may start now, and where.
struct Offer {
    const GameDatabase::QuestModel* Model;
    int StarId;
    float Weight;
};

// The quests that one kind of event can start.
class QuestCollection {
public:
    explicit QuestCollection(const QuestWorld& world) : _world(world) {}

    void Add(const GameDatabase::QuestModel& quest);

    // Weights that add up to less than 1 leave a chance that nothing happens.
    std::optional<Offer> PickByWeight(int currentStarId, int seed);
    std::optional<Offer> PickFirst(int currentStarId, int seed);

private:
    struct Candidate {
        const GameDatabase::QuestModel& Model;
        QuestGiver Giver;
        Requirement Requirements;
    };

    std::vector<Offer> FindOffers(int currentStarId, int seed);
    bool IsOnCooldown(const GameDatabase::QuestModel& quest, Common::Random& random) const;

    const QuestWorld& _world;
    std::vector<Candidate> _candidates;
};

} // namespace Quests
