#include "editor/stats/ComponentStatLines.h"
#include "editor/stats/ShipStatLines.h"
#include "editor/Workshop.h"
#include "services/ServicesContext.h"

#include <gmock/gmock.h>

using namespace ShipEditor;
using namespace GameDatabase;
using testing::Contains;

namespace ShipEditor {

void PrintTo(const StatLine& line, std::ostream* out) {
    *out << line.Key << ' ' << line.Value << (line.IsFault ? " (fault)" : "");
}

} // namespace ShipEditor

namespace {

class StatLinesTest : public testing::Test {
protected:
    Constructor::ComponentInfo Info(int id) const { return Constructor::ComponentInfo(*Records.Find<Component>(id)); }
    StatLines Describe(int id) { return GetDescription({Info(id), 9}, Texts, Settings()); }
    const LocalizationSettings& Settings() const { return Records.Settings<LocalizationSettings>(); }

    TextDatabase Records{{
        R"({"ItemType": 11, "Id": 1, "ArmorPoints": -1.234, "ArmorRepairRate": -1, "WeaponRangeModifier": 0.25, "Weight": 12.5})",
        R"({"ItemType": 11, "Id": 2})",
        R"({"ItemType": 11, "Id": 3, "EnergyRechargeRate": -6, "ShieldPoints": 50})",
        R"({"ItemType": 11, "Id": 4, "EnergyRechargeRate": 8})",
        R"({"ItemType": 1, "Id": 1, "ComponentStatsId": 1, "Layout": "1"})",
        R"({"ItemType": 1, "Id": 2, "ComponentStatsId": 2, "Layout": "1", "DroneBayId": 1, "DroneId": 1})",
        R"({"ItemType": 1, "Id": 3, "ComponentStatsId": 3, "Layout": "1"})",
        R"({"ItemType": 1, "Id": 4, "ComponentStatsId": 4, "Layout": "1"})",
        R"({"ItemType": 1, "Id": 5, "ComponentStatsId": 2, "Layout": "1", "Name": "Sting", "WeaponId": 1})",
        R"({"ItemType": 3, "Id": 1})",
        R"({"ItemType": 5, "Id": 1, "Capacity": 3, "Range": 12, "DamageMultiplier": 1.25, "DefenseMultiplier": 1.0000001,
            "SpeedMultiplier": 1})",
        R"({"ItemType": 6, "Id": 1, "Layout": "111111111"})",
        R"({"ItemType": 8, "Id": 1, "ShipId": 1, "Components": [{"ComponentId": 1}, {"ComponentId": 5}]})",
        R"({"ItemType": 25, "Id": 1, "Triggers": [{"EffectType": 2, "Ammunition": 2}]})",
        R"({"ItemType": 25, "Id": 2, "ImpactType": 2, "Effects": [{"Type": 1, "Power": 9}, {"DamageType": 3, "Power": 4}]})",
        R"({"ItemType": 100, "Id": 0, "BaseEnergyRechargeRate": 0, "DefaultWeightPerCell": 20, "MinimumWeightPerCell": 10})",
    }};
    ServicesContext Device;
    const Services::Localization& Texts = Device.Get<Services::Localization>();
};

TEST_F(StatLinesTest, AComponentShowsWhatItChanges) {
    EXPECT_EQ(Describe(1), (StatLines{{"$HitPoints", "-1.23"}, {"$RangeModifier", "+25%"}, {"$Weight", "12"}}));
    EXPECT_EQ(Describe(2), (StatLines{{"$DroneBayCapacity", "3"},
                                      {"$DroneDamageModifier", "+25%"},
                                      {"$DroneRangeModifier", "12.00"},
                                      {"$WeaponType", "Sting"}}));
}

TEST_F(StatLinesTest, AWeaponHasOneLineForEachKindOfDamage) {
    const Constructor::WeaponInfo salvo{.Damage = {.Kinetic = 12.5f, .Shield = -3, .EnergyDrain = -1},
                                        .Dps = {.Kinetic = 99,
                                                .Corrosive = 2,
                                                .EnergyDrain = 7,
                                                .Effects = Constructor::WeaponSpecialEffect::SlowTarget},
                                        .Magazine = 4,
                                        .FireRate = 2,
                                        .Impulse = 0.5f};
    EXPECT_EQ(GetWeaponDescription(salvo, Settings()), (StatLines{{"$KineticDamage", "12.5\u04454"},
                                                                  {"$WeaponDPS", "2\u04454"},
                                                                  {"$WeaponShieldRecharge", "3\u04454"},
                                                                  {"$WeaponEnergyDrainPerSec", "7\u04454"},
                                                                  {"$EffectSlowTarget", ""},
                                                                  {"$WeaponImpulse", "500"}}));

    const Constructor::WeaponInfo beam{
        .Dps = {.Heat = 8}, .Magazine = 1, .Continuous = true, .EnergyCost = 5, .FireRate = 4};
    EXPECT_EQ(GetWeaponDescription(beam, Settings()),
              (StatLines{{"$HeatDPS", "8"}, {"$WeaponEPS", "5"}, {"$WeaponCooldown", "0.25"}}));
}

TEST_F(StatLinesTest, AHarmlessShellShowsTheDamageOfWhatItSpawns) {
    EXPECT_EQ(
        GetWeaponDamageText(*Records.Find<Ammunition>(1), {.DamageMultiplier = Common::StatMultiplier(0.5f)}, Texts),
        (StatLines{{"$DamageType", "-"}, {"$WeaponDPS", "6"}}));
}

TEST_F(StatLinesTest, AConsumerThatTheShipCannotFeedGivesNothingAndIsAFault) {
    TestStock stock;
    stock.Parts = {{3, 2}, {4, 1}};
    const auto hull = std::make_shared<Constructor::ShipModel>(*Records.Find<Ship>(1), &Records);
    stock.Edited = std::make_shared<Constructor::CommonShip>(hull, Constructor::SharedComponents());
    ShipEditorModel editor(stock);
    int x = 0;
    for (const int id : {3, 3, 4}) editor.TryInstallComponent(ShipElementType::Ship, {x++, 0}, Info(id), {});

    const ShipStatLines lines(CalculateStats(editor, Records.Settings<ShipSettings>()));
    EXPECT_THAT(lines.Hull, Contains(StatLine{"$ShieldPoints", "50"}));
    EXPECT_THAT(lines.Hull, Contains(StatLine{"$Weight", "180"}));
    EXPECT_THAT(lines.Power, Contains(StatLine{"$RechargeRate", "-4.00", true}));
    EXPECT_THAT(lines.Summary, Contains(StatLine{"$Velocity", "0.0", true}));
    EXPECT_TRUE(lines.Weapons.empty());
}

} // namespace
