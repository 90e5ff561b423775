/*
 * Fires bullets built from short JSON records and checks how they end, what their triggers spawn
 * and whom their beams and fields reach. The tests share one course: write the records, set up a
 * range, add targets, fire, run for a while, then count bullets, effects or damage. Run times are
 * tied to the records, since range divided by speed gives the length of a flight.
 */
#include "combat/effects/EffectFactory.h"
#include "combat/weapons/FiringRange.h"

using namespace Combat;

namespace {

// Appends its text to a string of the test, so the order of the calls can be read back. It keeps a
// reference, so notes is declared before range and outlives the bullets.
class NoteAction : public BulletAction {
public:
    NoteAction(std::string& notes, std::string text) : _notes(notes), _text(std::move(text)) {}
    CollisionEffect Invoke(Bullet&) override {
        _notes += _text;
        return CollisionEffect::None;
    }

private:
    std::string& _notes;
    std::string _text;
};

// Ends in a comma so that more fields can follow. Speed 20 over a range of 10 makes half a second
// of flight.
const std::string Flight = "'Body': {'Size': 0.5, 'Velocity': 20, 'Range': 10}, ";
// It stays where it is made, so that it can be counted.
const auto Marker = Records::Ammunition(2, "'Body': {'Lifetime': 100, 'ParentVelocityEffect': 0}");

} // namespace

TEST(BulletTest, HowItEndsDecidesWhichActionsRun) {
    using enum CollisionEffect;
    // Fields goes on inside an open Body: it starts with the closing brace, or with a comma when
    // the case adds to the body itself. Notes is the expected order of the actions.
    const struct {
        const char* Fields;
        CollisionEffect Blow;
        const char* Notes;
    } cases[] = {
        {"}", None, "expire destroy "},
        {"}, 'Triggers': [{'Condition': 5, 'EffectType': 3}]", None, "expire destroy detonate "},
        {"}", Destroy, "collide destroy detonate "},
        {", 'DetonateWhenDestroyed': false}", Destroy, "collide destroy "},
        {"}", Disarm, "collide collide expire destroy "},
        {", 'CanBeDisarmed': true}", Disarm | Destroy, "collide disarm "},
        {"}, 'Triggers': [{'Condition': 3, 'EffectType': 3}]", Activate, "collide destroy detonate "},
    };
    for (const auto& test : cases) {
        std::string notes;
        FiringRange range({Records::Ammunition(1, std::string("'Body': {'Lifetime': 0.1") + test.Fields)});
        const auto bullet = range.Fire();
        for (const auto& [condition, text] : {std::pair{BulletCondition::OnCollide, "collide "},
                                              {BulletCondition::OnDetonate, "detonate "},
                                              {BulletCondition::OnExpire, "expire "},
                                              {BulletCondition::OnDisarm, "disarm "},
                                              {BulletCondition::OnDestroy, "destroy "}})
            bullet->AddAction(condition, std::make_unique<NoteAction>(notes, text));
        Impact impact{.Effects = test.Blow};
        // The blow lands twice. A destroyed bullet ignores the second, so Destroy gives a single
        // "collide ", while one that cannot be disarmed survives Disarm, notes both hits and
        // expires later.
        for (int i = 0; i < 2 && test.Blow != None; ++i) bullet->OnCollision(impact, *range.Gunner, {});
        range.Run(0.3f);
        EXPECT_EQ(notes, test.Notes) << test.Fields;
    }
}

