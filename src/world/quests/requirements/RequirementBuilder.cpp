#include "world/quests/requirements/RequirementBuilder.h"

#include "common/Lazy.h"
#include "common/math/Random.h"
#include "common/Trace.h"
#include "common/values/Money.h"
#include "database/records/Quests.h"
#include "services/text/Localization.h"
#include "session/content/QuestData.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/StarNames.h"
#include "world/game/time/DateTime.h"
#include "world/quests/QuestInfo.h"
#include "world/quests/QuestWorld.h"

#include <algorithm>
#include <limits>
#include <memory>
#include <vector>

namespace Records = GameDatabase;
using GameDatabase::Range;
using Services::Localization;

namespace Quests {
namespace {

constexpr int Lowest = std::numeric_limits<int>::min();
constexpr int Highest = std::numeric_limits<int>::max();
constexpr int FarthestStar = 1000;
constexpr std::int64_t Minute = 60, Hour = 60 * Minute, Day = 24 * Hour; // in seconds

Range Checked(Range range) {
    if (range.Min > range.Max)
        Common::Trace::LogError("Assertion failed: a requirement's minimum is above its maximum");
    return range;
}

// Where the bounds contradict each other, a 0 stands for an open end.
Range RelationBounds(int min, int max) {
    if (min > max && max == 0) return {min, Highest};
    if (min > max && min == 0) return {Lowest, max};
    return Checked({min, max});
}

std::string TimeLeft(std::int64_t seconds, const Localization& texts) {
    if (seconds < 1) return "";
    const auto prefix = texts.GetString("$TimeLeft");
    if (seconds > Day) return prefix + texts.GetString("$TimeDays", seconds / Day);
    if (seconds > Hour) return prefix + texts.GetString("$TimeHours", seconds / Hour);
    if (seconds > Minute) return prefix + texts.GetString("$TimeMinutes", seconds / Minute);
    return prefix + texts.GetString("$TimeSeconds", seconds);
}

std::string Counted(int quantity, const std::string& name) {
    return quantity == 1 ? name : Common::Money(quantity).ToString() + "x " + name;
}

// With the amount behind it, the name of a currency is right for every number and in every language.
std::string Counted(const Player::LootItem& item) {
    if (item.Type.Kind() != Player::ItemKind::Currency) return Counted(item.Quantity, item.Type.Name());
    return item.Type.Name() + ": " + Common::Money(item.Quantity).ToString();
}

// One currency alone is a price.
Common::Price PriceOf(const Loot& loot) {
    const auto* currency = loot.Items.size() == 1 ? loot.Items.front().Type.As<Common::Currency>() : nullptr;
    return currency ? Common::Price{loot.Items.front().Quantity, *currency} : Common::Price();
}

// For a record that names a quest or an item which the database lacks.
Requirement Never() {
    return {.IsMet = [] { return false; }};
}

// One overload for each kind of record. What it builds outlives it, so no function may capture `this`.
class Builder {
public:
    Builder(const QuestInfo& quest, const QuestWorld& world) : _quest(quest), _world(&world) {}

    Requirement operator()(const Records::Requirement_Empty&) const { return {}; }

    Requirement operator()(const Records::Requirement_Any& record) const {
        return Combine(BuildAll(record),
                       [](const auto& parts, auto holds) { return std::ranges::any_of(parts, holds); });
    }

    Requirement operator()(const Records::Requirement_None& record) const {
        return Combine(BuildAll(record),
                       [](const auto& parts, auto holds) { return std::ranges::none_of(parts, holds); });
    }

    // Mods rely on an empty list not being met.
    Requirement operator()(const Records::Requirement_All& record) const {
        const auto children = BuildAll(record);
        auto all = Combine(children, [](const auto& parts, auto holds) {
            return !parts.empty() && std::ranges::all_of(parts, holds);
        });
        all.Describe = [children](const Localization& texts) {
            for (const auto& child : *children) {
                if (child.IsMet()) continue;
                if (auto text = child.GetDescription(texts); !text.empty()) return text;
            }
            return std::string();
        };
        return all;
    }

