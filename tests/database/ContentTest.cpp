#include "database/Database.h"
#include "database/records/All.h"
#include "RecordingLog.h"

#include <gtest/gtest.h>

#include <map>
#include <nlohmann/json.hpp>

using namespace GameDatabase;

namespace {

// What stands in assets/Database, loaded as the game does it.
class ContentTest : public testing::Test {
protected:
    ContentTest() : _database(std::make_unique<BuiltInSource>(PROJECT_FOLDER "/assets/Database"), "") {
        std::string error;
        EXPECT_TRUE(_database.TryLoad("", error)) << error;
    }

    RecordingLog _log;
    Database _database;
};

TEST_F(ContentTest, LoadsWithoutAComplaint) {
    EXPECT_EQ(_log.Lines(), "");
    EXPECT_FALSE(_database.All<Ship>().empty());
}

// A file whose id another one has already is left out without a word, so it would only be missed in play.
TEST_F(ContentTest, NoFileIsLeftOut) {
    struct Receiver : ContentReceiver {
        void LoadJson(const std::string& name, const std::string& text) override {
            const auto record = nlohmann::json::parse(text);
            const int type = record.value("ItemType", 0);
            const auto [first, isNew] = Files.emplace(std::pair(type, type < 100 ? record.value("Id", 0) : 0), name);
            EXPECT_TRUE(isNew) << name << " and " << first->second << " are the same record";
        }
        void LoadLocalization(const std::string&, std::string) override {}
        void LoadImage(const std::string&, MediaFile) override {}
        void LoadAudioClip(const std::string&, MediaFile) override {}
        std::map<std::pair<int, int>, std::string> Files;
    } receiver;
    BuiltInSource(PROJECT_FOLDER "/assets/Database").LoadContent(receiver);
}

TEST_F(ContentTest, EveryFormulaCompiles) {
    testing::internal::CaptureStderr();
    for (const auto* rules : _database.All<CombatRules>()) CombatRulesAdapter(*rules, 10, false);
    for (const auto* upgrade : _database.All<StatUpgradeTemplate>())
        for (const auto& cost : {upgrade->Stars, upgrade->Credits, upgrade->Resources}) cost(1);
    for (const auto* ammunition : _database.All<Ammunition>()) {
        if (const auto* curve = ammunition->Controller.Form.As<BulletController_Parametric>())
            for (const auto& formula : {curve->X, curve->Y, curve->Rotation, curve->Size, curve->Length}) formula(1);
        for (const auto& trigger : ammunition->Triggers)
            if (const auto* spawn = trigger.Form.As<BulletTrigger_SpawnBullet>()) {
                spawn->GetOffset(0);
                spawn->GetRotation(0);
            }
    }

    const auto& galaxy = _database.Settings<GalaxySettings>();
    EXPECT_GT(galaxy.EnemyLevel(500), galaxy.EnemyLevel(1));
    EXPECT_GT(galaxy.ShipMinSpawnDistance(SizeClass::Titan), galaxy.ShipMinSpawnDistance(SizeClass::Frigate));
    EXPECT_GE(_database.Settings<FactionsSettings>().StarbaseInitialDefense(10), 1);
    EXPECT_GE(_database.Settings<ExplorationSettings>().GasCloudDPS(10), 1);
    EXPECT_GE(_database.Settings<SpecialEventSettings>().ConvertCreditsToSnowflakes(10), 1);
    const auto& skills = _database.Settings<SkillSettings>();
    EXPECT_GT(skills.FuelTankCapacity(1), skills.CraftingLevelReduction(1));
    for (const auto& formula :
         {skills.AttackBonus, skills.DefenseBonus, skills.ShieldStrengthBonus, skills.ShieldRechargeBonus,
          skills.ExperienceBonus, skills.FlightSpeed, skills.FlightRange, skills.ExplorationLootBonus,
          skills.HeatResistance, skills.KineticResistance, skills.EnergyResistance, skills.MerchantPriceFactor,
          skills.CraftingPriceFactor})
        EXPECT_GT(formula(1), 0);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "");
}

} // namespace
