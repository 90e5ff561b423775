#include "common/Signal.h"

#include "support/ExpectedErrors.h"

#include <gtest/gtest.h>

#include <optional>

using namespace Common;

namespace {

struct CountSignal : Signal<int> {};

TEST(Signal, CallsInOrderWhoeverStillListens) {
    CountSignal signal;
    std::string heard;
    auto first = signal.Subscribe([&](int value) { heard += "a" + std::to_string(value); });
    std::optional<Subscription> second;
    auto killer = signal.Subscribe([&](int) { second.reset(); });
    second = signal.Subscribe([&](int) { heard += "never"; });
    auto last = signal.Subscribe([&](int) { heard += "z"; });

    signal.Fire(1);
    first.End();
    signal.Fire(2);
    EXPECT_EQ(heard, "a1zz");
}

TEST(Signal, ASubscriberThatComesDuringAFireWaitsForTheNext) {
    CountSignal signal;
    int late = 0;
    Subscriptions all;
    all += signal.Subscribe([&](int value) {
        if (value == 1) all += signal.Subscribe([&](int) { ++late; });
    });
    int next = 0;
    all += signal.Subscribe([&](int) { ++next; });
    signal.Fire(1);
    EXPECT_EQ(late, 0);
    EXPECT_EQ(next, 1);
    signal.Fire(2);
    EXPECT_EQ(late, 1);
}

TEST(Signal, OnlyAnEventLetsFailuresReachTheSender) {
    const ExpectedErrors errors{"ReachTheSender_Test::TestBody: expected by the test"};
    CountSignal signal;
    Event<int> event;
    int reached = 0;
    auto fail = [](int) { throw std::runtime_error("expected by the test"); };
    Subscriptions all;
    all += signal.Subscribe(fail);
    all += signal.Subscribe([&](int) { ++reached; });
    all += event.Subscribe(fail);

    signal.Fire(1);
    EXPECT_EQ(reached, 1);
    EXPECT_THROW(event.Fire(1), std::runtime_error);
}

} // namespace
