#include "world/quests/offers/QuestCollection.h"

#include "common/math/Random.h"
#include "common/math/Wrap.h"
#include "session/content/QuestData.h"
#include "world/game/time/DateTime.h"
#include "world/quests/QuestInfo.h"
#include "world/quests/QuestWorld.h"
#include "world/quests/requirements/RequirementBuilder.h"
#include "world/quests/WeightedChoice.h"

using GameDatabase::QuestModel;

namespace Quests {
namespace {

// The weight of a daily quest is how often it comes in a day of play.
int MinutesBetweenOffers(float weight) {
    constexpr float MinutesPerDay = 1440;
    constexpr int Shortest = 5, WithoutWeight = 1200;
    if (weight < 0.001f) return WithoutWeight;
    return weight > MinutesPerDay / Shortest ? Shortest : static_cast<int>(MinutesPerDay / weight);
}

} // namespace

void QuestCollection::Add(const QuestModel& quest) {
    const QuestInfo info{.Seed = Common::Wrap(std::int64_t(_world.GameSeed()) + quest.Id.Value)};
    _candidates.push_back({quest, QuestGiver(quest.Origin, _world), BuildRequirement(quest.Requirement, info, _world)});
}

std::optional<Offer> QuestCollection::PickByWeight(int currentStarId, int seed) {
    const auto offers = FindOffers(currentStarId, seed);
    const auto* chosen = ChooseByWeight(offers, Common::PcgRandom(seed).NextFloat());
    return chosen ? std::optional(*chosen) : std::nullopt;
}

std::optional<Offer> QuestCollection::PickFirst(int currentStarId, int seed) {
    const auto offers = FindOffers(currentStarId, seed);
    return offers.empty() ? std::nullopt : std::optional(offers.front());
}

std::vector<Offer> QuestCollection::FindOffers(int currentStarId, int seed) {
    const int starLevel = _world.StarLevel(currentStarId);
    Common::Random random(seed);
    std::vector<Offer> offers;
    for (auto& [quest, giver, requirements] : _candidates) {
        if (quest.Level > starLevel || IsOnCooldown(quest, random)) continue;
        const int star = giver.GetStartSystem(currentStarId, seed);
        if (star >= 0 && _world.CanBeStarted(quest, star) && requirements.CanStart(star))
            offers.push_back({&quest, star, quest.Weight});
    }
    return offers;
}

// The pause varies by a quarter either way.
bool QuestCollection::IsOnCooldown(const QuestModel& quest, Common::Random& random) const {
    if (quest.StartCondition != GameDatabase::StartCondition::Daily) return false;
    const int period = MinutesBetweenOffers(quest.Weight);
    const int minutes = period + random.Next(period / 2 + 1) - period / 4;
    return _world.PlayTimeSince(_world.Journal().LastStartTime(quest.Id.Value)) < minutes * Game::TicksPerMinute;
}

} // namespace Quests
