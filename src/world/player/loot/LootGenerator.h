#pragma once

#include "engine/Context.h"
#include "world/galaxy/PlanetType.h"
#include "world/player/items/Product.h"

#include <optional>
#include <span>

namespace Galaxy {
class Region;
}
namespace Game {
class HolidayManager;
class RandomGenerator;
} // namespace Game

namespace Player {

class Research;

// The numbers are the ids of their quest items.
enum class CommodityType {
    ToxicWaste = 5,
    Scraps = 6,
    Polymers = 7,
    Minerals = 11,
    Gems = 12,
    Alloys = 13,
    PreciousMetals = 14,
    Artifacts = 16,
};

// What a random component may be.
struct ComponentChoice {
    int Level = 0;
    const GameDatabase::Faction* Faction = nullptr; // its own and neutral components; none: any
    bool AllowRare = false;
    Constructor::ComponentQuality MaxQuality = Constructor::ComponentQuality::P3;
};

// The tables of all random rewards. The same arguments always give the same loot in the same game, so the order of a
// table's draws must never change. A table gives nothing to the player: its caller does, with `Give`.
class LootGenerator : public Engine::Service {
public:
    using Faction = GameDatabase::Faction;

    explicit LootGenerator(Engine::Context& context);

    const ItemTypeFactory& Factory() const { return _items; }

    // Battles and gifts: RewardTables.cpp
    Products GetCommonReward(std::span<const SharedShip> destroyed, int distance, const Faction& faction,
                             int seed) const;
    Products GetHolidayLoot(Common::Random& random) const;
    Products GetStarBaseSpecialReward(const Galaxy::Region& region) const;
    Products GetRuinsRewards(int level, int seed) const;
    Products GetXmasRewards(int level, int seed) const;
    Products GetXmasBoxLoot(int seed) const;
    ItemType CreateXmasBoxItem(int seed) const; // A seed below 1 is taken from what the player owns.
    Products GetSpaceWormLoot(int level, int seed) const;
    Products GetDailyReward(int day, int level, int seed) const;
    Products GetAdReward() const;
    Products GetSocialShareReward() const;

    // What is found on planets grows with the scanner skill: ExplorationTables.cpp
    Products GetContainerLoot(const Faction& faction, int level, int seed) const;
    Products GetShipWreckLoot(const Faction& faction, int level, int seed) const;
    Products GetOutpostLoot(const Faction& faction, int level, int seed) const;
    Products GetHiveLoot(int level, int seed) const;
    Products GetMeteoriteLoot(int seed) const;
    Products GetPlanetResources(Galaxy::PlanetType planet, int seed) const;
    Products GetPlanetRareResources(Galaxy::PlanetType planet, int seed) const {
        return GetPlanetResources(planet, seed);
    }

    // Single things. A seed has the game's seed added, and what is not found is left out.
    ItemType CreateArtifact(CommodityType commodity) const;
    std::optional<ItemType> TryCreateRandomComponent(const ComponentChoice& choice, Common::Random& random) const;
    std::optional<Product> TryGetRandomComponent(int distance, int seed, bool allowRare) const;
    std::vector<ItemType> RandomComponents(const ComponentChoice& choice, int count, Common::Random& random) const;
    std::vector<ItemType> GetRandomComponents(const ComponentChoice& choice, int count, int seed) const;
    std::optional<ItemType> RandomFactionShip(int distance, const Faction& faction, Common::Random& random) const;
    std::optional<ItemType> GetRandomFactionShip(int distance, const Faction& faction, int seed) const;
    ItemType GetRandomDamagedShip(int distance, int seed) const;
    ItemType CreateGiftComponent(const GameDatabase::Component* component, Common::Random& random) const; // very good
    std::vector<const GameDatabase::Satellite*> SatellitesBelowTitan() const;

private:
    friend class LootDraw;

    const GameDatabase::Database& _database;
    const Game::RandomGenerator& _random;
    const Game::HolidayManager& _holidays;
    const ItemTypeFactory& _items;
    const Research& _research;
    const PlayerSkills& _skills;
    const PlayerResources& _resources;
    const Services::Localization& _localization;
};

} // namespace Player
