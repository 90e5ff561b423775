#pragma once

#include "combat/ai/Duel.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <string>
#include <vector>

// Each ship that enters meets its twin at level 100, another hull of its class at level 60, and at level 100 its twin
// at level 0. Starbases can't meet, so each is attacked by a titan, and a planet's hive by a frigate, as in the game.
class Tournament {
public:
    using Build = GameDatabase::ShipBuild;
    using Builds = std::vector<const Build*>;

    explicit Tournament(Pilots pilots) : _pilots(pilots) {}

    // Drones fight beside their carriers.
    static Builds Entrants() {
        Builds builds;
        for (const auto* build : Content().All<Build>())
            if (build->Ship->ShipType != GameDatabase::ShipType::Drone) builds.push_back(build);
        return builds;
    }

    void Enter(const Build& build) {
        const auto size = build.Ship->SizeClass;
        if (IsStarbase(build)) {
            const bool isOnPlanet = &build == Content().Settings<GameDatabase::ExplorationSettings>().HiveShipBuild;
            const auto attacker = isOnPlanet ? GameDatabase::SizeClass::Frigate : GameDatabase::SizeClass::Titan;
            Hold({&NextHull(build, attacker), 100}, {&build, 100});
            return;
        }
        _seconds[size].push_back(Hold({&build, 100}, {&build, 100}).Seconds);
        _seconds[size].push_back(Hold({&build, 60}, {&NextHull(build, size), 60}).Seconds);
        ++UnevenFights;
        WonByTheBetter += Hold({&build, 100}, {&build, 0}).FirstHasWon;
    }

    // How long a fight of equals lasts from its first shot.
    std::map<GameDatabase::SizeClass, float> MedianSeconds() {
        std::map<GameDatabase::SizeClass, float> medians;
        for (auto& [size, seconds] : _seconds) {
            std::ranges::sort(seconds);
            medians[size] = seconds[seconds.size() / 2];
        }
        return medians;
    }

    std::function<void(Duel&, const std::string& name)> EachSecond;

    int Fights = 0;
    int Decided = 0;
    int IdleShips = 0;      // They never fired, though they had the chance.
    int OutrangedShips = 0; // They never fired, because their enemy stayed hidden or out of reach.
    int UnevenFights = 0;
    int WonByTheBetter = 0;
    std::vector<std::string> Remarks; // on what was dull

private:
    static constexpr float SecondsToTakeAim = 3;

    struct Outcome {
        bool FirstHasWon;
        float Seconds;
    };

    // The next build in the list that has another hull, and one of this size.
    static const Build& NextHull(const Build& build, GameDatabase::SizeClass size) {
        auto builds = Entrants();
        std::rotate(builds.begin(), std::ranges::find(builds, &build), builds.end());
        return **std::ranges::find_if(builds, [&](const Build* other) {
            return other->Ship != build.Ship && other->Ship->SizeClass == size && !IsStarbase(*other);
        });
    }

    static std::string Name(Duel::Entrant entrant) {
        return std::to_string(entrant.Build->Id.Value) + " at level " + std::to_string(entrant.Level);
    }

    Outcome Hold(Duel::Entrant first, Duel::Entrant second) {
        const auto name =
            (_pilots == Pilots::Trees ? "trees, " : "classic, ") + Name(first) + " against " + Name(second);
        Duel duel(_pilots, first, second, /* seed */ 1000 * second.Level + first.Build->Id.Value);
        for (long step = 1; !duel.IsOver(); ++step) {
            duel.Step();
            if (EachSecond && step % std::lround(1 / Combat::Scene::StepLength) == 0) EachSecond(duel, name);
        }

        ++Fights;
        Decided += duel.IsDecided();
        if (!duel.IsDecided()) Remarks.push_back(name + ": undecided");
        for (const auto& fighter : duel.Fighters) {
            if (!fighter.IsArmed || fighter.HasFired) continue;
            const bool hadChance = fighter.SecondsInReach > SecondsToTakeAim;
            ++(hadChance ? IdleShips : OutrangedShips);
            Remarks.push_back(name + (hadChance ? ": a ship never fired" : ": a ship never had its enemy in reach"));
        }
        return {duel.FirstHasWon(), duel.SecondsSinceFirstShot};
    }

    const Pilots _pilots;
    std::map<GameDatabase::SizeClass, std::vector<float>> _seconds;
};
