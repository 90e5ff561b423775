// Lets the robot play whole campaigns, and says whether they are what a player may expect. Without an argument it plays
// five seeds. With a seed it plays that one, and lists every battle.

#include "common/ConsoleLog.h"
#include "main/Program.h"
#include "main/robot/Captain.h"
#include "support/TemporaryFolder.h"
#include "world/game/time/TimeSource.h"

#include <cstdio>
#include <cstdlib>
#include <iostream>

namespace {

constexpr int Seeds = 5;
constexpr int MostBattles = 600;

struct DeviceCalendar : Game::TimeSource {
    void Request(Receiver receiver) override { receiver({.Time = Game::DateTime::Now()}); }
};

bool Play(int seed, bool withDiary) {
    const TemporaryFolder device;
    setenv("XDG_DATA_HOME", device.Path.c_str(), 1);
    Robot::Clock clock;
    DeviceCalendar calendar;
    Main::Program program({}, {}, &calendar);

    const auto report = Robot::Captain(program.Context(), clock, seed).Play(MostBattles);

    std::cerr << (withDiary ? report.Diary() : "") << "Seed " << seed << ": " << report.Totals() << report.Curve();
    bool holds = true;
    for (const auto& demand : report.Demands()) {
        std::cerr << (demand.IsMet ? "met:     " : "NOT MET: ") << demand.Text << "\n";
        holds &= demand.IsMet;
    }
    return holds;
}

} // namespace

int main(int count, char** arguments) {
    // The game's chatter goes to the standard output, and would bury the report.
    if (!std::freopen("/dev/null", "w", stdout)) return EXIT_FAILURE;
    int errors = 0;
    const auto listening = Common::LineLogged().Subscribe(
        [&](Common::LogKind kind, std::string_view) { errors += kind >= Common::LogKind::Error; });

    bool holds = true;
    if (count > 1)
        holds = Play(std::atoi(arguments[1]), true);
    else
        for (int seed = 1; seed <= Seeds; ++seed) holds &= Play(seed, false);
    std::cerr << errors << " errors were logged\n";
    return holds && errors == 0 ? EXIT_SUCCESS : EXIT_FAILURE;
}
