#include "world/player/loot/LootGenerator.h"

#include "constructor/Distance.h"
#include "database/Database.h"
#include "database/records/Settings.h"
#include "world/player/loot/LootDraw.h"
#include "world/player/skills/PlayerSkills.h"

#include <algorithm>

using Common::Currency;

namespace Player {
namespace {

using enum CommodityType;

// A find on a planet. Its seed does not have the game's seed added.
class Find : public LootDraw {
public:
    Find(const LootGenerator& generator, const PlayerSkills& skills, int seed)
        : LootDraw(generator, Common::Random(seed)),
          Quality(std::min(ToPercentage(skills.PlanetaryScanner()), MaxQuality)) {}

    const int Quality; // of the scanner, in percent: 100 without the skill

    // From 1 to `most` with a plain scanner, and mostly low.
    int Some(int most) { return Skewed(Quality * most / 100) + 1; }
    bool IsLucky() { return Chance(Quality / 5); }

    // The bound is drawn anew before each component.
    void GiveSomeComponents(const GameDatabase::Faction& faction, int level, int bound) {
        for (int i = 0; i < Random.Next(bound); ++i)
            GiveComponents({.Level = level, .Faction = &faction, .AllowRare = true});
    }

    void GiveSomeStars(int level) { Give(Currency::Stars, Random.Next(level + Quality + 2) / 100 + 1); }

private:
    static constexpr int MaxQuality = 40'000; // This keeps the products of a mod's formula within 32 bits.
};

} // namespace

Products LootGenerator::GetContainerLoot(const Faction& faction, int level, int seed) const {
    Find find(*this, _skills, seed);
    const int credits = Constructor::Distance::Credits(level);
    find.Give(Currency::Credits, find.Skewed(credits * find.Quality / 200) + credits / 2);
    if (find.Chance(30)) find.Give(Alloys, find.Some(20));
    if (find.Chance(30)) find.Give(Polymers, find.Some(20));
    if (find.Chance(10)) find.Give(Artifacts, find.Some(10));
    find.GiveSomeComponents(faction, level, find.Quality / 50);
    return find.Loot;
}

Products LootGenerator::GetShipWreckLoot(const Faction& faction, int level, int seed) const {
    Find find(*this, _skills, seed);
    find.Give(Scraps, find.Some(50));
    if (find.Chance(30)) find.Give(Alloys, find.Some(20));
    if (find.Chance(30)) find.Give(Polymers, find.Some(20));
    if (find.Chance(20)) find.GiveFuel(find.Some(10));
    if (find.IsLucky()) find.GiveResearch(&faction);
    find.GiveSomeComponents(faction, level, find.Quality / 50);
    return find.Loot;
}

Products LootGenerator::GetOutpostLoot(const Faction& faction, int level, int seed) const {
    Find find(*this, _skills, seed);
    find.Give(Scraps, find.Some(20));
    if (find.IsLucky()) find.GiveBlueprint(faction);
    find.GiveSomeComponents(faction, level, find.Quality / 40);
    if (find.IsLucky()) find.GiveResearch(&faction);
    find.GiveSomeStars(level);
    return find.Loot;
}

Products LootGenerator::GetHiveLoot(int level, int seed) const {
    const auto& faction = *_database.Settings<GameDatabase::ExplorationSettings>().InfectedPlanetFaction;
    Find find(*this, _skills, seed);
    find.Give(Artifacts, find.Some(5));
    for (int i = 0; i < 3; ++i)
        if (find.Chance(find.Quality / 10 + 20))
            find.GiveComponents({.Level = level, .Faction = &faction, .AllowRare = true});
    if (find.IsLucky())
        if (const auto ship = RandomFactionShip(level, faction, find.Random)) find.Give(*ship);
    if (find.IsLucky()) find.GiveBlueprint(faction);
    find.GiveSomeStars(level);
    return find.Loot;
}

Products LootGenerator::GetMeteoriteLoot(int seed) const {
    Find find(*this, _skills, seed);
    find.Give(Minerals, find.Some(20));
    if (find.Chance(5)) find.Give(Gems, find.Some(5));
    if (find.Chance(5)) find.Give(PreciousMetals, find.Some(5));
    return find.Loot;
}

Products LootGenerator::GetPlanetResources(Galaxy::PlanetType planet, int seed) const {
    if (planet != Galaxy::PlanetType::Gas) return GetMeteoriteLoot(seed);
    Find find(*this, _skills, seed);
    find.Give(ToxicWaste, find.Some(100));
    if (find.Chance(30)) find.GiveFuel(find.Some(5));
    return find.Loot;
}

} // namespace Player
