// Lets the robot play whole campaigns, and beginners their first ten battles, and says whether they fare as a player
// may expect.
//
//     ./bench campaign             twenty campaigns and all beginners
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

#include <algorithm>
#include <array>
#include <cstdio>
#include <cstdlib>
#include <ranges>
#include <span>
#include <string>
#include <sys/mman.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace {

constexpr int Campaigns = 20;
constexpr int UnluckyCampaigns = 1; // So many may miss a demand.
constexpr int Beginners = 40;
constexpr int MostBattles = 600;

using Robot::Beginner;
using Robot::FirstHour;
using Robot::Report;

int errors = 0; // that this process has logged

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

// What a campaign's process leaves to the one that judges them all.
struct Outcome {
    std::array<int, MostBattles> Levels{};
    std::array<bool, MostBattles> IsWon{};
    int Battles = 0;
    std::array<bool, 6> IsMet{}; // each of the report's demands
};

void PlayForOutcome(int seed, Outcome& outcome, std::FILE* out) {
    const auto report = Play(seed, MostBattles);
    for (const auto& battle : report.Battles | std::views::take(MostBattles)) {
        outcome.Levels[outcome.Battles] = battle.Level;
        outcome.IsWon[outcome.Battles++] = battle.IsWon;
    }
    auto text = "Seed " + std::to_string(seed) + ": " + report.Totals();
    const auto demands = report.Demands();
    for (std::size_t i = 0; i < demands.size(); ++i) {
        outcome.IsMet.at(i) = demands[i].IsMet;
        if (!demands[i].IsMet) text += "  missed: " + demands[i].Text + "\n";
    }
    Print(out, text);
}

bool Judge(std::span<const Outcome> outcomes, std::FILE* out) {
    Report all;
    int worst = Campaigns;
    for (std::size_t i = 0; i < outcomes[0].IsMet.size(); ++i)
        worst = std::min<int>(worst, std::ranges::count_if(outcomes, [=](const Outcome& it) { return it.IsMet[i]; }));
    for (const auto& outcome : outcomes)
        for (int i = 0; i < outcome.Battles; ++i)
            all.Battles.push_back({.Level = outcome.Levels[i], .IsWon = outcome.IsWon[i]});
    const auto text =
        "every demand is met in at least " + std::to_string(worst) + " of " + std::to_string(Campaigns) + " campaigns";
    return Judge({{worst >= Campaigns - UnluckyCampaigns, text}, all.RisingLosses()}, out);
}

// They are played side by side, each in a process of its own, since the seed and the device's folder belong to one.
bool PlayCampaigns(std::FILE* out) {
    void* memory =
        mmap(nullptr, Campaigns * sizeof(Outcome), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (memory == MAP_FAILED) return false;
    const std::span outcomes(static_cast<Outcome*>(memory), Campaigns); // All their bytes are 0.

    int playing = 0, failed = 0;
    const auto awaitOne = [&] {
        int status = 0;
        wait(&status);
        failed += status != 0;
        --playing;
    };
    const int cores = std::max<int>(std::thread::hardware_concurrency(), 1);
    for (int seed = 1; seed <= Campaigns; ++seed) {
        if (playing == cores) awaitOne();
        ++playing;
        if (fork() != 0) continue;
        PlayForOutcome(seed, outcomes[seed - 1], out);
        _exit(errors == 0 ? EXIT_SUCCESS : EXIT_FAILURE);
    }
    while (playing > 0) awaitOne();
    if (failed > 0) Print(out, std::to_string(failed) + " campaigns had errors\n");
    return Judge(outcomes, out) && failed == 0;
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
