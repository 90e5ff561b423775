#include "common/Worker.h"
#include "common/Signal.h"
#include "common/ThreadSafe.h"
#include "support/ExpectedErrors.h"

#include <gtest/gtest.h>

using namespace Common;

namespace {

TEST(Worker, WorksUntilItIsDestroyed) {
    const ExpectedErrors errors{"counter: expected by the test"};
    int steps = 0; // no atomic: the destructor waits
    std::atomic<bool> idle = false;
    {
        Worker worker(
            "counter",
            [&] {
                if (++steps == 1) throw std::runtime_error("expected by the test");
                return steps < 10;
            },
            [&] {
                idle = true;
                idle.notify_all();
            });
        worker.Start();
        worker.Start();
        idle.wait(false);
    }
    EXPECT_GE(steps, 10);
}

TEST(Worker, StepsWithItsCallerWhilePaused) {
    int steps = 0;
    Worker worker("pass", [&] { return ++steps > 0; });
    worker.SetPaused(true);
    worker.Start();
    for (int frame = 1; frame <= 100; ++frame) {
        worker.Step();
        worker.Wait();
        ASSERT_EQ(steps, frame);
    }
    worker.Stop(); // also while paused
}

TEST(Threads, LoseNoChange) {
    std::atomic<float> sum = 0, clamped = 0;
    Event<int> event;
    std::atomic<int> heard = 0;
    const auto work = [&] {
        for (int i = 0; i < 1000; ++i) {
            ThreadSafe::Add(sum, 1);
            ThreadSafe::AddClamp(clamped, 1, 0, 1500);
            const auto subscription = event.Subscribe([&](int value) { heard += value; });
            event.Fire(1);
        }
    };
    std::thread other(work);
    work();
    other.join();
    EXPECT_EQ(sum, 2000);
    EXPECT_EQ(clamped, 1500);
    EXPECT_GE(heard, 2000);
    EXPECT_EQ(ThreadSafe::AddClamp(clamped, 5, 0, 1500), 0);
    EXPECT_FALSE(ThreadSafe::ChangeValue(clamped, [](float& value) { return ++value < 0; }));
    EXPECT_EQ(clamped, 1500);
}

} // namespace
