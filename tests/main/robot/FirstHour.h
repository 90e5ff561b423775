#pragma once

#include "main/robot/Report.h"

#include <array>

namespace Robot {

// How beginners fare in their first ten battles, and whether that makes them want an eleventh.
class FirstHour {
public:
    static constexpr int Battles = 10;

    void Add(const Report& report);

    std::string Table() const; // a row for each battle
    std::vector<Report::Demand> Demands() const;

private:
    // The same battle of all who got that far.
    struct Row {
        std::vector<int> Seconds;
        int Wins = 0;
        int ShipsLost = 0;

        int Count() const { return static_cast<int>(Seconds.size()); }
        int Won() const { return Seconds.empty() ? 0 : 100 * Wins / Count(); } // in percent
        int Median() const;
    };

    std::array<Row, Battles> _rows;
};

} // namespace Robot
