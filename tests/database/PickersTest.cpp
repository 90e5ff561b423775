#include "database/Database.h"
#include "database/RecordLists.h"
#include "database/records/All.h"
#include "database/ShipBuildQuery.h"
#include "support/ProjectFolder.h"

#include <gtest/gtest.h>

#include <set>

using namespace GameDatabase;

namespace {

constexpr int FarReaches = 75; // From this distance on, every named difficulty class roams.

// Stars, fleets, markets and planets pick from our own content by seed. Wherever the player flies, there must be
// something to pick.
class Pickers : public testing::Test {
protected:
    Pickers() : _database(std::make_unique<BuiltInSource>(ProjectFolder() + "/assets/Database"), "") {
        std::string error;
        EXPECT_TRUE(_database.TryLoad("", error)) << error;
    }

    template <class Count> static void ExpectEverywhere(const std::string& what, Count count) {
        std::string gaps;
        for (int distance = 0; distance <= 300; ++distance)
            if (count(distance) == 0) gaps += ' ' + std::to_string(distance);
        EXPECT_EQ(gaps, "") << "no " << what << " at these distances";
    }
    static void ExpectEverywhere(const std::string& what, const ShipBuildQuery& builds,
                                 ShipBuildQuery::FilterMode mode) {
        ExpectEverywhere(what, [&](int distance) { return builds.FilterByStarDistance(distance, mode).All().size(); });
    }

    // Neutral bases are those of pirates, who settle at any distance.
    static bool CanOwnABase(const Faction& faction, int distance) {
        return &faction == &Faction::Empty() || (!faction.NoTerritories && faction.HomeStarRange.Contains(distance));
    }

