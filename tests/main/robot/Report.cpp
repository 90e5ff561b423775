#include "main/robot/Report.h"

#include <algorithm>
#include <map>
#include <sstream>

namespace Robot {
namespace {

constexpr int FirstBattles = 10;
constexpr int FirstWins = 8;
constexpr int CruiserBattle = 40;

struct Band {
    int Battles = 0;
    int Wins = 0;
    int ShipsLost = 0;
    const Battle* Last = nullptr;

    bool IsTooHard() const { return 2 * Wins < Battles; }
    bool IsTooEasy() const { return Wins == Battles && ShipsLost == 0; }
};

// They are found by their lowest level: 1, 11 and so on. The last one takes in all that lies beyond.
std::map<int, Band> BandsOf(const std::vector<Battle>& battles) {
    std::map<int, Band> bands;
    for (const auto& battle : battles) {
        const int level = std::clamp(battle.Level, 1, Report::LastLevel + 1);
        auto& band = bands[level - (level - 1) % Report::LevelsInBand];
        ++band.Battles;
        band.Wins += battle.IsWon;
        band.ShipsLost += battle.ShipsLost;
        band.Last = &battle;
    }
    return bands;
}

std::string NameOfBand(int lowest) {
    if (lowest > Report::LastLevel) return "beyond";
    return std::to_string(lowest) + "-" + std::to_string(lowest + Report::LevelsInBand - 1);
}

} // namespace

Report::Demand Report::GoodStart() const {
    const auto end = Battles.begin() + std::min<std::ptrdiff_t>(FirstBattles, std::ssize(Battles));
    const auto wins = std::count_if(Battles.begin(), end, [](const Battle& battle) { return battle.IsWon; });
    return {wins >= FirstWins, "it wins " + std::to_string(wins) + " of its first 10 battles"};
}

Report::Demand Report::EarlyCruiser() const {
    const auto first = std::ranges::find_if(
        Battles, [](const Battle& battle) { return battle.LargestFlown >= GameDatabase::SizeClass::Cruiser; });
    if (first == Battles.end()) return {false, "it never flies a cruiser"};
    const auto number = first - Battles.begin() + 1;
    return {number < CruiserBattle, "it flies a cruiser in battle " + std::to_string(number)};
}

Report::Demand Report::FairLevels() const {
    std::string faults;
    for (const auto& [lowest, band] : BandsOf(Battles)) {
        if (lowest > LastLevel) continue;
        if (band.IsTooHard()) faults += " " + NameOfBand(lowest) + " too hard;";
        if (band.IsTooEasy()) faults += " " + NameOfBand(lowest) + " too easy;";
    }
    return {faults.empty(), faults.empty() ? "no levels are too hard or too easy" : "levels" + faults};
}

std::vector<Report::Demand> Report::Demands() const {
    return {GoodStart(),
            EarlyCruiser(),
            FairLevels(),
            {!Stranded, Stranded ? "it is stranded: " + *Stranded : "it is never stranded"},
            {HasReachedEnding, HasReachedEnding ? "it reaches the ending" : "it does not reach the ending"}};
}

std::string Report::Curve() const {
    std::ostringstream text;
    text << "| levels | battles | won | ships lost | commander | credits | fleet |\n|---|---|---|---|---|---|---|\n";
    for (const auto& [lowest, band] : BandsOf(Battles))
        text << "| " << NameOfBand(lowest) << " | " << band.Battles << " | " << 100 * band.Wins / band.Battles << "% | "
             << band.ShipsLost << " | " << band.Last->CommanderLevel << " | " << band.Last->Credits << " | "
             << band.Last->Fleet << " |\n";
    return text.str();
}

std::string Report::Diary() const {
    std::ostringstream text;
    int number = 0;
    for (const auto& battle : Battles) {
        const auto* outcome = battle.IsWon ? "won" : battle.IsStalemate ? "stalemate" : "lost";
        text << ++number << ". level " << battle.Level << ", quest " << battle.Story << ": " << outcome << " in "
             << battle.Seconds << " s, " << battle.ShipsLost << " down of " << battle.Fleet << " against "
             << battle.Enemies << "\n";
    }
    return text.str();
}

std::string Report::Totals() const {
    std::ostringstream text;
    text << Battles.size() << " battles in " << static_cast<int>(Hours) << " hours, " << Flights << " flights ("
         << FlightsWithoutFuel << " without fuel), " << ItemsSold << " items sold, " << ShipsBought << " ships bought, "
         << PartsFitted << " parts fitted, " << Technologies << " technologies, " << Skills << " skills\n";
    return text.str();
}

} // namespace Robot
