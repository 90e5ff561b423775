/*
 * Fires weapons made from random or broken records and checks that positions stay finite, that
 * bullets stay limited and that problems are logged just once. The records are written as text and
 * handed to a FiringRange, which is then armed with either the current or the older kind of
 * ammunition. After that the trigger is held while the battle runs, and the units, the damage or
 * the log are examined. The random records depend on a seed alone, so a failing round can be
 * repeated.
 */
#include "combat/factories/bullets/BulletFamily.h"
#include "combat/weapons/FiringRange.h"
#include "support/ExpectedErrors.h"
#include "support/RecordingLog.h"

using namespace Combat;

namespace {

// Writes records whose numbers are 0, tiny, ordinary or beyond their bounds, where the database takes the largest.
class OddRecords {
public:
    // All records draw from this one generator, so the order of the calls decides what they
    // contain. An additional pick changes everything after it.
    explicit OddRecords(int seed) : _random(seed) {}

    std::string Weapon() {
        auto fields = Kind("WeaponClass", 6);
        fields += Numbers({"FireRate", "Spread", "EffectSize"});
        return Records::Weapon(fields + "'VisualEffect': 1, 'Magazine': " + Pick({"0", "1", "3"}));
    }

    // The first kind of ammunition spawns the second.
    std::string Ammunition(int id) {
        std::string fields = "'Body': {";
        fields += Numbers({"Size", "Length", "Velocity", "ParentVelocityEffect", "Range", "Lifetime", "Weight"});
        fields += Switches({"AttachedToParent", "FriendlyFire"});
        fields += "'HitPoints': " + Pick({"0", "999999999"});
        fields += ", 'BulletPrefab': " + std::to_string(100 + _random.Next(12)) + "}, 'Controller': {";
        fields += Kind("Type", 7);
        fields += Numbers({"StartingVelocityModifier", "Lifetime"});
        fields += Switches({"IgnoreRotation", "SmartAim"});
        fields += Formulas({"X", "Rotation", "Size", "Length"});
        fields += "'Y': '0'}, " + Kind("ImpactType", 3) + "'Effects': [";
        // Each end closes one effect. The second one also closes the list and opens that of the
        // triggers, so two effects are followed by three triggers.
        for (const char* end : {"}, ", "}], 'Triggers': ["}) {
            fields += "{" + Kind("Type", 20);
            fields += Numbers({"Power", "Factor"}) + "'DamageType': 2" + end;
        }
        for (const char* end : {"}, ", "}, ", "}]"}) {
            fields += "{" + Kind("Condition", 9);
            fields += Kind("EffectType", 6);
            fields += Numbers({"Cooldown", "Size", "Lifetime", "PowerMultiplier", "RandomFactor"});
            fields += Switches({"SyncLifetimeWithBullet", "OncePerCollision"});
            fields +=
                Formulas({"Rotation", "OffsetX"}) + (id == 1 ? "'Ammunition': 2, " : "") + "'VisualEffect': 1" + end;
        }
        return Records::Ammunition(id, fields);
    }

