#include "combat/weapons/FiringRange.h"

using namespace Combat;
using Class = GameDatabase::AmmunitionClassObsolete;

namespace {

// One shot of this class. What it may carry are fragments that fly 10 units a second.
struct OlderShot : FiringRange {
    explicit OlderShot(Class type, const std::string& fields = "'Impulse': 0")
        : FiringRange({Records::Weapon("'FireRate': 0.1"),
                       Records::OlderAmmunition(1, "'AmmunitionClass': " + std::to_string(static_cast<int>(type)) + R"(,
                           'DamageType': 1, 'Damage': 10, 'Size': 0.5, 'AreaOfEffect': 4, 'Range': 10, 'LifeTime': 0.4,
                           'EnergyCost': 5, 'CoupledAmmunitionId': 2, 'HitEffectPrefab': 'Flash', 'Velocity': )" +
                                                       (IsStill(type) ? "0, " : "10, ") + fields),
                       Records::OlderAmmunition(2, "'AmmunitionClass': 14, 'Size': 0.5, 'Range': 5, 'Velocity': 10")}) {
        ArmWithOlderAmmunition();
    }

    static bool IsStill(Class type) {
        using enum GameDatabase::AmmunitionClassObsolete;
        return std::ranges::count(std::vector{Aura, Explosion, EnergyBeam, EnergySiphon, LaserBeam, TractorBeam,
                                              VampiricRay, SmallVampiricRay, RepairRay},
                                  type);
    }

    void Shoot(float seconds = 2) {
        HoldTrigger(0.02f);
        Run(seconds);
    }
};

} // namespace

TEST(OlderAmmunitionTest, EveryClassHarmsTheShipAheadAndOnlySomeItsNeighbour) {
    const struct {
        std::vector<Class> Classes;
        float Least;
        float Most;
        bool Spreads;
    } cases[] = {
        {{Class::Common, Class::DroneControl, Class::Fragment, Class::HomingImmobilizer, Class::HomingTorpedo,
          Class::Immobilizer, Class::Singularity, Class::Carrier, Class::HomingCarrier},
         10,
         10,
         false},
        {{Class::EnergyBeam, Class::EnergySiphon, Class::LaserBeam, Class::TractorBeam, Class::VampiricRay,
          Class::SmallVampiricRay, Class::RepairRay},
         3.9f,
         4.3f,
         false},
        {{Class::Acid, Class::DamageOverTime}, 2.2f, 2.8f, false},
        {{Class::Bomb, Class::Emp, Class::EmpMissile, Class::Fireworks, Class::Rocket, Class::UnguidedRocket,
          Class::IonBeam, Class::BlackHole},
         10,
         10,
         true},
        {{Class::Explosion}, 6, 6.5f, true}, // It goes off at the muzzle.
        {{Class::Aura}, 0.1f, 1.5f, false},
        {{Class::AcidRocket}, 3.7f, 4.3f, true},
        {{Class::PlasmaWeb}, 13.7f, 14.3f, true},
        {{Class::FragBomb, Class::ClusterMissile},
         50,
         200,
         false}, // The target catches the fragments, which start at its edge.,
    };
    std::size_t count = 0;
    for (const auto& test : cases) {
        for (const auto type : test.Classes) {
            SCOPED_TRACE(static_cast<int>(type));
            OlderShot range(type);
            const auto target = range.AddTarget({type == Class::Aura ? 2.5f : 3.5f, 0});
            const auto neighbour = range.AddTarget({3.5f, 2.8f});
            range.Shoot();
            EXPECT_GT(range.Damage(*target), test.Least - 0.01f);
            EXPECT_LT(range.Damage(*target), test.Most + 0.01f);
            EXPECT_EQ(range.Damage(*neighbour) > 0, test.Spreads);
            EXPECT_EQ(range.Damage(*range.Gunner) > 0, type == Class::BlackHole); // It draws them into the gunner.
            EXPECT_TRUE(range.Bullets().empty());
            ++count;
        }
    }
    EXPECT_EQ(count, static_cast<std::size_t>(Class::HomingCarrier) + 1);
}