TEST(BulletTest, ABulletThatDetonatesOnAHitFirstDealsItsDamageAndSpawnsOnce) {
    // Both triggers answer the same hit. The damage of 7 must still arrive, and the one bullet
    // left is the marker; two would mean a second spawn or a survivor.
    FiringRange range({Marker, Records::Ammunition(1, Flight + R"('Effects': [{'Power': 7}], 'Triggers': [
        {'Condition': 3, 'EffectType': 2, 'Ammunition': 2}, {'Condition': 3, 'EffectType': 3}])")});
    const auto target = range.AddTarget({5, 0});
    range.Fire();
    range.Run(1);
    EXPECT_NEAR(range.Damage(*target), 7, 0.01f);
    EXPECT_EQ(range.Bullets().size(), 1u);
}

TEST(BulletTest, AMissileIsShotDownByBoltsAndOnlyFriendlyFireHitsAllies) {
    FiringRange range(
        {Records::Ammunition(1, Flight + "'Effects': [{'Power': 6}]"),
         Records::Ammunition(2, "'Body': {'Size': 8, 'Lifetime': 9, 'HitPoints': 10}"),
         Records::Ammunition(3, R"('Body': {'Size': 0.5, 'Velocity': 20, 'Range': 10, 'FriendlyFire': true},
                           'Effects': [{'Power': 6}])")});
    const auto ally = range.AddTarget({0, 3}, {UnitClass::Ship, UnitSide::Ally});
    const auto missile = range.Fire(2, range.AddTarget({9, 0}).get());
    // The missile has 10 hit points and a bolt takes 6, so 4 are left after the first and the
    // second finishes it. At size 8 it reaches about 4 units ahead of the hull at 9, so the bolts
    // meet it first.
    for (const bool survives : {true, false}) {
        range.Fire();
        range.Run(0.5f);
        EXPECT_EQ(missile->IsActive(), survives);
    }

    // Both shots go up at the ally, and 6 damage instead of 12 shows that the one without
    // FriendlyFire passed through.
    range.Fire(1, nullptr, 90);
    range.Fire(3, nullptr, 90);
    range.Run(0.5f);
    EXPECT_NEAR(range.Damage(*ally), 6, 0.01f);
    EXPECT_EQ(range.Damage(*range.Gunner), 0);
}

TEST(BulletTest, TriggersSpawnWhenAndAsOftenAsTheirRecordsSay) {
    // After 2 seconds the shots are gone, even the nested ones with three flights of 0.5, so only
    // markers are counted. With a cooldown of 0.2 condition 8 fires at 0, 0.2 and 0.4, which makes
    // 3. In the last case the bullet spawns itself as soon as it is made, and the 100 shows that
    // this chain is cut off.
    const struct {
        const char* Triggers;
        std::size_t Markers;
    } cases[] = {
        {"{'Condition': 0, 'EffectType': 2, 'Ammunition': 2}", 0},
        {"{'Condition': 1, 'EffectType': 2}", 0},
        {"{'Condition': 1, 'EffectType': 2, 'Ammunition': 2, 'Quantity': 5}", 5},
        {"{'Condition': 6, 'EffectType': 2, 'Ammunition': 2}", 0},
        {"{'Condition': 8, 'EffectType': 2, 'Ammunition': 2, 'Cooldown': 0.2}", 3},
        {"{'Condition': 7, 'EffectType': 2, 'Ammunition': 2}", 0},
        // Two generations of two, and each of the last leaves a marker in place of a third.
        {"{'Condition': 5, 'EffectType': 2, 'Ammunition': 1, 'Quantity': 2, 'MaxNestingLevel': 2},"
         "{'Condition': 7, 'EffectType': 2, 'Ammunition': 2}",
         4},
        {"{'Condition': 1, 'EffectType': 2, 'Ammunition': 1}, {'Condition': 2, 'EffectType': 2, 'Ammunition': 2}", 100},
    };
    for (const auto& test : cases) {
        FiringRange range({Marker, Records::Ammunition(1, R"('Body': {'Velocity': 20, 'Range': 10,
            'ParentVelocityEffect': 0}, 'Triggers': [)" + std::string(test.Triggers) +
                                                              "]")});
        range.Fire();
        range.Run(2);
        EXPECT_EQ(range.Bullets().size(), test.Markers) << test.Triggers;
    }
}

TEST(BulletTest, SpawnedBulletsFollowTheFormulasAndTheSameSeedScattersThemAlike) {
    const auto scatter = [](const std::string& formulas) {
        FiringRange range({Marker, Records::Ammunition(1, Flight + R"('Triggers': [
            {'Condition': 1, 'EffectType': 2, 'Ammunition': 2, 'Quantity': 2, 'Size': 4)" +
                                                              formulas + "}]")});
        range.Fire();
        range.Run(0.02f);
        return std::vector{range.Place(*range.Bullets().at(1)), range.Place(*range.Bullets().at(2))};
    };
    // The index i starts at 0: the first marker lies 3 units out at 0 degrees, the second at 90.
    // Bullet 0 is the shot itself.
    const auto placed = scatter(", 'Rotation': 'i * 90', 'OffsetX': '3'");
    EXPECT_LT(Distance(placed[0], {3, 0}) + Distance(placed[1], {0, 3}), 0.01f);
    // Without formulas the places are scattered, yet a fresh range repeats them exactly, so no
    // tolerance is needed.
    EXPECT_EQ(scatter(""), scatter(""));
}

TEST(BulletTest, AnAttachedBeamRidesOnItsBulletAndVanishesWithIt) {
    FiringRange range({Records::Ammunition(1, Flight + R"('Triggers': [
                           {'Condition': 1, 'EffectType': 2, 'Ammunition': 2, 'Rotation': '45', 'PowerMultiplier': 2}])"),
                       Records::Ammunition(2, R"('Controller': {'Type': 2}, 'ImpactType': 1, 'Effects': [{'Power': 5}],
                           'Body': {'Size': 1, 'Range': 6, 'Lifetime': 9, 'AttachedToParent': true, 'BulletPrefab': 102})")});
    // Twice 45 degrees points the beam straight up, and its range of 6 reaches this ship as the
    // bullet passes below. The damage is 5 times the multiplier of 2, dealt once.
    const auto beside = range.AddTarget({6, 6.5f}); // A beam counts its spawn rotation twice.
    range.Fire();
    range.Run(0.7f);
    EXPECT_NEAR(range.Damage(*beside), 10, 0.01f);
    EXPECT_TRUE(range.Bullets().empty());
}

TEST(BulletTest, AGravityFieldDrawsEnemiesInForAsLongAsItsBulletLives) {
    FiringRange range({Records::Ammunition(1, R"('Body': {'Size': 0.5, 'Lifetime': 1},
        'Triggers': [{'Condition': 1, 'EffectType': 5, 'Size': 8, 'PowerMultiplier': 10}])")});
    const auto near = range.AddTarget({7, 0});
    const auto far = range.AddTarget({-10, 0});
    const auto ally = range.AddTarget({0, 7}, {UnitClass::Ship, UnitSide::Ally});
    range.Fire();
    range.Run(2);
    EXPECT_NEAR(near->Body().Velocity().X, -1, 0.05f);
    EXPECT_EQ(far->Body().Velocity(), Vector2());
    EXPECT_EQ(ally->Body().Velocity(), Vector2());
}

TEST(BulletTest, TouchingAGravityFieldIsNoHit) {
    const std::string field = "'EffectType': 5, 'Size': 8, 'PowerMultiplier': 0.001";
    // The two bullets stand still inside each other's field. If touching a field were a hit, the
    // trigger on condition 3 would add another field and the number of units would grow.
    FiringRange range({Records::Ammunition(1, "'Body': {'Size': 0.5, 'Lifetime': 9, 'HitPoints': 100}, 'Triggers': "
                                              "[{'Condition': 1, " +
                                                  field + "}, {'Condition': 3, " + field + "}]")});
    const auto enemy = range.AddTarget({4, 0});
    range.Fire();
    range.Fire(1, enemy.get());
    range.Run(0.1f);
    const auto units = range.Scene().Units().size();
    range.Run(0.5f);
    EXPECT_EQ(range.Scene().Units().size(), units);
}

TEST(BulletTest, EffectsLastAsTheirTriggersSay) {
    // The bolt has passed both ships by 0.4 and ends at 0.5, between the two counts. A cooldown of
    // 1 swallows the second hit, while one of 0.22 starts effects at 0, 0.22 and 0.44: two in
    // flight, three afterwards.
    const struct {
        const char* Trigger;
        std::size_t InFlight; // after it has passed through two ships
        std::size_t Afterwards;
    } cases[] = {
        {"'Condition': 1, 'EffectType': 1", 1, 1},
        {"'Condition': 1, 'EffectType': 1, 'SyncLifetimeWithBullet': true", 1, 0},
        {"'Condition': 3, 'EffectType': 1", 1, 1},
        {"'Condition': 3, 'EffectType': 1, 'OncePerCollision': true", 2, 2},
        {"'Condition': 3, 'EffectType': 4, 'Cooldown': 1", 1, 1},
        {"'Condition': 8, 'EffectType': 4, 'Cooldown': 0.22", 2, 3},
        {"'Condition': 5, 'EffectType': 1", 0, 1},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.Trigger);
        FiringRange range({Records::Ammunition(
            1, Flight + "'ImpactType': 1, 'Triggers': [{'VisualEffect': 1, 'Lifetime': 2, " + test.Trigger + "}]")});
        range.AddTarget({3, 0});
        range.AddTarget({6, 0});
        const auto& effects = range.Context.Get<EffectFactory>();
        range.Fire();
        range.Run(0.4f);
        EXPECT_EQ(effects.Count(), test.InFlight);
        range.Run(0.4f);
        EXPECT_EQ(effects.Count(), test.Afterwards);
        range.Run(2);
        EXPECT_EQ(effects.Count(), 0u);
    }
}
