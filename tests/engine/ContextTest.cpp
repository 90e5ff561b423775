#include "engine/Context.h"

#include <gtest/gtest.h>

#include <string>

using namespace Engine;

namespace {

std::string events;

struct Voice {
    virtual ~Voice() = default;
    virtual std::string Speak() const = 0;
};
struct Second;
struct First : Voice {
    explicit First(Context& context) : Other(context) { events += "1"; }
    ~First() override { events += "-1"; }
    void Initialize() { events += "i"; }
    void Tick(float) { events += "t"; }
    std::string Speak() const override { return "first"; }
    Second& Other;
};
struct Second {
    explicit Second(Context& context) : Friend(context) { events += "2"; }
    ~Second() { events += "-2"; }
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

} // namespace