    std::string OlderAmmunition(int id, int type) {
        auto fields = Numbers({"Impulse", "Recoil", "Size", "AreaOfEffect", "Damage", "Range", "Velocity", "LifeTime"});
        // As with the newer kind, only the first ammunition leads to the second, so the chain ends
        // there.
        fields += "'HitPoints': " + Pick({"0", "999999999"}) + (id == 1 ? ", 'CoupledAmmunitionId': 2" : "");
        return Records::OlderAmmunition(id, fields + ", 'AmmunitionClass': " + std::to_string(type));
    }

private:
    std::string Pick(const std::vector<std::string>& values) { return Common::RandomElement(values, _random); }
    // The text ends in a comma, as it does in Fields. The caller has to add another field after it
    // to keep the record well-formed.
    std::string Kind(const std::string& key, int count) {
        return "'" + key + "': " + std::to_string(_random.Next(count)) + ", ";
    }
    std::string Fields(const std::vector<std::string>& keys, const std::vector<std::string>& values) {
        std::string fields;
        for (const auto& key : keys) fields += "'" + key + "': " + Pick(values) + ", ";
        return fields;
    }
    // Tiny numbers are dangerous as divisors: 8 / 1e-38 is 8e38, beyond the largest float of about
    // 3.4e38. Doubling 3e38 goes beyond it as well.
    std::string Numbers(const std::vector<std::string>& keys) { return Fields(keys, {"0", "1e-38", "8", "3e38"}); }
    std::string Switches(const std::vector<std::string>& keys) { return Fields(keys, {"true", "false"}); }
    std::string Formulas(const std::vector<std::string>& keys) {
        // By the rules of floating point the last two formulas give infinity and not-a-number,
        // which must not reach a body.
        return Fields(keys, {"'0'", "'1'", "'0 - 5'", "'1.0 / 0.0'", "'0.0 / 0.0'"});
    }

    Common::Random _random;
};

// The assertions return from this function only, so the caller goes on with its own checks after a
// failure.
void FireAndExpectNumbers(FiringRange& range) {
    const auto target = range.AddTarget({3, 0}, {UnitClass::Ship, UnitSide::Enemy}, {0, 1});
    // Both ships get enough armor to outlast extreme damage, so the gunner can go on firing and
    // the target can go on being hit.
    target->Stats().Armor = ResourcePool::HitPoints(1e30f);
    range.Gunner->Stats().Armor = ResourcePool::HitPoints(1e30f);
    for (int step = 0; step < 20; ++step) {
        // The trigger is held for 10 steps and released for another 10, so weapons that fire on
        // release and bullets that run out are covered as well.
        range.Gunner->Controls().SetSystem(0, step < 10);
        range.Run(Scene::StepLength);
        for (const auto& unit : range.Scene().Units()) {
            const auto& body = unit->Body();
            ASSERT_TRUE(IsFinite(body.WorldPosition()) && IsFinite(body.WorldVelocity()));
            ASSERT_TRUE(std::isfinite(body.WorldRotation()) && std::isfinite(body.WorldScale()));
            // A unit may have no view. If either number is not-a-number, so is the sum, and one
            // test covers both; a single infinite value is allowed here.
            ASSERT_FALSE(unit->View() && std::isnan(unit->View()->Life + unit->View()->Size));
        }
    }
}

} // namespace

TEST(BadAmmunitionTest, ExtremeNumbersLeaveTheBattleSound) {
    // 4 and 33 have no common factor, so the 33 rounds with older ammunition meet each remainder
    // from 0 to 32 exactly once: seeds 0, 4 ... 32, 36 give 0, 4 ... 32, 3.
    constexpr int Rounds = 4 * 33; // Every fourth is for one of the older classes, or for an unknown one.
    for (int seed = 0; seed < Rounds; ++seed) {
        OddRecords odd(seed);
        // The braces matter: their elements are evaluated from left to right, so a seed always
        // gives the same records.
        const std::vector records{odd.Weapon(), odd.Ammunition(1), odd.Ammunition(2), odd.OlderAmmunition(1, seed % 33),
                                  odd.OlderAmmunition(2, seed % 31)};
        SCOPED_TRACE(testing::PrintToString(records));
        FiringRange range(records);
        if (seed % 4 == 0)
            range.ArmWithOlderAmmunition();
        else
            range.Arm();
        FireAndExpectNumbers(range);
    }
}

