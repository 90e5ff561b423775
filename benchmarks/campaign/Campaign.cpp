// Lets the robot play whole campaigns, and says whether they are what a player may expect. Without an argument it plays
// five seeds. With a seed it plays that one, and lists every battle.

#include "common/ConsoleLog.h"
#include "common/math/NewSeed.h"
#include "main/Program.h"
#include "main/robot/Captain.h"
#include "support/TemporaryFolder.h"
#include "world/game/time/TimeSource.h"

#include <cstdio>
#include <cstdlib>
#include <string>
#include <unistd.h>

namespace {

constexpr int Seeds = 5;
constexpr int MostBattles = 600;

struct DeviceCalendar : Game::TimeSource {
    void Request(Receiver receiver) override { receiver({.Time = Game::DateTime::Now()}); }
};

void Print(std::FILE* out, const std::string& text) {
    std::fputs(text.c_str(), out);
    std::fflush(out);
}

bool Play(int seed, bool withDiary, std::FILE* out) {
    const TemporaryFolder device;
    setenv("XDG_DATA_HOME", device.Path.c_str(), 1);
    Common::RepeatNewSeeds(seed);
    Robot::Clock clock;
    DeviceCalendar calendar;
    Main::Program program({}, {}, &calendar);

    const auto report = Robot::Captain(program.Context(), clock, seed).Play(MostBattles);

    if (withDiary) Print(out, report.Diary());
    Print(out, "Seed " + std::to_string(seed) + ": " + report.Totals() + report.Curve());
    bool holds = true;
    for (const auto& demand : report.Demands()) {
        Print(out, (demand.IsMet ? "met:     " : "NOT MET: ") + demand.Text + "\n");
        holds &= demand.IsMet;
    }
    return holds;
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

    bool holds = true;
    if (count > 1)
        holds = Play(std::atoi(arguments[1]), true, out);
    else
        for (int seed = 1; seed <= Seeds; ++seed) holds &= Play(seed, false, out);
    Print(out, std::to_string(errors) + " errors were logged\n");
    return holds && errors == 0 ? EXIT_SUCCESS : EXIT_FAILURE;
}
