// Lets the robot play whole campaigns, and beginners their first ten battles, and says whether they fare as a player
// may expect.
//
//     ./bench campaign             five campaigns and all beginners
//     ./bench campaign 3           only the campaign of this seed, with a line for each battle
//     ./bench campaign still 3     the same campaign, flown by somebody who never thrusts
//     ./bench campaign beginner    only the beginners; with a seed, only that one, with a line for each battle

#include "common/ConsoleLog.h"
#include "common/math/NewSeed.h"
#include "main/Program.h"
#include "main/robot/Captain.h"
#include "main/robot/FirstHour.h"
#include "support/TemporaryFolder.h"
#include "world/game/time/TimeSource.h"

#include <cstdio>
#include <cstdlib>
#include <string>
#include <unistd.h>

namespace {

constexpr int Campaigns = 5;
constexpr int Beginners = 40;
constexpr int MostBattles = 600;

using Robot::Beginner;
using Robot::FirstHour;
using Robot::Report;

struct DeviceCalendar : Game::TimeSource {
    void Request(Receiver receiver) override { receiver({.Time = Game::DateTime::Now()}); }
};

void Print(std::FILE* out, const std::string& text) {
    std::fputs(text.c_str(), out);
    std::fflush(out);
}

bool Judge(const std::vector<Report::Demand>& demands, std::FILE* out) {
    bool holds = true;
    for (const auto& demand : demands) {
        Print(out, (demand.IsMet ? "met:     " : "NOT MET: ") + demand.Text + "\n");
        holds &= demand.IsMet;
    }
    return holds;
}

Report Play(int seed, int mostBattles, std::optional<Beginner::Device> beginner = std::nullopt, bool isStill = false) {
    const TemporaryFolder device;
    setenv("XDG_DATA_HOME", device.Path.c_str(), 1);
    Common::RepeatNewSeeds(seed);
    Robot::Clock clock;
    DeviceCalendar calendar;
    Main::Program program({}, {}, &calendar);
    Robot::Captain captain(program.Context(), clock, seed);
    if (beginner) captain.PutBeginner(*beginner);
    if (isStill) captain.StopThrusting();
    return captain.Play(mostBattles);
}

void PrintCampaign(int seed, const Report& report, std::FILE* out) {
    Print(out, "Seed " + std::to_string(seed) + ": " + report.Totals() + report.Curve());
}

bool PlayCampaign(int seed, std::FILE* out) {
    const auto report = Play(seed, MostBattles);
    Print(out, report.Diary());
    PrintCampaign(seed, report, out);
    return Judge(report.Demands(), out);
}

bool PlayCampaigns(std::FILE* out) {
    bool holds = true;
    Report all;
    for (int seed = 1; seed <= Campaigns; ++seed) {
        const auto report = Play(seed, MostBattles);
        PrintCampaign(seed, report, out);
        holds &= Judge(report.Demands(), out);
        all.Battles.insert(all.Battles.end(), report.Battles.begin(), report.Battles.end());
    }
    Print(out, "All campaigns:\n");
    return Judge({all.RisingLosses()}, out) && holds;
}

void PlayStill(int seed, std::FILE* out) {
    const auto report = Play(seed, MostBattles, std::nullopt, true);
    PrintCampaign(seed, report, out);
    Print(out, report.RisingLosses().Text + "\n");
}

Report PlayBeginner(int seed) {
    return Play(seed, FirstHour::Battles, seed % 2 ? Beginner::Device::Keys : Beginner::Device::Mouse);
}

bool PlayBeginners(std::FILE* out) {
    FirstHour hour;
    for (int seed = 1; seed <= Beginners; ++seed) hour.Add(PlayBeginner(seed));
    Print(out, "Beginners, half of them with the mouse:\n" + hour.Table());
    return Judge(hour.Demands(), out);
}

} // namespace

int main(int count, char** arguments) {
    // The game's own log would bury the report, so only its errors are shown.
    std::FILE* out = fdopen(dup(STDOUT_FILENO), "w");
    if (!out || !std::freopen("/dev/null", "w", stdout) || !std::freopen("/dev/null", "w", stderr)) return EXIT_FAILURE;
    int errors = 0;
    const auto listening = Common::LineLogged().Subscribe([&](Common::LogKind kind, std::string_view line) {
        if (kind < Common::LogKind::Error) return;
        ++errors;
        Print(out, "error: " + std::string(line) + "\n");
    });

    const std::string choice = count > 1 ? arguments[1] : "";
    bool holds = true;
    if (choice.empty()) holds &= PlayCampaigns(out);
    if (choice == "still")
        PlayStill(count > 2 ? std::atoi(arguments[2]) : 1, out);
    else if (choice == "beginner" && count > 2)
        Print(out, PlayBeginner(std::atoi(arguments[2])).Diary());
    else if (choice.empty() || choice == "beginner")
        holds &= PlayBeginners(out);
    else
        holds = PlayCampaign(std::atoi(choice.c_str()), out);
    Print(out, std::to_string(errors) + " errors were logged\n");
    return holds && errors == 0 ? EXIT_SUCCESS : EXIT_FAILURE;
}
