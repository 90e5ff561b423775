#include "database/Database.h"
#include "database/records/All.h"
#include "engine/platform/Files.h"
#include "support/ProjectFolder.h"
#include "support/RecordingLog.h"

#include <gtest/gtest.h>

#include <map>
#include <nlohmann/json.hpp>
#include <regex>

using namespace GameDatabase;

namespace {

// What stands in assets/Database, loaded as the game does it.
class ContentTest : public testing::Test {
protected:
    ContentTest() : _database(std::make_unique<BuiltInSource>(ProjectFolder() + "/assets/Database"), "") {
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

// The game passes over a second file with the same id, over keys that it does not know, and over sounds and single
// references that lead nowhere. In our own content each of them is a slip.
TEST_F(ContentTest, NothingIsPassedOver) {
    struct Files : ContentReceiver {
        void LoadJson(const std::string& name, const std::string& text) override {
            auto record = nlohmann::json::parse(text);
            const ItemType type = record.value("ItemType", ItemType());
            const auto id = ItemText(type, type < ItemType::ShipSettings ? record.value("Id", 0) : 0);
            EXPECT_TRUE(Records.emplace(id, std::move(record)).second) << id << " again: " << name;
        }
        void LoadLocalization(const std::string&, std::string) override {}
        void LoadImage(const std::string&, MediaFile) override {}
        void LoadAudioClip(const std::string&, MediaFile) override {}
        std::map<std::string, nlohmann::json> Records;
    } files;
    BuiltInSource(ProjectFolder() + "/assets/Database").LoadContent(files);

    // The records say what each key is.
    std::multimap<std::string, std::string> kindsByKey;
    const std::regex field(R"re((?:const (?:GameDatabase::)?(\w+)\* \w+ = )?\b[A-Z]\w+\(\s*"(\w+)")re");
    for (const auto& header : Engine::ListFiles(ProjectFolder() + "/src/database/records")) {
        const auto text = Engine::ReadFile(header).value();
        for (std::sregex_iterator found(text.begin(), text.end(), field), end; found != end; ++found)
            kindsByKey.emplace((*found)[2], (*found)[1]);
    }
    for (const auto* key : {"ItemType", "Id", "Disabled", "x", "y"}) kindsByKey.emplace(key, "");

    const std::function<void(const std::string&, const nlohmann::json&)> check = [&](auto& record, auto& json) {
        if (json.is_array())
            for (const auto& element : json) check(record, element);
        if (!json.is_object()) return;
        for (const auto& [key, value] : json.items()) {
            const auto [first, last] = kindsByKey.equal_range(key);
            EXPECT_NE(first, last) << record << " has an unknown " << key;
            const bool leadsSomewhere = std::any_of(first, last, [&, id = value.dump()](const auto& kind) {
                return kind.second.empty() || files.Records.contains(kind.second + "_" + id);
            });
            EXPECT_TRUE(leadsSomewhere || !value.is_number() || value == 0) << record << ": " << key << " " << value;
            if (key.ends_with("Sound") || key == "AudioClip") {
                const auto file = "/assets/Sounds/" + AudioClipId(value.template get<std::string>()).Id + ".ogg";
                EXPECT_TRUE(std::filesystem::exists(ProjectFolder() + file)) << record << " misses " << file;
            }
            check(record, value);
        }
    };
    for (const auto& [id, record] : files.Records) check(id, record);
}

// Markets, loot, tutorials and the winter holidays ask for these by number and take no "no" for an answer.
TEST_F(ContentTest, WhatTheGameNamesByNumberIsThere) {
    const auto expect = [&]<class T>(const T&, std::initializer_list<int> ids) {
        for (const int id : ids) EXPECT_TRUE(_database.Find<T>(id)) << ItemText(T::RecordType, id);
    };
    expect(Ship(), {83});
    expect(ShipBuild(), {34, 39, 41, 45, 47, 51, 56, 61, 66, 72, 81, 88, 93, 216, 218, 220, 226, 232});
    expect(Component(), {52, 65, 76, 85, 96, 213, 215, 219, 220});
    expect(Device(), {18});
    expect(QuestItem(), {5, 6, 7, 11, 12, 13, 14, 16, 25});
    expect(Technology(), {264, 277, 278, 279, 280, 281, 282});
    expect(Faction(), {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12});
}

// A formula that does not compile logs an error, which fails the test.
TEST_F(ContentTest, EveryFormulaCompiles) {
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
}

} // namespace