    Requirement operator()(const Records::Requirement_PlayerPosition& record) const {
        const int min = std::clamp(record.MinValue, 0, FarthestStar);
        const Range levels{min, record.MaxValue < min ? Highest : record.MaxValue};
        // Any star of that level will do, but a player who is sent outward needs one to steer for.
        const bool leadsOutward = _quest.QuestModel && _world->StarLevel(_quest.StarId) < min;
        return {.IsMet =
                    [world = _world, levels, allowUnsafe = record.AllowUnsafeStars] {
                        const int star = world->CurrentStar();
                        return levels.Contains(world->StarLevel(star)) && (allowUnsafe || world->IsSecured(star));
                    },
                .BeaconPosition = leadsOutward ? _world->NextBaseOutward(_quest.StarId, min) : NoStar,
                .IsAnyStarOfLevel = true};
    }

    Requirement operator()(const Records::Requirement_RandomStarSystem& record) const {
        Common::Random random(_quest.Seed);
        const int min = std::clamp(record.MinValue, 1, FarthestStar);
        const int max = std::clamp(record.MaxValue, min, FarthestStar);
        return GoToStar(QuestWorld::RandomStarAtDistance(_quest.StarId, min, max, random), record.AllowUnsafeStars);
    }

    Requirement operator()(const Records::Requirement_ComeToOrigin& record) const {
        return GoToStar(_quest.StarId, record.AllowUnsafeStars);
    }

    Requirement operator()(const Records::Requirement_AggressiveOccupants&) const {
        return {.IsMet = [world = _world] { return !world->IsSecured(world->CurrentStar()); }};
    }

    Requirement operator()(const Records::Requirement_QuestCompleted& record) const {
        if (!record.Quest) return Never();
        return {
            .IsMet = [world = _world, id = record.Quest->Id.Value] { return world->Journal().HasBeenCompleted(id); }};
    }

    Requirement operator()(const Records::Requirement_QuestActive& record) const {
        if (!record.Quest) return Never();
        return {.IsMet = [world = _world, id = record.Quest->Id.Value] { return world->Journal().IsQuestActive(id); }};
    }

    Requirement operator()(const Records::Requirement_CharacterRelations& record) const {
        if (!record.Character) return Never();
        const auto bounds = RelationBounds(record.MinValue, record.MaxValue);
        return {.IsMet = [world = _world, bounds, id = record.Character->Id.Value] {
            return bounds.Contains(world->Journal().GetCharacterRelations(id));
        }};
    }

    Requirement operator()(const Records::Requirement_FactionRelations& record) const {
        const auto bounds = RelationBounds(record.MinValue, record.MaxValue);
        return OfQuestRegion(
            [bounds](const Galaxy::Region& region) { return bounds.Contains(region.PlayerReputation()); });
    }

    Requirement operator()(const Records::Requirement_StarbaseCaptured&) const {
        return OfQuestRegion(
            [](const Galaxy::Region& region) { return !region.IsUnoccupied() && region.IsCaptured(); });
    }

    Requirement operator()(const Records::Requirement_FactionStarbasePower& record) const {
        const bool isOpen = record.MaxValue == 0 && record.MinValue > 0;
        const auto bounds = Checked({record.MinValue, isOpen ? Highest : record.MaxValue});
        return OfQuestRegion(
            [bounds](const Galaxy::Region& region) { return bounds.Contains(region.BaseDefensePower()); });
    }

    Requirement operator()(const Records::Requirement_IsHostileFaction&) const {
        return OfLocalFaction([](const Records::Faction& faction) { return faction.NoMissions; });
    }

    Requirement operator()(const Records::Requirement_Faction& record) const {
        return OfLocalFaction(
            [wanted = record.Faction](const Records::Faction& faction) { return &faction == wanted; });
    }

    Requirement operator()(const Records::Requirement_HaveQuestItem& record) const {
        const auto* item = record.QuestItem;
        const int amount = record.Amount;
        if (!item) return Never();
        return {.IsMet = [world = _world, item, amount] { return world->GetQuantity(*item) >= amount; },
                .Describe =
                    [item, amount](const Localization& texts) {
                        return Counted(std::max(amount, 1), texts.GetString(item->Name));
                    }};
    }

    Requirement operator()(const Records::Requirement_HaveItem& record) const {
        return HaveLoot([world = _world, quest = _quest, &record] {
            const auto loot = Records::LootModel::Of(record.Loot);
            return world->CreateLoot(&loot, quest);
        });
    }