    Database _database;
};

TEST_F(Pickers, EveryStarHasItsPowers) {
    const FactionList factions(_database.All<Faction>());
    ExpectEverywhere("faction to own a region", [&](int distance) { return factions.WithStarbases(distance).size(); });
    EXPECT_FALSE(factions.WithStarbases(0).CanGiveTechPoints(0).empty());
}

TEST_F(Pickers, EnemiesRoamEverywhere) {
    using enum ShipBuildQuery::FilterMode;
    const auto enemies = ShipBuildQuery::EnemyShips(_database);
    const auto isFrigate = [](const ShipBuild& build) { return build.Ship->SizeClass == SizeClass::Frigate; };
    ExpectEverywhere("common fleet", enemies.Common(), All);
    ExpectEverywhere("frigate in a common fleet", enemies.Common().Where(isFrigate), All);
    ExpectEverywhere("arena enemy", enemies, SizeAndDifficulty);
    ExpectEverywhere("challenger", enemies.CommonAndRare().WithDifficulty({}, {}), SizeAndFaction);
    ExpectEverywhere("boss", enemies.Flagships().WithDifficulty(DifficultyClass::Class1, DifficultyClass::Class1),
                     Faction);
    ExpectEverywhere(
        "ship to lend for a challenge",
        ShipBuildQuery::PlayerShips(_database).Common().WithSizeClass(SizeClass::Frigate, SizeClass::Cruiser), Faction);
    ExpectEverywhere("guard of the ruins",
                     enemies.BelongToFaction(*_database.Settings<GalaxySettings>().AbandonedStarbaseFaction)
                         .WithMinDifficulty(DifficultyClass::Class1),
                     Size);
    EXPECT_FALSE(ShipBuildQuery::Drones(_database).All().empty());
    EXPECT_FALSE(ShipBuildQuery::Starbases(_database).All().empty());
    EXPECT_FALSE(enemies.Where([](const ShipBuild& build) { return build.Ship->Features.Regeneration; }).All().empty())
        << "for infected planets";
}

TEST_F(Pickers, ANewBuildBeginsToRoamEveryTenLevels) {
    const auto enemies = ShipBuildQuery::EnemyShips(_database).Common();
    std::set<const ShipBuild*> met;
    int lastNovelty = 0;
    for (int distance = 0; distance <= 150; ++distance) {
        for (const auto* build : enemies.FilterByStarDistance(distance, ShipBuildQuery::FilterMode::All).All())
            if (met.insert(build).second) lastNovelty = distance;
        EXPECT_LT(distance - lastNovelty, 10) << "nothing new since " << lastNovelty;
    }
}

TEST_F(Pickers, EveryFactionCanDefendItself) {
    for (const auto* faction : _database.FactionsWithEmpty()) {
        const auto enemies = ShipBuildQuery::EnemyShips(_database).BelongToFaction(*faction);
        ExpectEverywhere("escorts of " + faction->Name, [&](int distance) {
            const bool isThere = CanOwnABase(*faction, distance) ||
                                 (!faction->NoWanderingShips && faction->WanderingShipsRange.Contains(distance));
            const auto mode = ShipBuildQuery::FilterMode::SizeAndDifficulty;
            return !isThere || !enemies.CommonAndRare().FilterByStarDistance(distance, mode).All().empty();
        });
        ExpectEverywhere("flagship of " + faction->Name, [&](int distance) {
            const auto weakest = enemies.Flagships().WithDifficulty(DifficultyClass::Class1, DifficultyClass::Class1);
            return !CanOwnABase(*faction, distance) || !weakest.All().empty();
        });
        ExpectEverywhere("star base of " + faction->Name, [&](int distance) {
            const auto difficulty = distance < 40 ? DifficultyClass::Default : DifficultyClass::Class1;
            const auto bases = ShipBuildQuery::Starbases(_database).BelongToFaction(*faction);
            return !CanOwnABase(*faction, distance) || !bases.WithDifficulty(difficulty, difficulty).All().empty();
        });
        if (faction->NoWanderingShips) continue;
        const auto frigates = enemies.Common().WithSizeClass(SizeClass::Frigate, SizeClass::Frigate);
        ExpectEverywhere("frigate of " + faction->Name, [&](int distance) {
            return !faction->WanderingShipsRange.Contains(distance) ||
                   !frigates.FilterByStarDistance(distance, ShipBuildQuery::FilterMode::All).All().empty();
        });

        // The outer companies have no easy builds, because the arena would field those long before they roam.
        if (faction->NoTerritories && faction->WanderingShipsDistance > FarReaches) continue;
        for (const auto difficulty : {DifficultyClass::Default, DifficultyClass::Class1})
            EXPECT_FALSE(frigates.WithDifficulty(difficulty, difficulty).All().empty())
                << "no frigate of class " << static_cast<int>(difficulty) << " for " << faction->Name;
    }
}

// A new player's market and the first outposts are made of these.
TEST_F(Pickers, TheFirstComponentsServeEveryPurpose) {
    const auto first =
        ComponentList(_database.All<Component>()).Common().FilterByFaction(Faction::Empty()).LevelLessOrEqual(0);
    const struct {
        const char* Purpose;
        bool (*Serves)(const Component& component);
    } purposes[] = {
        {"reactor", [](const Component& part) { return part.Stats->EnergyRechargeRate > 0; }},
        {"fuel cell", [](const Component& part) { return part.Stats->EnergyPoints > 0; }},
        {"engine", [](const Component& part) { return part.Stats->EnginePower > 0; }},
        {"armour", [](const Component& part) { return part.Stats->ArmorPoints > 0; }},
        {"shield", [](const Component& part) { return part.Stats->ShieldPoints > 0; }},
        {"shield pump", [](const Component& part) { return part.Stats->ShieldRechargeRate > 0; }},
        {"resistance",
         [](const Component& part) {
             return std::max({part.Stats->KineticResistance, part.Stats->EnergyResistance,
                              part.Stats->ThermalResistance}) > 0;
         }},
        {"energy weapon",
         [](const Component& part) {
             return part.Ammunition && std::ranges::any_of(part.Ammunition->Effects, [](const ImpactEffect& effect) {
                        return effect.DamageType == DamageType::Energy;
                    });
         }},
        {"weapon of a turret", [](const Component& part) { return part.Ammunition && part.Layout.CellCount() > 2; }},
        {"drone bay",
         [](const Component& part) { return part.DroneBay && part.DroneBay->Stats.Capacity == 1 && part.Drone; }},
        {"help for drones",
         [](const Component& part) { return part.DisplayCategory == ComponentCategory::Drones && !part.DroneBay; }},
    };
    for (const auto& [purpose, serves] : purposes) EXPECT_FALSE(first.Where(serves).empty()) << "no " << purpose;
    for (const auto* component : first)
        EXPECT_TRUE(component->PossibleModifications.size() >= 1 && component->PossibleModifications.size() <= 3)
            << component->Name;
}

TEST_F(Pickers, SatellitesGoWithEnemiesButNotWithTheFirstOnes) {
    const auto hasBuildOf = [this](DifficultyClass difficulty) {
        return std::ranges::any_of(_database.All<SatelliteBuild>(), [=](const SatelliteBuild* build) {
            return build->DifficultyClass == difficulty && build->Satellite->SizeClass < SizeClass::Titan;
        });
    };
    EXPECT_FALSE(hasBuildOf(DifficultyClass::Default));
    EXPECT_TRUE(hasBuildOf(DifficultyClass::Class1));
}

TEST_F(Pickers, EveryResearchTreeBeginsAndEndsSomewhere) {
    std::set<const Technology*> reached;
    const auto technologies = _database.All<Technology>();
    for (std::size_t before = technologies.size(); reached.size() != before;) {
        before = reached.size();
        for (const auto* technology : technologies)
            if (std::ranges::all_of(technology->Dependencies, [&](auto* needed) { return reached.contains(needed); }))
                reached.insert(technology);
    }
    for (const auto* technology : technologies)
        EXPECT_TRUE(reached.contains(technology)) << "Technology " << technology->Id.Value << " depends on itself";

    const auto factionOf = Match{[](const Technology_Ship& form) { return form.Ship->Faction; },
                                 [](const auto& form) { return form.Faction; }};
    for (const auto* faction : FactionList(_database.All<Faction>()).WithTechTree())
        EXPECT_TRUE(std::ranges::any_of(technologies,
                                        [&](const Technology* technology) {
                                            return technology->Price == 0 &&
                                                   technology->Form.Visit(factionOf) == faction;
                                        }))
            << faction->Name << " has nothing to begin with";
}

} // namespace
