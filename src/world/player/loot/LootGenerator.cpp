#include "world/player/loot/LootGenerator.h"

#include "database/Database.h"
#include "database/records/Quests.h"
#include "database/records/Ships.h"
#include "database/ShipBuildQuery.h"
#include "services/text/Localization.h"
#include "world/game/RandomGenerator.h"
#include "world/game/time/HolidayManager.h"
#include "world/player/items/ItemTypeFactory.h"
#include "world/player/PlayerResources.h"
#include "world/player/research/Research.h"
#include "world/player/skills/PlayerSkills.h"

using Common::Random;
using Constructor::ComponentInfo;
using GameDatabase::ShipBuildQuery;

namespace Player {

LootGenerator::LootGenerator(Engine::Context& context)
    : _database(context),
      _random(context),
      _holidays(context),
      _items(context),
      _research(context),
      _skills(context),
      _resources(context),
      _localization(context) {}

ItemType LootGenerator::CreateArtifact(CommodityType commodity) const {
    return _items.CreateArtifactItem(_database.Find<GameDatabase::QuestItem>(static_cast<int>(commodity)));
}

std::optional<ItemType> LootGenerator::TryCreateRandomComponent(const ComponentChoice& choice, Random& random) const {
    const auto component = ComponentInfo::TryCreateRandomComponent(_database, choice.Level, choice.Faction, random,
                                                                   choice.AllowRare, choice.MaxQuality);
    if (!component) return std::nullopt;
    return _items.CreateComponentItem(component);
}

std::optional<Product> LootGenerator::TryGetRandomComponent(int distance, int seed, bool allowRare) const {
    auto random = _random.CreateRandom(seed);
    const auto component = TryCreateRandomComponent({.Level = distance, .AllowRare = allowRare}, random);
    if (!component) return std::nullopt;
    return Product::Create(*component);
}

std::vector<ItemType> LootGenerator::RandomComponents(const ComponentChoice& choice, int count, Random& random) const {
    std::vector<ItemType> components;
    for (int i = 0; i < count; ++i)
        if (const auto component = TryCreateRandomComponent(choice, random)) components.push_back(*component);
    return components;
}

std::vector<ItemType> LootGenerator::GetRandomComponents(const ComponentChoice& choice, int count, int seed) const {
    auto random = _random.CreateRandom(seed);
    return RandomComponents(choice, count, random);
}

std::optional<ItemType> LootGenerator::RandomFactionShip(int distance, const Faction& faction, Random& random) const {
    const auto* build = ShipBuildQuery::PlayerShips(_database)
                            .Common()
                            .BelongToFaction(faction)
                            .FilterByStarDistance(distance, ShipBuildQuery::FilterMode::Size)
                            .Random(random);
    if (!build) return std::nullopt;
    return _items.CreateMarketShipItem(build);
}

std::optional<ItemType> LootGenerator::GetRandomFactionShip(int distance, const Faction& faction, int seed) const {
    auto random = _random.CreateRandom(seed);
    return RandomFactionShip(distance, faction, random);
}

ItemType LootGenerator::GetRandomDamagedShip(int distance, int seed) const {
    auto random = _random.CreateRandom(seed);
    const auto ships = ShipBuildQuery::PlayerShips(_database);
    const bool allowRare = random.Next(distance) > 20;
    const auto* build = (allowRare ? ships.CommonAndRare() : ships.Common())
                            .FilterByStarDistance(distance / 2, ShipBuildQuery::FilterMode::SizeAndFaction)
                            .Random(random);
    return _items.CreateDamagedShipItem(build, random.Next());
}

ItemType LootGenerator::CreateGiftComponent(const GameDatabase::Component* component, Random& random) const {
    using enum GameDatabase::ModificationQuality;
    if (!component) return {};
    return _items.CreateComponentItem(ComponentInfo::CreateRandomModification(*component, random, P2, P3));
}

std::vector<const GameDatabase::Satellite*> LootGenerator::SatellitesBelowTitan() const {
    std::vector<const GameDatabase::Satellite*> satellites;
    for (const auto* satellite : _database.All<GameDatabase::Satellite>())
        if (satellite->SizeClass != GameDatabase::SizeClass::Titan) satellites.push_back(satellite);
    return satellites;
}

} // namespace Player
