#include "main/robot/FirstHour.h"

#include <algorithm>
#include <sstream>

namespace Robot {
namespace {

constexpr int EarlyBattles = 3;
constexpr int LeastWonEarly = 80; // percent
constexpr int LeastWonLater = 70;
constexpr int ShortestMedian = 12; // seconds
constexpr int LongestMedian = 40;

} // namespace

void FirstHour::Add(const Report& report) {
    const auto count = std::min<std::size_t>(report.Battles.size(), Battles);
    for (std::size_t i = 0; i < count; ++i) {
        const auto& battle = report.Battles[i];
        _rows[i].Seconds.push_back(battle.Seconds);
        _rows[i].Wins += battle.IsWon;
        _rows[i].ShipsLost += battle.ShipsLost;
    }
}

int FirstHour::Row::Median() const {
    auto sorted = Seconds;
    std::ranges::sort(sorted);
    return sorted.empty() ? 0 : sorted[sorted.size() / 2];
}

std::string FirstHour::Table() const {
    std::ostringstream text;
    text << "| battle | beginners | won | median seconds | ships lost |\n|---|---|---|---|---|\n";
    for (int number = 1; const auto& row : _rows)
        text << "| " << number++ << " | " << row.Count() << " | " << row.Won() << "% | " << row.Median() << " | "
             << row.ShipsLost << " |\n";
    return text.str();
}

std::vector<Report::Demand> FirstHour::Demands() const {
    const auto later = _rows.begin() + EarlyBattles;
    const auto areWon = [](auto from, auto to, int least) {
        return std::all_of(from, to, [least](const Row& row) { return row.Won() >= least; });
    };
    const bool isPaced = std::ranges::all_of(
        _rows, [](const Row& row) { return row.Median() >= ShortestMedian && row.Median() <= LongestMedian; });
    return {{areWon(_rows.begin(), later, LeastWonEarly), "80% of the beginners win each of the first 3 battles"},
            {areWon(later, _rows.end(), LeastWonLater), "70% of them win each of the next 7"},
            {isPaced, "the median of each battle is between 12 and 40 seconds"}};
}

} // namespace Robot
