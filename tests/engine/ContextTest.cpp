#include "engine/Context.h"

#include "common/Signal.h"
#include "support/RecordingLog.h"

#include <gmock/gmock.h>
#include <gtest/gtest-spi.h>

#include <string>

using namespace Engine;

namespace {

std::string events;

struct Voice {
    virtual ~Voice() = default;
    virtual std::string Speak() const = 0;
};
struct First : Service, Voice {
    explicit First(Context&) { events += "1"; }
    ~First() override { events += "-1"; }
    void Initialize() override { events += "i"; }
    void Tick(float) override { events += "t"; }
    std::string Speak() const override { return "first"; }
    Common::Signal<> Changed;
};
struct Second : Service {
    explicit Second(Context& context) : Friend(context) {
        events += "2";
        _subscription = context.Get<First>().Changed.Subscribe([] { events += "c"; });
    }
    ~Second() override { events += "-2"; }
    Voice& Friend;

private:
    Common::Subscription _subscription;
};

TEST(Context, BuildsWhatAConstructorAsksForFirst) {
    events.clear();
    {
        Context parent;
        parent.Add<Second>();
        parent.Add<First, Voice>();
        Context child(&parent);
        EXPECT_EQ(events, "");
        parent.Initialize();
        parent.Tick(0.1f);
        parent.Get<First>().Changed.Fire();
        EXPECT_EQ(&child.Get<Second>().Friend, &parent.Get<First>());
        EXPECT_EQ(child.Get<Second>().Friend.Speak(), "first");
        EXPECT_EQ(child.Find<int>(), nullptr);
    }
    EXPECT_EQ(events, "12itc-2-1");
}

struct Egg;
struct Hen : Service {
    explicit Hen(Context& context) : Origin(context) {}
    Egg& Origin;
};
struct Egg : Service {
    explicit Egg(Context& context) : Origin(context) {}
    Hen& Origin;
};

TEST(Context, RefusesServicesThatAskForEachOther) {
    Context context;
    context.Add<Hen>();
    context.Add<Egg>();
    for (int attempt = 0; attempt < 2; ++attempt)
        EXPECT_THAT([&] { context.Initialize(); },
                    testing::ThrowsMessage<std::logic_error>(testing::HasSubstr("circle: Hen -> Egg -> Hen")));
}

struct Broken : Service {
    explicit Broken(Context&) {}
    void Tick(float) override { throw std::runtime_error("no fuel"); }
};

TEST(Context, AFailureFailsTheTestThatDoesNotExpectIt) {
    Context context;
    context.Add<Broken>();
    context.Initialize();
    EXPECT_NONFATAL_FAILURE(context.Tick(0), "Broken::Tick: no fuel");
    EXPECT_NONFATAL_FAILURE(Common::Trace::LogError("the other log"), "the other log");
}

} // namespace