TEST(BadAmmunitionTest, BulletsWithoutEndStopAtALimitAndAreLoggedOnce) {
    const std::string body = "'Body': {'Size': 0.1, 'Velocity': 50, 'Lifetime': 0.05, 'ParentVelocityEffect': 1000}";
    // The bullet spawns 1000 of its own kind each time. Without a limit, two generations would
    // already make a million.
    const auto spawn = [](int condition) {
        return "{'EffectType': 2, 'Ammunition': 1, 'Quantity': 1000, 'Size': 100, 'PowerMultiplier': 3e38, "
               "'Condition': " +
               std::to_string(condition) + "}";
    };
    // Each case is endless in its own way: a huge magazine, two triggers with one condition, a
    // trigger with another condition, and older ammunition that is coupled to itself.
    const std::pair<std::string, std::string> cases[] = {
        {"'WeaponClass': 4, 'Magazine': 999999999, 'FireRate': 1", Records::Ammunition(1, body)},
        {"'FireRate': 1", Records::Ammunition(1, body + ", 'Triggers': [" + spawn(1) + ", " + spawn(1) + "]")},
        {"'FireRate': 1", Records::Ammunition(1, body + ", 'Triggers': [" + spawn(8) + "]")},
        {"'FireRate': 1", Records::OlderAmmunition(1, "'AmmunitionClass': 13, 'CoupledAmmunitionId': 1")},
    };
    for (const auto& [weapon, ammunition] : cases) {
        SCOPED_TRACE(ammunition);
        const ExpectedErrors errors{"too many bullets"};
        FiringRange range({Records::Weapon(weapon), ammunition});
        // The database tells which kind of ammunition the case has written, as both use the id 1.
        if (range.Database.Find<GameDatabase::Ammunition>(1))
            range.Arm();
        else
            range.ArmWithOlderAmmunition();
        FireAndExpectNumbers(range);
        EXPECT_LE(std::ssize(range.Bullets()), BulletFamily::MostBullets);
        // The limit is met again and again during the run, but it may be reported only once.
        EXPECT_EQ(errors.Count("too many bullets"), 1);
    }
}

TEST(BadAmmunitionTest, WhatIsMissingOrUnknownIsLoggedOnceAndTheRestWorks) {
    const std::string flight = "'Size': 1, 'Velocity': 30, 'Range': 10";
    const auto withLook =
        Records::Ammunition(1, "'Effects': [{'Power': 1}], 'Body': {'BulletPrefab': 1, " + flight + "}");
    const auto look = [](const char* fields) {
        return Records::Record(GameDatabase::ItemType::BulletPrefab, 1, fields);
    };
    const auto gun = Records::Weapon("'FireRate': 10");
    const struct {
        std::vector<std::string> Records;
        // Tells whether the shots still do damage. A missing image, shot effect or hit effect
        // costs only the looks, while the two cases with the unknown value 77 do none.
        bool Hits;
    } cases[] = {
        {{gun, withLook, look("'Shape': 77")}, false},
        {{gun, withLook, look("'Image': 'nowhere'")}, true},
        {{Records::Weapon("'FireRate': 10, 'ShotEffectPrefab': 'nowhere'"), withLook, look("'Shape': 0")}, true},
        {{gun, Records::Ammunition(1, "'Effects': [{'Power': 1}], 'Body': {" + flight + R"(},
              'Triggers': [{'Condition': 3, 'EffectType': 1, 'VisualEffect': 1, 'ColorMode': 77}])")},
         false},
        {{gun,
          Records::OlderAmmunition(1, flight + ", 'Damage': 1, 'BulletPrefab': 'none', 'HitEffectPrefab': 'none'")},
         true},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(testing::PrintToString(test.Records));
        FiringRange range(test.Records);
        const auto target = range.AddTarget({4, 0});
        // The log starts after the range has been built, so it holds only what is written from the
        // arming on.
        RecordingLog log;
        if (range.Database.Find<GameDatabase::Ammunition>(1))
            range.Arm();
        else
            range.ArmWithOlderAmmunition();
        range.HoldTrigger(0.6f);
        EXPECT_EQ(range.Damage(*target) > 0, test.Hits);
        // The trigger is held for 0.6 s at 10 shots a second, so the same problem comes up several
        // times and must still give a single line.
        EXPECT_EQ(std::ranges::count(log.Lines(), '\n'), 1) << log.Lines();
    }
}
