// Lets the robot play whole campaigns, and beginners their first ten battles, and says whether they fare as a player
// may expect.
//
//     ./bench campaign             five campaigns and all beginners
//     ./bench campaign 3           only the campaign of this seed, with a line for each battle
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

Report Play(int seed, int mostBattles, std::optional<Beginner::Device> beginner = std::nullopt) {
    const TemporaryFolder device;
    setenv("XDG_DATA_HOME", device.Path.c_str(), 1);
    Common::RepeatNewSeeds(seed);
    Robot::Clock clock;
    DeviceCalendar calendar;
    Main::Program program({}, {}, &calendar);
    Robot::Captain captain(program.Context(), clock, seed);
    if (beginner) captain.PutBeginner(*beginner);
    return captain.Play(mostBattles);
}

bool PlayCampaign(int seed, bool withDiary, std::FILE* out) {
    const auto report = Play(seed, MostBattles);
    if (withDiary) Print(out, report.Diary());
    Print(out, "Seed " + std::to_string(seed) + ": " + report.Totals() + report.Curve());
    return Judge(report.Demands(), out);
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
    if (choice.empty())
        for (int seed = 1; seed <= Campaigns; ++seed) holds &= PlayCampaign(seed, false, out);
    if (choice == "beginner" && count > 2)
        Print(out, PlayBeginner(std::atoi(arguments[2])).Diary());
    else if (choice.empty() || choice == "beginner")
        holds &= PlayBeginners(out);
    else
        holds = PlayCampaign(std::atoi(choice.c_str()), true, out);
    Print(out, std::to_string(errors) + " errors were logged\n");
    return holds && errors == 0 ? EXIT_SUCCESS : EXIT_FAILURE;
}
