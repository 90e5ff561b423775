#include "world/quests/loot/LootItemFactory.h"

#include "common/math/Random.h"
#include "common/Trace.h"
#include "constructor/components/ComponentInfo.h"
#include "constructor/Distance.h"
#include "database/Database.h"
#include "database/RecordLists.h"
#include "database/records/All.h"
#include "world/player/items/ItemTypeFactory.h"
#include "world/player/research/Technologies.h"
#include "world/quests/FactionFilter.h"
#include "world/quests/QuestInfo.h"
#include "world/quests/WeightedChoice.h"

#include <cstdint>
#include <utility>

using namespace GameDatabase;
using Common::Currency;
using Constructor::ComponentInfo;

namespace Quests {
namespace {

constexpr float HighestLevel = 1e8f; // Sums of levels and their credits still fit 32 bits.
constexpr int MostComponents = 1000; // Each random component is drawn by itself.

} // namespace

// One walk through a record's contents, depth first. The order of its draws is part of every saved game.
class LootItemFactory::Drawing {
public:
    Drawing(const LootItemFactory& factory, const LootModel& loot, const QuestInfo& quest, std::int32_t seed)
        : _id(loot.Id),
          _database(factory._database),
          _items(factory._items),
          _technologies(factory._technologies),
          _quest(quest),
          _random(seed) {}

    Loot Result;

    void Expand(const LootContent& content) {
        content.Form.Visit([this](const auto& form) { Add(form); });
    }

private:
    void Give(Player::ItemType type, int quantity = 1) { Result.Items.push_back({std::move(type), quantity}); }
    int Amount(const LootAmount& amount) { return _random.Range(amount.MinAmount, amount.MaxAmount); }
    int LimitComponents(int wanted) {
        const int amount = std::min(wanted, _componentsLeft);
        _componentsLeft -= amount;
        if (amount < wanted)
            Common::Trace::LogError(_id.ToString() + " gives too many random components; the rest are left out");
        return amount;
    }
    int ScaledLevel(float ratio) const {
        return static_cast<int>(std::clamp(ratio * static_cast<float>(_quest.Level), 0.0f, HighestLevel));
    }

    void Add(const LootContent_None&) {}
    void Add(const LootContent_Fuel& loot) { Give(_items.CreateFuelItem(), Amount(loot)); }
    void Add(const LootContent_Money& loot) { Give(_items.CreateCurrencyItem(Currency::Credits), Amount(loot)); }
    void Add(const LootContent_Stars& loot) { Give(_items.CreateCurrencyItem(Currency::Stars), Amount(loot)); }
    void Add(const LootContent_StarMap&) { Give(_items.CreateStarMapItem(_quest.StarId)); }
    void Add(const LootContent_QuestItem& loot) { Give(_items.CreateArtifactItem(loot.QuestItem), Amount(loot)); }
    void Add(const LootContent_Ship& loot) { Give(_items.CreateQuestShipItem(loot.ShipBuild)); }
    void Add(const LootContent_EmptyShip& loot) { Give(_items.CreateQuestShipItem(loot.Ship)); }
    void Add(const LootContent_Satellite& loot) {
        Give(_items.CreateSatelliteItem(loot.Satellite, false), Amount(loot));
    }
    void Add(const LootContent_Component& loot) {
        Give(_items.CreateComponentItem(ComponentInfo(*loot.Component), false), Amount(loot));
    }
    void Add(const LootContent_Blueprint& loot) {
        Give(_items.CreateBlueprintItem(_technologies.Get(loot.Blueprint->Id)));
    }

    // It is 90 to 110 % of what a star of that level pays.
    void Add(const LootContent_SomeMoney& loot) {
        const int credits = Constructor::Distance::Credits(std::max(1, ScaledLevel(loot.ValueRatio)));
        Give(_items.CreateCurrencyItem(Currency::Credits), _random.Next(credits / 5 + 1) + 9 * credits / 10);
    }

    void Add(const LootContent_RandomComponents& loot) {
        const int level = ScaledLevel(loot.ValueRatio);
        const int amount = LimitComponents(Amount(loot));
        const FactionFilter filter(&loot.Factions, level, *_quest.Faction);
        const auto candidates =
            ComponentList(_database.All<Component>())
                .Available()
                .LevelLessOrEqual(level * 3 / 2)
                .Where([&](const Component& component) { return filter.IsSuitableForLoot(*component.Faction); });
        ComponentInfo::CreateRandom(
            {candidates.begin(), candidates.end()}, amount, level, _random, Constructor::ComponentQuality::P3,
            [this](const ComponentInfo& info) { Give(_items.CreateComponentItem(info, false)); });
    }

    void Add(const LootContent_ResearchPoints& loot) {
        const int amount = Amount(loot);
        const FactionFilter filter(&loot.Factions, _quest.Level, *_quest.Faction);
        auto factions = _database.FactionsWithEmpty();
        std::erase_if(factions, [&](const Faction* faction) { return !filter.IsSuitableForResearch(*faction); });
        if (const auto* faction = Common::RandomElement(factions, _random))
            Give(_items.CreateResearchItem(faction), amount);
    }

    void Add(const LootContent_AllItems& loot) {
        for (const auto& entry : loot.Items) Expand(entry.Loot);
    }

    void Add(const LootContent_ItemsWithChance& loot) {
        for (const auto& entry : loot.Items)
            if (_random.NextFloat() <= entry.Weight) Expand(entry.Loot);
    }

    void Add(const LootContent_RandomItems& loot) {
        int left = Amount(loot);
        float total = TotalWeight(loot.Items);
        if (total < SmallestWeight)
            Common::RandomUniqueElements(loot.Items, left, _random, [this](const auto& entry) { Expand(entry.Loot); });

        for (const auto& entry : loot.Items) {
            if (left < 1) return;
            if (!(_random.NextFloat() * total < entry.Weight * static_cast<float>(left))) continue;
            --left;
            total = total > entry.Weight ? total - entry.Weight : 0;
            Expand(entry.Loot);
        }
    }

    const ItemId<LootModel> _id;
    int _componentsLeft = MostComponents;
    const Database& _database;
    const Player::ItemTypeFactory& _items;
    const Player::Technologies& _technologies;
    const QuestInfo& _quest;
    Common::Random _random;
};

LootItemFactory::LootItemFactory(Engine::Context& context)
    : _database(context),
      _items(context),
      _technologies(context) {}

Loot LootItemFactory::CreateLoot(const LootModel& loot, const QuestInfo& quest) const {
    const auto seed = static_cast<std::uint32_t>(quest.Seed) + static_cast<std::uint32_t>(loot.Id.Value);
    Drawing drawing(*this, loot, quest, static_cast<std::int32_t>(seed));
    drawing.Expand(loot.Loot);
    return std::move(drawing.Result);
}

} // namespace Quests
