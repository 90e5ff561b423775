#include "database/records/All.h"
#include "engine/platform/Files.h"
#include "support/ProjectFolder.h"
#include "support/RecordingLog.h"
#include "support/TemporaryFolder.h"
#include "support/TextDatabase.h"

#include <gtest/gtest.h>

using namespace GameDatabase;

namespace {

// Mods that were made for earlier versions, loaded from their folder as the game does it.
class OldMods : public testing::Test {
protected:
    OldMods() { Engine::WriteFile(_folder.Path / "v1.3/a.json", R"({"ItemType": 12, "Id": 7})"); }

    // The error, or nothing.
    std::string Load(const std::string& version, const std::vector<std::string>& records) {
        std::filesystem::remove_all(_folder.Path / "mods");
        int count = 100;
        for (const auto& record : records)
            Engine::WriteFile(_folder.Path / "mods/old" / (std::to_string(++count) + ".json"), record);
        if (!version.empty())
            Engine::WriteFile(_folder.Path / "mods/old/settings.json", R"({"ItemType": 102, )" + version + "}");
        _database.LookForMods();
        std::string error;
        _database.TryLoad("old", error);
        return error;
    }
    std::string File(const std::string& name) const { return (_folder.Path / "mods/old" / name).string(); }

    const TemporaryFolder _folder;
    RecordingLog _log;
    TextDatabase _database{{R"({"ItemType": 101, "StartingInventory": 1001})", R"({"ItemType": 16, "Id": 1001})"},
                           _folder.Path / "mods",
                           _folder.Path / "v1.3"};
};

TEST_F(OldMods, ShipsOfTheFirstVersionAreStillThemselves) {
    ASSERT_EQ(Load("",
                   {
                       R"({"ItemType": 14, "Id": 1, "Hidden": true, "Hostile": true})",
                       R"({"ItemType": 2, "Id": 3})",
                       R"({"ItemType": 6, "Id": 1, "ShipCategory": 4, "Layout": "40404",
                               "Barrels": [{"PlatformType": 2}, {"AutoAimingArc": 7}, null],
                               "EngineSize": 0.5, "EnginePosition": {"x": 1}, "Engines": [{"Size": 1}],
                               "Regeneration": true, "BaseWeightModifier": 2, "BuiltinDevices": [3]})",
                       R"({"ItemType": 6, "Id": 2, "ShipCategory": 2, "Features": {"VelocityBonus": 1},
                               "VisualEffects": {"LeaveWreck": 2}})",
                       R"({"ItemType": 6, "Id": 3, "ShipRarity": 3})",
                       R"({"ItemType": 8, "Id": 1, "ShipId": 1, "BuildFaction": -1})",
                       R"({"ItemType": 8, "Id": 2, "ShipId": 2, "DifficultyClass": 2})",
                       R"({"ItemType": 8, "Id": 3, "ShipId": 3})",
                       R"({"ItemType": 8, "Id": 4, "ShipId": 1, "NotAvailableInGame": true})",
                       R"({"ItemType": 11, "Id": 1, "AlterWeaponPlatform": 1})",
                       R"({"ItemType": 12, "Id": 6})",
                   }),
              "");

    const auto& faction = *_database.Find<Faction>(1);
    EXPECT_TRUE(faction.NoTerritories && faction.NoWanderingShips && faction.HideFromMerchants);
    EXPECT_TRUE(faction.HideResearchTree && faction.NoMissions);

    const auto& base = *_database.Find<Ship>(1);
    EXPECT_EQ(base.ShipType, ShipType::Starbase);
    EXPECT_EQ(base.SizeClass, SizeClass::Starbase);
    ASSERT_EQ(base.Barrels.size(), 3u);
    EXPECT_EQ(base.Barrels[0].AutoAimingArc, 80);
    EXPECT_EQ(base.Barrels[1].AutoAimingArc, 7);
    ASSERT_EQ(base.Engines.size(), 2u);
    EXPECT_EQ(base.Engines[1].Size, 0.5f);
    EXPECT_EQ(base.Engines[1].Position.X, 1);
    EXPECT_TRUE(base.Features.Regeneration);
    EXPECT_EQ(base.Features.ShipWeightBonus, 2);
    EXPECT_EQ(base.Features.BuiltinDevices[0], _database.Find<Device>(3));

    const auto& flagship = *_database.Find<Ship>(2);
    EXPECT_EQ(flagship.ShipType, ShipType::Flagship);
    EXPECT_EQ(flagship.Features.VelocityBonus, 1);
    EXPECT_EQ(flagship.VisualEffects.LeaveWreck, ToggleState::Default);

    std::string pilots;
    for (const auto* build : _database.All<ShipBuild>())
        pilots += std::string(build->AvailableForEnemy ? "enemy" : "") + (build->AvailableForPlayer ? "+player " : " ");
    EXPECT_EQ(pilots, "enemy+player enemy +player  ");
    EXPECT_EQ(_database.Find<ShipBuild>(1)->BuildFaction, &Faction::Empty());

    EXPECT_EQ(_database.Find<ComponentStats>(1)->AutoAimingArc, 360);
    ASSERT_EQ(_database.All<ComponentMod>().size(), 1u);
    EXPECT_EQ(_database.All<ComponentMod>()[0]->Id.Value, 7);
    EXPECT_EQ(_database.Settings<CombatSettings>().DefaultCombatRules, _database.Find<CombatRules>(1));
    // It has no settings of the galaxy, so the built-in ones stay.
    EXPECT_EQ(_database.Settings<GalaxySettings>().StartingInventory, _database.Find<LootModel>(1001));
    EXPECT_EQ(_log.Lines().substr(0, 39), "Database migration: v1.0 -> v1.1\nDataba");
}

