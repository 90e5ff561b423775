#pragma once

#include "combat/ai/Duel.h"
#include "database/records/Factions.h"
#include "database/ShipBuildQuery.h"

#include <map>

// Every build fights its equals: the other hulls of its size that a player can meet at the same distance.
// The Remnant takes no part, because it stands above the others, and neither does the raider of the first lesson.
class League {
public:
    using Build = GameDatabase::ShipBuild;
    using Faction = GameDatabase::Faction;

    struct Score {
        int Fights = 0;
        float Wins = 0; // If both ships live or both are gone, that is half a win for each.

        float Percent() const { return 100 * Wins / static_cast<float>(Fights); }
    };

    void Play() {
        const auto entrants = Entrants();
        for (std::size_t i = 0; i < entrants.size(); ++i)
            for (std::size_t j = i + 1; j < entrants.size(); ++j)
                if (AreEqual(*entrants[i], *entrants[j])) Meet(*entrants[i], *entrants[j]);
    }

    std::map<const Build*, Score> Builds;
    std::map<const Faction*, Score> Factions;

private:
    static constexpr int FightsOfPair = 2;
    static constexpr int TutorialRaider = 216;

    static GameDatabase::ShipBuildQuery::Builds Entrants() {
        using namespace GameDatabase;
        const auto takesPart = [](const Build& build) {
            const bool isGoneBeforeItsSizeArrives =
                build.DifficultyClass == DifficultyClass::Default && build.Ship->SizeClass >= SizeClass::Battleship;
            return !build.Faction()->NoWanderingShips && !isGoneBeforeItsSizeArrives &&
                   build.Id.Value != TutorialRaider;
        };
        return ShipBuildQuery::EnemyShips(::Content()).Where(takesPart).All();
    }

    // Builds of class 0 disappear before those of class 2 arrive. From then on all are there. The flagships of class 1
    // are for players who have no titan yet, and no match for the others.
    static bool AreEqual(const Build& first, const Build& second) {
        using enum GameDatabase::DifficultyClass;
        const auto easier = std::min(first.DifficultyClass, second.DifficultyClass);
        const auto harder = std::max(first.DifficultyClass, second.DifficultyClass);
        const bool isFlagship = first.Ship->ShipType == GameDatabase::ShipType::Flagship;
        return first.Ship != second.Ship && first.Ship->SizeClass == second.Ship->SizeClass &&
               (easier > (isFlagship ? Class1 : Default) || harder <= Class1);
    }

    void Meet(const Build& first, const Build& second) {
        for (int fight = 0; fight < FightsOfPair; ++fight) {
            Duel duel(Pilots::Trees, {&first}, {&second}, /* seed */ 1000 * fight + first.Id.Value + second.Id.Value);
            while (!duel.IsOver()) duel.Step();
            const bool isDraw = duel.Fighters[0].Ship->IsActive() == duel.Fighters[1].Ship->IsActive();
            const float wins = isDraw ? 0.5f : duel.FirstHasWon();
            Count(first, wins);
            Count(second, 1 - wins);
        }
    }

    void Count(const Build& build, float wins) {
        for (auto* score : {&Builds[&build], &Factions[build.Faction()]}) {
            ++score->Fights;
            score->Wins += wins;
        }
    }
};
