#include "engine/FrameLoop.h"

#include "engine/Context.h"
#include "engine/TestWindow.h"
#include "support/ExpectedErrors.h"
#include "support/RecordingLog.h"

#include <gtest/gtest.h>
#include <SDL_events.h>

#include <string>
#include <thread>

using namespace Engine;

namespace {

std::string events;

struct Recorder : Service {
    explicit Recorder(Context&) {}
    void FixedTick() override { events += "f"; }
    void Tick(float elapsedTime) override { events += elapsedTime > 0 ? "t" : "p"; }
    void BetweenFrames() override { events += "b"; }
    void Draw(Canvas&) override { events += "d"; }
};

struct Frames : testing::Test {
    Frames() {
        context.Add<Recorder>();
        context.Initialize();
        events.clear();
    }
    std::string Step(float seconds) {
        events.clear();
        loop.Step(seconds);
        return events;
    }

    Context context;
    FrameLoop loop{TestWindow(), context};
};

TEST_F(Frames, StepsPhysicsByTheClockAndStandsStillWhilePaused) {
    EXPECT_EQ(Step(0.05f), "fftbd");
    EXPECT_EQ(Step(0.01f), "ftbd") << "what was left of the last frame counts";
    EXPECT_EQ(Step(10), std::string(15, 'f') + "tbd");
    EXPECT_FLOAT_EQ(context.Get<Time>().UnscaledElapsed(), 10);

    context.Get<Time>().SetScale(0);
    EXPECT_EQ(Step(0.1f), "pbd");
}

TEST_F(Frames, BehindAnotherWindowItOnlyDrawsWhatIsUncovered) {
    const auto closed = TestWindow().CloseRequested().Subscribe([&] { loop.Quit(); });
    const auto happen = [](Uint32 type, Uint8 toWindow = 0) {
        SDL_Event event{.window = {.type = type, .event = toWindow}};
        SDL_PushEvent(&event);
    };
    happen(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_LOST);
    Step(0.001f);
    events.clear();
    happen(SDL_WINDOWEVENT, SDL_WINDOWEVENT_MOVED);
    happen(SDL_WINDOWEVENT, SDL_WINDOWEVENT_EXPOSED);
    happen(SDL_QUIT);
    loop.SetRunsInBackground(false);
    loop.Run();
    EXPECT_EQ(events, "d");
}

TEST_F(Frames, WorksBesideTheScreenAndIsDoneBeforeTheNextFrame) {
    auto thread = std::this_thread::get_id();
    const auto subscription = context.Get<CanvasShowingSignal>().Subscribe([&] {
        thread = std::this_thread::get_id();
        events += "w";
    });
    EXPECT_EQ(Step(0.02f), "ftbdw");
    EXPECT_NE(thread, std::this_thread::get_id());
}

TEST_F(Frames, RunsActionsOfOtherThreadsOnTheMainOne) {
    const ExpectedErrors errors{"An action fails"};
    std::thread([] {
        MainThreadQueue::Execute([] {
            events += "1";
            MainThreadQueue::Execute([] { throw std::runtime_error("An action fails"); });
            MainThreadQueue::Execute([] { events += "2"; });
        });
    }).join();
    EXPECT_EQ(Step(0.001f), "1tbd") << "a failure puts off the rest";
    EXPECT_EQ(Step(0.001f), "2tbd");

    { MainThreadQueue gone; }
    MainThreadQueue::Execute([] { events += "never"; });
    EXPECT_EQ(Step(0.001f), "tbd");
}

Routine Count(Common::Subscription& own) {
    events += "1";
    co_await NextFrame();
    events += "2";
    co_await EndOfFrame();
    events += "3";
    co_await Delay{0.5};
    own.End();
    events += "4";
    co_await NextFrame();
    events += "never";
}

TEST_F(Frames, RoutinesWaitAndEndWithTheirOwner) {
    auto& routines = context.Get<RoutineManager>();
    Common::Subscription running;
    running = routines.StartRoutine(Count(running));
    EXPECT_EQ(events, "1");
    routines.StartActionOnNextUpdate([](auto& first, auto& second) { events += first + second; }, "b", "c");
    routines.StartActionOnNextUpdate([](auto& text) { events += text; }, "a");
    EXPECT_EQ(Step(0.001f), "abc2tbd3");
    EXPECT_EQ(Step(0.1f), "ffffftbd");
    EXPECT_EQ(Step(0.41f), "4" + std::string(15, 'f') + "tbd");
    EXPECT_EQ(Step(0.001f), "tbd");
}

struct Engines : Service {
    explicit Engines(Context&) {}
    void FixedTick() override {
        if (!HasFuel) throw std::runtime_error("no fuel");
    }
    bool HasFuel = false;
};

Routine Stumble() {
    co_await NextFrame();
    throw std::runtime_error("a stone");
}

TEST_F(Frames, AFailureNamesWhoThrewAndItsRepeatsAreCounted) {
    RecordingLog log;
    context.Add<Engines>();
    context.Initialize();
    for (int frame = 0; frame < 300; ++frame) loop.Step(0.0101f, FrameLoop::Drawing::Off);
    EXPECT_EQ(log.Take(), "Engines::FixedTick: no fuel\n");
    context.Get<Engines>().HasFuel = true;
    Step(1);
    EXPECT_EQ(log.Take(), "Engines::FixedTick: no fuel (151 times)\n");

    const auto running = context.Get<RoutineManager>().StartRoutine(Stumble());
    Step(0.01f);
    EXPECT_EQ(log.Take(), "Stumble: a stone\n");
}

} // namespace