TEST_F(OldMods, WhatANewPlayerOwnsBecomesLoot) {
    ASSERT_EQ(Load(R"("DatabaseVersionMinor": 5)", // without the first half of the number it counts as 1.0
                   {
                       R"({"ItemType": 101, "MaxEnemyShipsLevel": 1})",
                       R"({"ItemType": 101, "MaxEnemyShipsLevel": 2})",
                       R"({"ItemType": 16, "Id": 7, "Loot": {"Type": 2}})",
                       R"({"ItemType": 11, "Id": 1})",
                       R"({"ItemType": 1, "Id": 110, "ComponentStatsId": 1})",
                       R"({"ItemType": 1, "Id": 9, "ComponentStatsId": 1})",
                   }),
              "");
    const auto& galaxy = _database.Settings<GalaxySettings>();
    EXPECT_EQ(galaxy.MaxEnemyShipsLevel, 2);
    ASSERT_EQ(galaxy.StartingInventory, _database.Find<LootModel>(8));
    const auto* all = galaxy.StartingInventory->Loot.Form.As<LootContent_AllItems>();
    ASSERT_TRUE(all);
    ASSERT_EQ(all->Items.size(), 4u);
    EXPECT_EQ(all->Items[1].Loot.Form.As<LootContent_Money>()->MaxAmount, 100);
    const auto* component = all->Items[2].Loot.Form.As<LootContent_Component>();
    EXPECT_EQ(component->Component, _database.Find<Component>(9));
    EXPECT_EQ(component->MinAmount, 5);
}

TEST_F(OldMods, BulletsMoveAsTheirOldTypeSaid) {
    ASSERT_EQ(Load(R"("DatabaseVersion": 1, "DatabaseVersionMinor": 5)",
                   {
                       R"({"ItemType": 25, "Id": 1, "Body": {"Type": 1, "DetonateWhenDestroyed": false}})",
                       R"({"ItemType": 25, "Id": 2, "Body": {"Type": 2}, "Controller": {}})",
                       R"({"ItemType": 25, "Id": 3, "Body": {"Type": 3}})",
                       R"({"ItemType": 25, "Id": 4, "Body": {"Type": 4}})",
                       R"({"ItemType": 25, "Id": 5})",
                   }),
              "");
    const auto ammunition = _database.All<Ammunition>();
    const auto* missile = ammunition[0]->Controller.Form.As<BulletController_Homing>();
    ASSERT_TRUE(missile);
    EXPECT_EQ(missile->StartingVelocityModifier, 0.1f);
    EXPECT_EQ(ammunition[0]->Body.AiBulletBehavior, AiBulletBehavior::Homing);
    EXPECT_TRUE(ammunition[0]->Body.DetonateWhenDestroyed);
    EXPECT_EQ(ammunition[1]->Body.ParentVelocityEffect, 0);
    EXPECT_TRUE(ammunition[2]->Controller.Form.As<BulletController_Beam>());
    EXPECT_TRUE(ammunition[2]->Body.AttachedToParent);
    EXPECT_TRUE(ammunition[3]->Controller.Form.As<BulletController_Homing>()->IgnoreRotation);
    EXPECT_TRUE(ammunition[4]->Controller.Form.As<BulletController_Projectile>());
}

