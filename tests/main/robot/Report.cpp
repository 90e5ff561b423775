#include "main/robot/Report.h"

#include <algorithm>
#include <array>
#include <map>
#include <sstream>
#include <utility>

namespace Robot {
namespace {

constexpr int FirstBattles = 10;
constexpr int FirstWins = 8;
constexpr int CruiserBattle = 40;
constexpr int MostTries = 8;
constexpr int LevelsInStretch = 30;
constexpr int LargestFall = 4; // in percent, from one stretch to the next; so much is chance in 650 battles
constexpr int LargestRise = 10;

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

Report::Demand Report::ShortChapters() const {
    std::map<int, int> defeats; // A chapter and the way to it are two quests with neighbouring ids.
    for (const auto& battle : Battles) defeats[battle.Story / 2] += !battle.IsWon;
    int longest = 0, chapter = 0;
    for (const auto& [quests, count] : defeats)
        if (count + 1 > longest) longest = count + 1, chapter = 2 * quests + 1;
    return {longest <= MostTries, "its longest chapter, that of quest " + std::to_string(chapter) + ", takes " +
                                      std::to_string(longest) + " tries"};
}

Report::Demand Report::RisingLosses() const {
    std::array<int, LastLevel / LevelsInStretch> battles{}, defeats{};
    for (const auto& battle : Battles) {
        const int stretch = (std::clamp(battle.Level, 1, LastLevel) - 1) / LevelsInStretch;
        ++battles[stretch];
        defeats[stretch] += !battle.IsWon;
    }
    Demand demand{true, "from each 30 levels to the next it loses"};
    for (std::size_t i = 0, last = 0; i < battles.size(); ++i) {
        const int lost = 100 * defeats[i] / std::max(battles[i], 1);
        const int rise = lost - static_cast<int>(std::exchange(last, lost));
        demand.IsMet &= i == 0 || (rise >= -LargestFall && rise <= LargestRise);
        demand.Text += " " + std::to_string(lost) + "%";
    }
    return demand;
}

std::vector<Report::Demand> Report::Demands() const {
    return {GoodStart(),
            EarlyCruiser(),
            FairLevels(),
            ShortChapters(),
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