    Requirement operator()(const Records::Requirement_HaveItemById& record) const {
        if (!record.Loot) return Never();
        return HaveLoot([world = _world, quest = _quest, &record] { return world->CreateLoot(record.Loot, quest); });
    }

    Requirement operator()(const Records::Requirement_TimeSinceQuestStart& record) const {
        return Wait(record.Hours, record.Minutes, [time = _quest.StartTime] { return time; });
    }

    Requirement operator()(const Records::Requirement_TimeSinceLastCompletion& record) const {
        return Wait(record.Hours, record.Minutes,
                    [world = _world, id = _quest.QuestId()] { return world->Journal().LastCompletionTime(id); });
    }

private:
    using Children = std::shared_ptr<const std::vector<Requirement>>;

    Children BuildAll(const Records::RequirementList& list) const {
        auto children = std::make_shared<std::vector<Requirement>>();
        for (const auto& record : list.Requirements) children->push_back(record.Form.Visit(*this));
        return children;
    }

    // The rule is given the children and the question to ask each of them.
    template <class Rule> static Requirement Combine(const Children& children, Rule rule) {
        const auto marked =
            std::ranges::find_if(*children, [](const auto& child) { return child.BeaconPosition >= 0; });
        return {.IsMet = [=] { return rule(*children, [](const Requirement& child) { return child.IsMet(); }); },
                .IsMetAt =
                    [=](int star) {
                        return rule(*children, [star](const Requirement& child) { return child.CanStart(star); });
                    },
                .BeaconPosition = marked == children->end() ? NoStar : marked->BeaconPosition,
                .IsAnyStarOfLevel = marked != children->end() && marked->IsAnyStarOfLevel};
    }

    Requirement GoToStar(int star, bool allowUnsafe) const {
        return {
            .IsMet =
                [=, world = _world] { return world->CurrentStar() == star && (allowUnsafe || world->IsSecured(star)); },
            .Describe =
                [star](const Localization& texts) {
                    return texts.GetString("$Condition_GoToStar", Galaxy::NameGenerator::GetStarName(star));
                },
            .BeaconPosition = star};
    }

    // A quest that has no star of its own, or has not started yet, looks at the player's.
    template <class Test> Requirement OfQuestRegion(Test test) const {
        return {.IsMet = [world = _world, star = _quest.StarId, test] {
            return test(world->RegionOf(star > 0 ? star : world->CurrentStar()));
        }};
    }

    template <class Test> Requirement OfLocalFaction(Test test) const {
        const auto isMetAt = [world = _world, test](int star) { return test(world->RegionOf(star).Faction()); };
        return {.IsMet = [world = _world, isMetAt] { return isMetAt(world->CurrentStar()); }, .IsMetAt = isMetAt};
    }

    static Requirement HaveLoot(std::function<Loot()> draw) {
        const auto loot = std::make_shared<Common::Lazy<Loot>>(std::move(draw));
        return {.IsMet = [loot] { return loot->Value().CanBeRemoved(); },
                .Describe =
                    [loot](const Localization&) {
                        std::string lines;
                        for (const auto& item : loot->Value().Items)
                            lines += (lines.empty() ? "" : "\n") + Counted(item);
                        return lines;
                    },
                .Price = [loot] { return PriceOf(loot->Value()); }};
    }

    template <class StartTime> Requirement Wait(int hours, int minutes, StartTime startTime) const {
        const std::int64_t duration = (minutes + hours * 60) * Game::TicksPerMinute;
        const auto ticksLeft = [=, world = _world] { return duration - world->PlayTimeSince(startTime()); };
        return {
            .IsMet = [=] { return ticksLeft() <= 0; },
            .Describe = [=](const Localization& texts) { return TimeLeft(ticksLeft() / Game::TicksPerSecond, texts); }};
    }

    const QuestInfo& _quest;
    const QuestWorld* _world;
};

} // namespace

Requirement BuildRequirement(const GameDatabase::Requirement& record, const QuestInfo& quest, const QuestWorld& world) {
    return record.Form.Visit(Builder(quest, world));
}

} // namespace Quests