TEST_F(OldMods, ComponentsThatExcludeEachOtherShareATag) {
    const auto component = [](int id, const std::string& more) {
        return R"({"ItemType": 1, "ComponentStatsId": 1, "Id": )" + std::to_string(id) + ", " + more + "}";
    };
    ASSERT_EQ(Load(R"("DatabaseVersion": 1, "DatabaseVersionMinor": 6)",
                   {
                       R"({"ItemType": 11, "Id": 1})",
                       R"({"ItemType": 2, "Id": 1, "DeviceClass": 2})",
                       R"({"ItemType": 2, "Id": 2, "DeviceClass": 5})",
                       R"({"ItemType": 2, "Id": 3, "DeviceClass": 16})",
                       component(1, R"("Restrictions": {"UniqueComponentTag": "A", "MaxComponentAmount": 2})"),
                       component(2, R"("Restrictions": {"UniqueComponentTag": "A", "MaxComponentAmount": 3})"),
                       component(3, R"("Restrictions": {"UniqueComponentTag": "EnergyShield"}, "DeviceId": 3)"),
                       component(4, R"("DeviceId": 1)"),
                       component(5, R"("DeviceId": 2)"),
                       component(6, R"("DeviceId": 3)"),
                       component(7, R"("DeviceId": 4)"),
                   }),
              "");
    std::string tags;
    for (const auto* upgraded : _database.All<Component>()) {
        const auto* tag = upgraded->Restrictions.ComponentGroupTag;
        tags += tag ? std::to_string(tag->Id.Value) : "-";
    }
    EXPECT_EQ(tags, "11222--");
    EXPECT_EQ(_database.Find<ComponentGroupTag>(1)->MaxInstallableComponents, 3);
    EXPECT_EQ(_database.Find<ComponentGroupTag>(2)->MaxInstallableComponents, 1);
    EXPECT_EQ(_log.Lines(), "Database migration: v1.6 -> v1.7\nUnknown device ID 4 in " + File("111.json") + "\n");
}

TEST_F(OldMods, OnlyTheFirstOfTwoRecordsCounts) {
    ASSERT_EQ(
        Load(R"("DatabaseVersion": 1, "DatabaseVersionMinor": 4)",
             {R"({"ItemType": 6, "Id": 1, "Name": "the    first"})", R"({"ItemType": 6, "Id": 1, "Name": "second"})",
              R"({"ItemType": 30, "Id": 1, "BattleMapSize": 77})"}),
        "");
    EXPECT_EQ(_database.Find<Ship>(1)->Name, "the    first");
    EXPECT_EQ(_database.Settings<CombatSettings>().DefaultCombatRules->BattleMapSize, 77);
}

TEST_F(OldMods, AFaultIsReportedByFile) {
    const struct {
        int Major, Minor;
        std::string Record, Error;
    } cases[] = {
        {1, 8, "{}", "invalid database version: 1.8"},
        {2, 0, "{}", "invalid database version: 2.0"},
        {-1, 0, "{}", "invalid database version: -1.0"},
        {1, 6, R"({"ItemType": 13})", "Unknown file type - Skill(" + File("101.json") + ")"},
        {1, 2, R"({"ItemType": 6, "Id": 4})", "Duplicate Ship ID - 4 (" + File("102.json") + ")"},
        {1, 6, R"({"ItemType": 2, "Id": 4})", "Duplicate Device ID - 4 (" + File("102.json") + ")"},
        {1, 0, R"({"ItemType": 6, "EngineSize": "big"})", "\"EngineSize\" is no number (" + File("101.json") + ")"},
        {1, 0, R"({"ItemType": 6, "EngineSize": 1, "Engines": 2})",
         "\"Engines\" is no list (" + File("101.json") + ")"},
        {1, 2, R"({"ItemType": 101, "StartingInvenory": []})",
         "\"StartingInvenory\" is no number (" + File("102.json") + ")"},
        {1, 5, R"({"ItemType": 25, "Id": 3, "Body": {"Type": 2, "ParentVelocityEffect": 0.5}})",
         "Failed to upgrade ammunition 3 in " + File("101.json") +
             ": BulletBody.AttachedToParent, BulletBody.ParentVelocityEffect, and BulletBody.AiBulletBehavior fields "
             "can not be used when obsolete BulletBody.Type field is used"},
    };
    for (const auto& [major, minor, record, error] : cases) {
        const auto version =
            R"("DatabaseVersion": )" + std::to_string(major) + R"(, "DatabaseVersionMinor": )" + std::to_string(minor);
        EXPECT_EQ(Load(version, {record, record}), error);
        EXPECT_NE(_log.Take().find(error), std::string::npos);
    }
}

// Old mods get copies, so that they never depend on where the game keeps its records.
TEST(OldModifications, AreThoseOfToday) {
    const std::filesystem::path assets = ProjectFolder() + "/assets";
    const auto files = Engine::ListFiles(assets / "Database/ComponentMods");
    EXPECT_EQ(files.size(), Engine::ListFiles(assets / "DatabaseMigration/v1.3").size());
    for (const auto& file : files)
        EXPECT_EQ(Engine::ReadFile(file), Engine::ReadFile(assets / "DatabaseMigration/v1.3" / file.filename()));
}

} // namespace
