/*
 * Checks which requirements a ship meets, by hanging each one on a node that otherwise always
 * succeeds and looking at the result of a single tick. A new pilot is built for every question, so
 * the answer reflects the ship's equipment and AI level at that moment. One test goes through
 * lists, levels and numeric limits on an unchanged ship, and the other adds one system after
 * another and asks before and after.
 */
#include "combat/ai/tree/TreeFixture.h"
#include "combat/devices/oneshot/CloningDevice.h"

using namespace Combat;
using namespace TreeText;
using GameDatabase::AiDifficultyLevel;
using GameDatabase::WeaponClass;

namespace {

struct TreeRequirementsTest : TreeFixture {
    // An unmet requirement must still yield a pilot, since Fly() dereferences what it gets. The
    // refusal shows only in the result of the tick.
    bool Holds(Ship& ship, const Json& requirement, int aiLevel = 100) {
        auto& pilot = Fly(ship, Leaf(Kind::Success, {{"Requirement", requirement}}), AiSettings::FromAiLevel(aiLevel));
        return Tick(pilot) == State::Success;
    }
};

TEST_F(TreeRequirementsTest, ListsLevelsAndNumbersOfTheShip) {
    // These answers are those of Self. For a drone the second one holds too, as the last line of
    // this test checks.
    const Json yes = Leaf(Need::Empty);
    const Json no = Leaf(Need::IsDrone);
    const auto list = [](Need need, std::vector<Json> items) { return Leaf(need, {{"Requirements", items}}); };
    const auto medium = [](Need need) { return Leaf(need, {{"DifficultyLevel", AiDifficultyLevel::Medium}}); };
    const auto value = [](Need need, float limit) { return Leaf(need, {{"Value", limit}}); };
    Self->Stats().RammingDamageMultiplier = 2;

    // The levels 49, 50, 79 and 80 mark the edges of Medium: it covers 50 to 79, and as a minimum
    // it also admits 80. Limits differ at equality: a ramming multiplier of 2 meets a limit of 2,
    // but the limit of 5 for maneuverability is not met where 4.9 is.
    const struct {
        Json Requirement;
        bool Holds;
        int AiLevel = 100;
    } cases[] = {
        {list(Need::Any, {}), false},
        {list(Need::Any, {no, yes}), true},
        {list(Need::All, {}), true},
        {list(Need::All, {yes, no}), false},
        {list(Need::None, {no, no}), true},
        {list(Need::None, {no, yes}), false},
        {medium(Need::MinAiLevel), false, 49},
        {medium(Need::MinAiLevel), true, 80},
        {medium(Need::AiLevel), true, 50},
        {medium(Need::AiLevel), true, 79},
        {medium(Need::AiLevel), false, 80},
        {Leaf(Need::SizeClass, {{"SizeClass", Self->Specification().Stats.ShipModel().SizeClass}}), true},
        {Leaf(Need::SizeClass, {{"SizeClass", GameDatabase::SizeClass::Titan}}), false},
        {Leaf(Need::HasEngine), true},
        {value(Need::HasHighManeuverability, 4.9f), true},
        {value(Need::HasHighManeuverability, 5), false},
        {value(Need::HasHighRammingDamage, 2), true},
        {value(Need::HasHighRammingDamage, 2.1f), false},
        {value(Need::HasKineticResistance, 0), true},
        {value(Need::HasKineticResistance, 0.9f), false},
    };
    for (const auto& test : cases)
        EXPECT_EQ(Holds(*Self, test.Requirement, test.AiLevel), test.Holds) << test.Requirement << test.AiLevel;
    EXPECT_TRUE(Holds(*AddDrone(*Self, {0, 5}), no));
}

TEST_F(TreeRequirementsTest, EachHoldsOnceTheShipHasTheSystemForIt) {
    const std::pair<Json, Gun> cases[] = {
        {Leaf(Need::HasAnyWeapon), {.Capability = WeaponCapability::None, .Range = 100}},
        {Leaf(Need::HasLongRangeWeapon, {{"Value", 30}}), {}},
        {Leaf(Need::CanRepairAllies), {.Capability = WeaponCapability::RepairAlly | WeaponCapability::DamageEnemy}},
        {Leaf(Need::CanRechargeAllies), {.Capability = WeaponCapability::RechargeAlly}},
        {Leaf(Need::HasChargeableWeapon), {.Class = WeaponClass::RequiredCharging}},
        {Leaf(Need::HasRemotelyControlledWeapon), {.Class = WeaponClass::Manageable}},
        {Leaf(Need::HasHarpoon), {.Shot = Behavior::Harpoon}},
        {Leaf(Need::HasHighRecoilWeapon), {.Recoil = 2}},
    };
    // Guns pile up on the ship, so the order of the cases matters: no gun may satisfy a
    // requirement listed after its own. The first gun reaches 100 but has no capability, and the
    // long range of 30 is still denied until the second gun, with its default range of 30, is
    // mounted.
    for (const auto& [requirement, gun] : cases) {
        EXPECT_FALSE(Holds(*Self, requirement)) << requirement;
        Arm(*Self, gun);
        EXPECT_TRUE(Holds(*Self, requirement)) << requirement;
    }

    EXPECT_FALSE(Holds(*Self, Leaf(Need::HasDrones)));
    // The null pointer is an extra argument that Equip() hands on to the device's constructor
    // after the device data.
    Equip<CloningDevice>(*Self, GameDatabase::DeviceClass::ClonningCenter, 0, nullptr);
    EXPECT_TRUE(Holds(*Self, Leaf(Need::HasDrones)));
}

} // namespace
