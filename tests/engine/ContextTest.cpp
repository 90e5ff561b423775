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
struct Second;
struct First : Service, Voice {
    explicit First(Context& context) : Other(context) { events += "1"; }
    ~First() override { events += "-1"; }
    void Initialize() { events += "i"; }
    void Tick(float) { events += "t"; }
    std::string Speak() const override { return "first"; }
    Second& Other;
};
struct Second : Service {
    explicit Second(Context& context) : Friend(context) { events += "2"; }
    ~Second() override { events += "-2"; }
    Voice& Friend;
};

TEST(Context, BuildsServicesThatReferToEachOther) {
    events.clear();
    {
        Context parent;
        parent.Add<First, Voice>();
        parent.Add<Second>();
        Context child(&parent);
        EXPECT_EQ(events, "");
        parent.Initialize();
        parent.Tick(0.1f);
        EXPECT_EQ(&child.Get<Second>().Friend, &parent.Get<First>());
        EXPECT_EQ(child.Get<Second>().Friend.Speak(), "first");
        EXPECT_EQ(child.Find<int>(), nullptr);
    }
    EXPECT_EQ(events, "21it-1-2");
}

struct Alarm : Common::Signal<> {};
struct Listener;
struct Owner : Service {
    explicit Owner(Context& context) : Other(context) {
        Subscriptions += context.Get<Alarm>().Subscribe([] {});
        Subscriptions += Changed.Subscribe([] {});
    }
    Listener& Other;
    Common::Signal<> Changed;
    Common::Subscriptions Subscriptions;
};
struct Listener : Service {
    explicit Listener(Context& context) : Other(context) {
        if (IsHasty) Initialize();
    }
    void Initialize() {
        Subscription = Other.Changed.Subscribe([] {});
    }
    static inline bool IsHasty = false;
    Owner& Other;
    Common::Subscription Subscription;
};

TEST(Context, AnotherServicesEventHasToWaitForInitializeInEitherOrder) {
    for (const bool ownerFirst : {false, true})
        for (const bool isHasty : {false, true}) {
            Listener::IsHasty = isHasty;
            Context context;
            context.Add<Alarm>();
            if (ownerFirst) context.Add<Owner>();
            context.Add<Listener>();
            if (!ownerFirst) context.Add<Owner>();
            if (isHasty)
                EXPECT_THAT([&] { context.Initialize(); },
                            testing::ThrowsMessage<std::logic_error>(
                                testing::HasSubstr("The constructor of Listener subscribes to an event of Owner")));
            else
                context.Initialize();
        }
}

struct Broken {
    void Tick(float) { throw std::runtime_error("no fuel"); }
};

TEST(Context, AFailureFailsTheTestThatDoesNotExpectIt) {
    Context context;
    context.Add<Broken>();
    context.Initialize();
    EXPECT_NONFATAL_FAILURE(context.Tick(0), "Broken::Tick: no fuel");
    EXPECT_NONFATAL_FAILURE(Common::Trace::LogError("the other log"), "the other log");
}

} // namespace
