#include "combat/weapons/FiringRange.h"

using namespace Combat;

namespace {

// Each hit costs the target one point.
const auto Slug = Records::Ammunition(1, R"(
    'Body': {'Size': 0.5, 'Velocity': 30, 'Range': 20, 'EnergyCost': 10, 'Weight': 2, 'BulletPrefab': 100},
    'Effects': [{'Power': 1}])");

const auto Beam = Records::Ammunition(1, R"(
    'Body': {'Size': 0.5, 'Range': 10, 'Lifetime': 0.5, 'EnergyCost': 20, 'AttachedToParent': true, 'BulletPrefab': 102},
    'Controller': {'Type': 2}, 'ImpactType': 2, 'Effects': [{'Power': 100}])");

} // namespace

TEST(WeaponTest, EachClassFiresInItsOwnRhythmAndPaysForEveryBullet) {
    const struct {
        const char* Weapon;
        float HeldFor;
        float Energy;
        int Bullets;
    } cases[] = {
        {"'FireRate': 2", 1.9f, 1000, 4},
        {"'FireRate': 0", 0.4f, 1000, 10}, // Only the mount holds it back.
        {"'FireRate': 2", 1.9f, 25, 2},
        {"'FireRate': 2", 0.1f, 10, 1},
        {"'WeaponClass': 3, 'FireRate': 1, 'Magazine': 5", 1.0f, 1000, 5},
        {"'WeaponClass': 3, 'FireRate': 1, 'Magazine': 5", 1.6f, 1000, 10},
        {"'WeaponClass': 3, 'FireRate': 1, 'Magazine': 5", 0.1f, 10, 0}, // It needs more than a shot costs.
        {"'WeaponClass': 3, 'FireRate': 1, 'Magazine': 0", 2.0f, 1000, 0},
        {"'WeaponClass': 4, 'FireRate': 1, 'Magazine': 6", 1.5f, 1000, 12},
        {"'WeaponClass': 4, 'FireRate': 1, 'Magazine': 6", 1.5f, 59, 0},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(testing::Message() << test.Weapon << " with energy " << test.Energy);
        FiringRange range({Records::Weapon(test.Weapon), Slug});
        const auto target = range.AddTarget({6, 0});
        auto& energy = range.Gunner->Stats().Energy = ResourcePool::Energy(test.Energy, 0, 0);
        range.Arm();
        range.HoldTrigger(test.HeldFor);
        range.Run(0.5f);
        EXPECT_NEAR(range.Damage(*target), test.Bullets, 0.01f);
        EXPECT_NEAR(range.Spent(energy), 10 * test.Bullets, 0.01f);
    }
}

TEST(WeaponTest, BonusesReachTheWeaponAndItsBullets) {
    const auto twice = Common::StatMultiplier::FromValue(2);
    FiringRange range({Records::Weapon("'FireRate': 1"), Slug});
    const auto target = range.AddTarget({35, 0});
    const auto& info = range
                           .Arm(Constructor::WeaponStatModifier{.DamageMultiplier = twice,
                                                                .RangeMultiplier = twice,
                                                                .FireRateMultiplier = twice,
                                                                .EnergyCostMultiplier = twice,
                                                                .VelocityMultiplier = twice})
                           .Info();
    EXPECT_FLOAT_EQ(info.Range(), 40.5f);
    EXPECT_FLOAT_EQ(info.Recoil, 2 * 60 / 10);

    range.HoldTrigger(0.7f);
    range.Run(0.6f);
    EXPECT_NEAR(range.Damage(*target), 4, 0.01f);
    EXPECT_NEAR(range.Spent(range.Gunner->Stats().Energy), 40, 0.01f);
}

TEST(WeaponTest, AGuidedBulletDetonatesOnReleaseAndTheCooldownStartsThen) {
    FiringRange range({Records::Weapon("'WeaponClass': 1, 'FireRate': 1"),
                       Records::Ammunition(1, R"('Body': {'Size': 0.5, 'Velocity': 5, 'Range': 50},
                           'Triggers': [{'Condition': 6, 'EffectType': 2, 'Ammunition': 2}])"),
                       Records::Ammunition(2, R"('Body': {'Size': 6, 'Lifetime': 0.1},
                           'ImpactType': 1, 'Effects': [{'Power': 30}])")});
    const auto target = range.AddTarget({10, 3});
    const auto& weapon = range.Arm();
    range.HoldTrigger(2);
    EXPECT_EQ(range.Bullets(), std::vector{weapon.ActiveBullet()});

    range.Run(0.1f);
    EXPECT_NEAR(range.Damage(*target), 30, 0.01f);
    EXPECT_GT(weapon.Cooldown(), 0.9f);
}

TEST(WeaponTest, ABeamBurnsWhileItIsHeldAndFadesAfterwards) {
    FiringRange range({Records::Weapon("'WeaponClass': 2, 'FireRate': 1"), Beam});
    const auto target = range.AddTarget({6, 0});
    const auto hidden = range.AddTarget({9, 0});
    range.Arm();
    range.HoldTrigger(2);
    EXPECT_EQ(range.Bullets().size(), 1u);
    EXPECT_NEAR(range.Spent(range.Gunner->Stats().Energy), 20 * 0.5f + 20 * 2, 0.5f);

    range.Run(1);
    EXPECT_TRUE(range.Bullets().empty());
    EXPECT_NEAR(range.Damage(*target), 100 * 2.5f, 5);
    EXPECT_EQ(range.Damage(*hidden), 0);
}

TEST(WeaponTest, ABeamThatIsDestroyedBeforeItsReleaseStillSwitchesTheWeaponOff) {
    FiringRange range({Records::Weapon("'WeaponClass': 2, 'FireRate': 1"), Beam});
    int stops = 0;
    range.Arm().Triggers().AddEffect(ConditionType::OnDeactivate, [&] { ++stops; });
    range.HoldTrigger(0.2f);
    range.Bullets().at(0)->Destroy();
    range.Run(0.2f);
    EXPECT_EQ(stops, 1);
}

TEST(WeaponTest, BeamsVanishWithTheirShipAndFreeBulletsFlyOn) {
    for (const auto& [ammunition, survivors] : {std::pair{Beam, 0u}, {Slug, 1u}}) {
        FiringRange range({Records::Weapon("'FireRate': 1"), ammunition});
        range.Arm();
        range.HoldTrigger(0.1f);
        range.Gunner->Vanish();
        range.Run(0.1f);
        EXPECT_EQ(range.Bullets().size(), survivors);
    }
}

TEST(WeaponTest, AChargedShotIsAsStrongAsItsCharge) {
    const struct {
        float HeldFor;
        float Energy;
        float Charge;
    } cases[] = {{0.08f, 1000, 0}, {0.5f, 1000, 0.5f}, {3, 1000, 1}, {3, 6, 0.62f}, {3, 4, 0}};
    for (const auto& test : cases) {
        SCOPED_TRACE(testing::Message() << test.HeldFor << " s with energy " << test.Energy);
        FiringRange range({Records::Weapon("'WeaponClass': 5, 'FireRate': 1"), Slug});
        const auto target = range.AddTarget({6, 0});
        auto& energy = range.Gunner->Stats().Energy = ResourcePool::Energy(test.Energy, 0, 0);
        range.Arm();
        range.HoldTrigger(test.HeldFor);
        range.Run(0.5f);
        EXPECT_NEAR(range.Damage(*target), test.Charge, 0.025f);
        EXPECT_NEAR(range.Spent(energy), 10 * test.Charge, 0.7f);
    }
}
