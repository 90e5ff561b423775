#pragma once

#include "database/Enums.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace Robot {

// One battle, and where the player stood after it.
struct Battle {
    int Level = 0; // of the star
    bool IsWon = false;
    bool IsStalemate = false; // The robot gave up, because no ship fell any more.
    int ShipsLost = 0;
    int Seconds = 0;
    std::string Fleet;   // a letter for the class of each ship, and its level
    std::string Enemies; // the same
    GameDatabase::SizeClass LargestFlown = GameDatabase::SizeClass::Frigate;
    std::int64_t Credits = 0;
    int CommanderLevel = 0;
    int Story = 0; // the id of the story's present quest
};

// What a campaign has come to, and whether that is what a player may expect of it.
struct Report {
    static constexpr int LevelsInBand = 10;
    static constexpr int LastLevel = 150;

    struct Demand {
        bool IsMet;
        std::string Text;
    };

    std::vector<Battle> Battles;
    std::optional<std::string> Stranded; // why
    bool HasReachedEnding = false;
    int Flights = 0;
    int FlightsWithoutFuel = 0;
    int ShipsBought = 0;
    int PartsFitted = 0;
    int ItemsSold = 0;
    int Technologies = 0;
    int Skills = 0;
    float Hours = 0;

    Demand GoodStart() const;     // at least 8 of the first 10 battles are won
    Demand EarlyCruiser() const;  // before the 40th battle
    Demand FairLevels() const;    // no band loses more than half, or wins all without losing a ship
    Demand ShortChapters() const; // none takes more than 8 tries, on the way to it or in its own battles
    std::vector<Demand> Demands() const;

    // From each 30 levels to the next a little more is lost. One campaign has too few battles to tell.
    Demand RisingLosses() const;

    std::string Curve() const; // a table with a row for each band of levels
    std::string Diary() const; // a line for each battle
    std::string Totals() const;
};

} // namespace Robot
