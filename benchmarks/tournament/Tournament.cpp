// Lets every build of the content fight its equals, under behaviour trees and under the classic strategies.
//
//     ./bench tournament        all builds; it lists the dull fights and how often each faction and each build wins,
//                               and fails when a figure is missed
//     ./bench tournament 75     only this build; with MERIDIAN_PICTURES set, each second of its fights is saved there

#include "combat/ai/Tournament.h"
#include "common/ConsoleLog.h"
#include "League.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <string>
#include <vector>

namespace {

void Watch(Duel& duel, const std::string& name) {
    constexpr float LeastHalfHeight = 12;
    const auto first = duel.Fighters[0].Ship->Body().Position();
    const auto second = duel.Fighters[1].Ship->Body().Position();
    duel.Field.Scene().Camera = {(first + second) / 2, std::max(LeastHalfHeight, Distance(first, second) * 0.7f)};
    char time[16];
    std::snprintf(time, sizeof time, " %03.0f", duel.Seconds());
    duel.Field.Look(name + time);
}

bool Hold(Pilots pilots, const Tournament::Builds& builds, bool isWatched) {
    Tournament tournament(pilots);
    if (isWatched) tournament.EachSecond = Watch;
    for (const auto* build : builds) tournament.Enter(*build);

    for (const auto& remark : tournament.Remarks) std::printf("  %s\n", remark.c_str());
    std::printf("%s: %d of %d fights were decided, and level 100 beat level 0 in %d of %d\n",
                pilots == Pilots::Trees ? "Trees" : "Classic", tournament.Decided, tournament.Fights,
                tournament.WonByTheBetter, tournament.UnevenFights);
    std::printf("  %d ships never fired at an enemy in reach, and %d never had one in reach\n", tournament.IdleShips,
                tournament.OutrangedShips);
    std::printf("  median seconds from the first shot, frigates to titans:");
    for (const auto& [size, seconds] : tournament.MedianSeconds()) std::printf(" %.0f", seconds);
    std::printf("\n");
    return 10 * tournament.Decided >= 9 * tournament.Fights && tournament.IdleShips + tournament.OutrangedShips == 0 &&
           2 * tournament.WonByTheBetter > tournament.UnevenFights;
}

std::string Describe(const League::Faction& faction) {
    return faction.Name.substr(faction.Name.find('_') + 1);
}

std::string Describe(const League::Build& build) {
    const auto& hull = build.Ship->Name;
    return build.Id.ToString() + " " + hull.substr(hull.find('_') + 1);
}

// Prints a table from the strongest to the weakest, and says whether all of them are within the range.
template <class Entrant>
bool Judge(const char* title, const std::map<const Entrant*, League::Score>& scores, float least, float most) {
    std::vector<std::pair<const Entrant*, League::Score>> table(scores.begin(), scores.end());
    std::ranges::sort(table, {}, [](const auto& row) { return std::pair(-row.second.Percent(), row.first->Id.Value); });
    std::printf("%s, of which each should win %.0f to %.0f %% against its equals:\n", title, least, most);
    int outside = 0;
    for (const auto& [entrant, score] : table) {
        const bool isWeak = score.Percent()<least, isStrong = score.Percent()> most;
        outside += isWeak || isStrong;
        std::printf("  %3.0f %%  %s%s\n", score.Percent(), Describe(*entrant).c_str(),
                    isWeak     ? " (TOO WEAK)"
                    : isStrong ? " (TOO STRONG)"
                               : "");
    }
    std::printf("  %d of %zu lie outside\n", outside, table.size());
    return outside == 0;
}

bool PlayLeague() {
    League league;
    league.Play();
    const bool areFactionsEqual = Judge("Factions", league.Factions, 35, 65);
    return Judge("Builds", league.Builds, 20, 80) && areFactionsEqual;
}

} // namespace

int main(int count, char** arguments) {
    int errors = 0;
    const auto listening = Common::LineLogged().Subscribe(
        [&](Common::LogKind kind, std::string_view) { errors += kind >= Common::LogKind::Error; });

    auto builds = Tournament::Entrants();
    if (count > 1) std::erase_if(builds, [&](const auto* build) { return build->Id.Value != std::atoi(arguments[1]); });

    bool holds = true;
    for (const auto pilots : {Pilots::Trees, Pilots::Classic})
        holds &= Hold(pilots, builds, count > 1 && Stage::Folder());
    if (count == 1) holds &= PlayLeague();
    std::printf("%d errors were logged\n", errors);
    return holds && errors == 0 ? EXIT_SUCCESS : EXIT_FAILURE;
}
