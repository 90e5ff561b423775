/*
 * Checks how AiManager turns simulation steps into updates of its controllers, and how
 * ShipControls settles rival orders before a ship gets them. The fixture runs steps on a
 * Battlefield and then fires the canvas signal, which lets the manager make a pass. Recorders
 * added to the manager write down the time and options they receive, so a test compares passes by
 * their place in the list of calls. The last test leaves the manager out and applies orders
 * straight to the hull.
 */
#include "combat/ai/AiManager.h"
#include "combat/ai/ShipControls.h"
#include "combat/Battlefield.h"
#include "support/ExpectedErrors.h"

#include <gtest/gtest.h>

#include <limits>
#include <stdexcept>

using namespace Combat;

namespace {

struct AiManagerTest : testing::Test {
    struct Call {
        float DeltaTime;
        AiOptions Options;
    };
    struct Recorder : Controller {
        Recorder(Ship& ship, std::vector<Call>& calls) : Controller(ship), Calls(calls) {}
        void Update(float deltaTime, const AiOptions& options) override { Calls.push_back({deltaTime, options}); }
        std::vector<Call>& Calls;
    };

    void Add(std::unique_ptr<Controller> controller) { Field.Context.Get<AiManager>().Add(std::move(controller)); }
    void Frame(int steps) {
        for (int i = 0; i < steps; ++i) Field.Context.FixedTick();
        Field.Program.Get<Engine::CanvasShowingSignal>().Fire();
    }

    // Recorders hold references to this vector, and members are destroyed in reverse order, so it
    // has to stand before Field, whose context holds the manager with its controllers.
    std::vector<Call> Calls;
    Battlefield Field;
    std::shared_ptr<Ship> Hull = Field.AddHull(UnitSide::Enemy, {});
};

TEST_F(AiManagerTest, OnePassCoversAllStepsSinceTheLastOne) {
    Add(std::make_unique<Recorder>(*Hull, Calls));
    Frame(0);
    Frame(0);
    Frame(3);
    Field.Program.Get<CeasefireSignal>().Fire(true);
    Frame(1);
    Field.Program.Get<PlayerInputSignal>().Fire();
    Frame(1);

    // The two frames without steps yield one call between them. Three steps then make 0.06, and
    // the time since the player's input reaches 0.08 after 3 + 1 steps of 0.02.
    ASSERT_EQ(Calls.size(), 4u);
    EXPECT_FLOAT_EQ(Calls[0].DeltaTime, 0.02f);
    EXPECT_FLOAT_EQ(Calls[1].DeltaTime, 0.06f);
    EXPECT_FALSE(Calls[1].Options.CeaseFire);
    EXPECT_TRUE(Calls[2].Options.CeaseFire);
    EXPECT_FLOAT_EQ(Calls[2].Options.TimeSinceLastPlayerInput, 0.08f);
    EXPECT_EQ(Calls[3].Options.TimeSinceLastPlayerInput, 0);
}

TEST_F(AiManagerTest, ThreatsAreOffAboveThirtyControllersUntilADeadOneIsDropped) {
    const auto doomed = Field.AddHull(UnitSide::Enemy, {10, 0});
    std::vector<Call> doomedCalls;
    Add(std::make_unique<Recorder>(*doomed, doomedCalls));
    Add(std::make_unique<Recorder>(*Hull, Calls));
    // With the two recorders this makes 31 controllers. The dead one still counts in the first
    // pass, though it isn't updated, and the second pass finds 30.
    for (int i = 0; i < 29; ++i) Add(std::make_unique<EmptyController>(*Hull));

    doomed->Vanish();
    Frame(1);
    Frame(1);
    EXPECT_TRUE(doomedCalls.empty());
    EXPECT_TRUE(Calls.at(0).Options.DisableThreats);
    EXPECT_FALSE(Calls.at(1).Options.DisableThreats);
}

TEST_F(AiManagerTest, AControllerThatThrowsIsLoggedOnceAndStopsNobodyElse) {
    struct Broken : Controller {
        using Controller::Controller;
        void Update(float, const AiOptions&) override { throw std::runtime_error("The pilot has fainted"); }
    };
    const ExpectedErrors errors{"The pilot has fainted"};
    Add(std::make_unique<Broken>(*Hull));
    Add(std::make_unique<Recorder>(*Hull, Calls));
    for (int i = 0; i < 3; ++i) Frame(1);

    ASSERT_EQ(Calls.size(), 3u);
    EXPECT_FLOAT_EQ(Calls.back().DeltaTime, 0.02f);
    EXPECT_EQ(errors.Count("The pilot has fainted"), 1);
    Common::FlushFailures();
}

TEST_F(AiManagerTest, TheFirstFiniteThrustAndCourseWinAndTheLastWordOnASystem) {
    ShipControls orders;
    // NaN is passed over, 0.5 and its course of 50 are taken, and 1.0 and 100 come too late.
    for (const float value : {std::numeric_limits<float>::quiet_NaN(), 0.5f, 1.0f}) {
        orders.SetThrust(value);
        orders.SetCourse(value * 100);
    }
    orders.ActivateSystem(1);
    orders.ActivateSystem(2);
    orders.ActivateSystem(2, false);
    orders.Apply(*Hull);

    const auto& controls = Hull->Controls();
    EXPECT_EQ(controls.Throttle(), 0.5f);
    EXPECT_EQ(controls.Course(), 50);
    EXPECT_TRUE(controls.Systems().GetState(1));
    EXPECT_FALSE(controls.Systems().GetState(2));

    // The first Apply used up the orders, so this one clears what it had set.
    orders.Apply(*Hull);
    EXPECT_EQ(controls.Throttle(), 0);
    EXPECT_FALSE(controls.Course());
    EXPECT_FALSE(controls.Systems().GetState(1));
}

} // namespace