TEST(OlderAmmunitionTest, SomeClassesDoMoreThanDamage) {
    using Reading = float (*)(Ship & gunner, Ship & target);
    const Reading speed = [](Ship&, Ship& target) { return target.Body().Velocity().X; };
    const Reading drained = [](Ship&, Ship& target) { return FiringRange::Spent(target.Stats().Energy); };
    const Reading healed = [](Ship& gunner, Ship&) { return 100 - FiringRange::Damage(gunner); };
    const Reading spin = [](Ship&, Ship& target) { return target.Body().AngularVelocity(); };
    const Reading damage = [](Ship&, Ship& target) { return FiringRange::Damage(target); };
    const Reading recoil = [](Ship& gunner, Ship&) { return gunner.Body().Velocity().X; };
    const struct {
        Class Type;
        const char* Fields;
        Reading Read;
        float Expected;
    } cases[] = {
        {Class::Common, "'Impulse': 2", speed, 1 + 2},
        {Class::Common, "'Impulse': 2", damage, 10 + 20},
        {Class::Common, "'Recoil': 2", recoil, -2},
        {Class::Common, "'Recoil': 2, 'IgnoresShipVelocity': true", recoil, 0},
        {Class::Immobilizer, "'Impulse': 0", speed, 1 - 0.4f / std::sqrt(10.0f)},
        {Class::PlasmaWeb, "'Impulse': 0", speed, std::exp(-2 * 0.4f)},
        {Class::Singularity, "'Impulse': 0", spin, 180 * 0.4f / std::sqrt(10.0f)},
        {Class::Emp, "'Impulse': 0", drained, 50},
        {Class::EnergySiphon, "'Impulse': 0", drained, 4 * 5 * 0.4f},
        {Class::VampiricRay, "'Impulse': 0", healed, 4},
        {Class::SmallVampiricRay, "'Impulse': 0", healed, 0.4f},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(testing::Message() << static_cast<int>(test.Type) << test.Fields);
        OlderShot range(test.Type, test.Fields);
        const auto target = range.AddTarget({4, 0}, {UnitClass::Ship, UnitSide::Enemy}, {1, 0});
        range.Gunner->Stats().Armor.Take(100);
        range.Shoot();
        EXPECT_NEAR(test.Read(*range.Gunner, *target), test.Expected, std::abs(test.Expected) * 0.06f);
    }
}

TEST(OlderAmmunitionTest, ARepairRayMendsAnAlly) {
    OlderShot range(Class::RepairRay);
    const auto ally = range.AddTarget({4, 0}, {UnitClass::Ship, UnitSide::Ally});
    ally->Stats().Armor.Take(100);
    range.Shoot();
    EXPECT_NEAR(range.Damage(*ally), 96, 0.3f);
}

TEST(OlderAmmunitionTest, ATractorBeamTowsItsTargetAndASiphonStaysOnIt) {
    OlderShot tractor(Class::TractorBeam);
    tractor.AddTarget({9, 0}, {UnitClass::Ship, UnitSide::Enemy}, {10, 0});
    tractor.Shoot();
    EXPECT_NEAR(tractor.Gunner->Body().Velocity().X, 5, 0.1f);

    OlderShot siphon(Class::EnergySiphon);
    const auto crossing = siphon.AddTarget({6, 0}, {UnitClass::Ship, UnitSide::Enemy}, {0, 10});
    siphon.Shoot();
    EXPECT_NEAR(siphon.Damage(*crossing), 4, 0.3f);
}

TEST(OlderAmmunitionTest, ABombThatHitsInItsLastStepExplodesOnce) {
    for (float distance = 11; distance < 11.7f; distance += 0.1f) {
        OlderShot range(Class::Bomb);
        const auto target = range.AddTarget({distance, 0});
        range.Shoot();
        EXPECT_NEAR(range.Damage(*target), 10, 0.01f) << distance;
    }
}
