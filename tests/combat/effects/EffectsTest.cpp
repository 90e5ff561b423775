#include "combat/Battlefield.h"
#include "combat/effects/CompositeEffect.h"
#include "combat/effects/EffectFactory.h"
#include "combat/effects/kinds/TextEffect.h"
#include "combat/effects/RadioTransmitter.h"
#include "combat/effects/Sounds.h"
#include "combat/effects/triggers/Explosions.h"
#include "combat/effects/triggers/SoundTriggers.h"
#include "combat/effects/triggers/VisualTriggers.h"
#include "support/RecordingLog.h"
#include "support/TextDatabase.h"

#include <gtest/gtest.h>

using namespace Combat;
using enum ConditionType;

namespace {

struct Effects : testing::Test, Battlefield {
    using Battlefield::Run;
    EffectFactory& Factory = Context.Get<EffectFactory>();

    std::shared_ptr<CompositeEffect> Compose(const std::string& elements, const Body* parent = nullptr) {
        auto& database = _databases.emplace_back(
            std::vector<std::string>{R"({"ItemType": 26, "Id": 1, "Elements": [)" + elements + "]}"});
        return std::static_pointer_cast<CompositeEffect>(
            Factory.CreateEffect(*database.Find<GameDatabase::VisualEffect>(1), parent));
    }
    float Shake() { return Distance(Scene().ViewRect().Center(), Scene().ViewPoint()); }

private:
    std::deque<TextDatabase> _databases;
};

TEST_F(Effects, OneThatRunsPlaysOutAndAnyOtherEndsWithItsHolder) {
    auto held = Factory.CreateEffect("Flash");
    Factory.Show("Flash", {.Lifetime = 1});
    Factory.Show("Flash", {.Lifetime = 0});
    Context.Tick(0);
    EXPECT_EQ(Factory.Count(), 2u);
    held.reset();
    Context.Tick(0.99f);
    EXPECT_EQ(Factory.Count(), 1u);
    Context.Tick(0.02f);
    EXPECT_EQ(Factory.Count(), 0u);
}

TEST_F(Effects, AnUnknownNameIsLoggedOnceAndGivesNothingAlive) {
    RecordingLog log;
    EXPECT_FALSE(Factory.CreateEffect("Nothing")->IsAlive());
    Factory.Show("Nothing", {});
    EXPECT_EQ(log.Take(), "Effect not found: Combat/Effects/Nothing\n");
}

TEST_F(Effects, ACompositeShowsEachCopyWithinItsWindow) {
    struct Case {
        std::string Element;
        float Time;
        std::optional<float> Life; // none: hidden
        float Size = 1;
        float Rotation = 0;
    };
    const Case cases[] = {
        {R"("StartTime": 1)", 0.9f, {}},
        {R"("StartTime": 1)", 1.5f, 0.5f},
        {R"("StartTime": 1)", 2, 0},
        {R"("StartTime": 1)", 2.1f, {}},
        {R"("Inverse": true)", 0.25f, 0.25f},
        {R"("Loop": true)", 3.25f, 0.25f},
        {R"("Loop": true, "Inverse": true)", 3.25f, 0.75f},
        {R"("Loop": true, "Lifetime": 0)", 1, 0},
        {R"("Lifetime": 0)", 0, 1},
        {R"("GrowthRate": 2, "TurnRate": 90, "Rotation": 10)", 0.5f, 0.5f, 2, 55},
        {R"("UseRealTime": true)", 3, 0.9f},
    };
    for (const auto& [element, time, life, size, rotation] : cases) {
        SCOPED_TRACE(element);
        const auto composite = Compose(R"({"Lifetime": 4}, {"Quantity": 2, )" + element + "}");
        composite->Life = 1 - time / 4;
        Context.Tick(0.1f);
        ASSERT_EQ(composite->Copies().size(), 3u);
        const auto& copy = *composite->Copies().back().Effect;
        ASSERT_EQ(copy.Visible, life.has_value());
        if (!life) continue;
        EXPECT_NEAR(copy.Life, *life, 1e-5f);
        EXPECT_NEAR(copy.Size, size, 1e-5f);
        EXPECT_NEAR(copy.Rotation, rotation, 1e-3f);
    }
}

TEST_F(Effects, ACompositeStretchesItsTimelineAndPlaysOnWhereItsParentWas) {
    const auto body = std::make_shared<Body>(BodyOptions{.Position = {3, 4}, .Scale = 2});
    const auto natural = Compose(R"({"Lifetime": 0.5}, {"StartTime": 1})");
    const auto stretched = Compose(R"({"Lifetime": 0.5}, {"StartTime": 1})", body.get());
    natural->Run(0);
    stretched->Run(4);
    Context.Tick(1.9f);
    EXPECT_TRUE(natural->IsAlive());
    EXPECT_FALSE(stretched->Copies()[1].Effect->Visible);
    stretched->Detach();
    Context.Tick(0.2f);
    EXPECT_FALSE(natural->IsAlive());
    EXPECT_TRUE(stretched->Copies()[1].Effect->Visible);
    EXPECT_EQ(stretched->Position, (Vector2{3, 4}));
    EXPECT_EQ(stretched->Size, 2);
}

TEST_F(Effects, AShakeComesOnceWhenItsWindowOpensAndLessFromAfar) {
    const auto shake = Compose(R"({"Type": 5, "StartTime": 1})");
    shake->Position = Scene().ViewPoint() + Vector2{5, 0};
    shake->Run(0);
    Context.Tick(0.5f);
    EXPECT_EQ(Shake(), 0);
    Context.Tick(0.6f);
    EXPECT_NEAR(Shake(), 0.4f, 1e-3f);
    shake->Size = 5;
    Context.Tick(0.1f);
    EXPECT_NEAR(Shake(), 0.4f, 1e-3f);
    Factory.CreateDisturbance(Scene().ViewPoint() + Vector2{380, 0}, 100);
    EXPECT_NEAR(Shake(), 5, 1e-3f);
}

TEST_F(Effects, DamageIsShownInShortNumbers) {
    const std::pair<float, std::string> cases[] = {{999.9f, "999"},
                                                   {1000, "1K"},
                                                   {1999.9f, "1K"},
                                                   {999999, "999K"},
                                                   {2500000, "2M"},
                                                   {-26.5f, "\u221226"},
                                                   {INFINITY, "999999995904M"}};
    for (const auto& [damage, text] : cases) {
        const auto effect = Factory.CreateDamageTextEffect(damage, {}, {}, {3, 0});
        EXPECT_EQ(static_cast<TextEffect&>(*effect).Text(), text);
        Context.Tick(1);
        EXPECT_NEAR(Distance(effect->Position, {3, 0}), 1, 1e-3f);
        EXPECT_EQ(effect->Life, 0.5f);
    }
}

TEST_F(Effects, ARadioMessageAppearsWithTheNextFrame) {
    Context.Get<RadioTransmitter>().Broadcast(*AddHull(UnitSide::Enemy, {5, 5}), "Halt", {}, 2);
    EXPECT_EQ(Factory.Count(), 0u);
    Run(1.9f);
    EXPECT_EQ(Factory.Count(), 1u);
    Run(0.2f);
    EXPECT_EQ(Factory.Count(), 0u);
}

TEST_F(Effects, AFlashStaysAtItsMuzzleAndStartsAnew) {
    const auto ship = AddHull(UnitSide::Player, {5, 5});
    const auto flash = Factory.CreateEffect("Flash");
    ship->Body().Turn(90);
    ship->Triggers().AddEffect(FlashEffect(flash, ship->Body(), 0.2f, {0.5f, 0}, OnActivate));
    Run(0.1f);
    EXPECT_FALSE(flash->Visible);
    for (int shot = 0; shot < 2; ++shot) {
        ship->Triggers().Invoke(OnActivate);
        Run(0.1f);
        EXPECT_NEAR(flash->Life, 0.5f, 1e-4f);
    }
    EXPECT_LT(Distance(flash->Position, {5, 6}), 1e-3f);
    Run(0.2f);
    EXPECT_FALSE(flash->Visible);
}

TEST_F(Effects, AChargeGlowRisesAtOnceAndFadesSlowly) {
    const auto ship = AddHull(UnitSide::Player, {5, 5});
    const auto glow = Factory.CreateEffect("Flash");
    float power = 0;
    ship->Triggers().AddEffect(PowerLevelEffect([&] { return power; }, glow, ship->Body(), {}, 0.5f, OnActivate));
    ship->Triggers().Invoke(OnActivate);
    Run(0.02f);
    power = 0.8f;
    Run(0.02f);
    EXPECT_EQ(glow->Life, 0.8f);
    power = 0;
    Run(0.2f);
    EXPECT_NEAR(glow->Life, 0.4f, 1e-4f);
    Scene().Clear();
}

TEST_F(Effects, TheRetreatWaveLastsFromStartToStop) {
    const auto ship = AddHull(UnitSide::Player, {5, 5});
    ship->Triggers().AddEffect(ShipRetreatingEffect(*ship, Factory, OnActivate, OnDeactivate));
    for (const auto& [condition, count] : {std::pair{OnActivate, 1u}, {OnActivate, 1u}, {OnDeactivate, 0u}}) {
        ship->Triggers().Invoke(condition);
        Run(2);
        EXPECT_EQ(Factory.Count(), count);
    }
}

TEST_F(Effects, EachExplosionHasItsSoundAndAWreckOutlastsIt) {
    auto& sounds = Context.Get<Sounds>();
    const auto ship = AddHull(UnitSide::Enemy, {5, 5});
    for (const auto explosion : {ShipExplosionActionObsolete, DroneExplosionActionObsolete, AsteroidExplosionAction})
        ship->Triggers().AddAction(explosion(*ship, Factory, sounds));
    ship->Triggers().AddAction(ShipWreckAction(*ship, Factory, {}, {}, false));
    Run(0.02f);
    ship->Affect({.Effects = CollisionEffect::Destroy}, nullptr);
    Run(0.02f);
    Program.Tick(0); // A missing sound would be logged.
    EXPECT_EQ(Factory.Count(), 9u);
    EXPECT_GT(Shake(), 0);
    Context.Tick(59);
    EXPECT_EQ(Factory.Count(), 1u);
    Context.Tick(1);
    EXPECT_EQ(Factory.Count(), 0u);
}

TEST_F(Effects, ALoopPlaysUntilItsStopConditionOrItsTriggersEnd) {
    const auto ship = AddHull(UnitSide::Player, {});
    auto trigger =
        SoundEffect(Context.Get<Sounds>(), ship->Body(), Common::AudioClipId("beam_loop*"), OnActivate, OnDeactivate);
    const int id = Services::SoundPlayer::NewId() - 1;
    const auto isHeard = [&] {
        Program.Tick(0);
        return Program.Get<Services::SoundPlayer>().IsPlaying(id);
    };
    for (const auto condition : {OnActivate, OnDeactivate, OnActivate}) {
        trigger->Invoke(condition);
        EXPECT_EQ(isHeard(), condition == OnActivate);
    }
    trigger.reset();
    EXPECT_FALSE(isHeard());
}

} // namespace
