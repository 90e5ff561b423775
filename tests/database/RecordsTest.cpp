/*
 * Checks how JSON records become typed objects: numbers are bound, references resolved, list
 * orders kept, and faults turned into one message. Most tests build a small database from text and
 * look at the objects it made. Where log lines matter, a RecordingLog is created before the
 * loading or parsing that writes them. The last tests need no database, as they deal with records
 * made by hand, lists and colors.
 */
#include "database/records/All.h"
#include "support/RecordingLog.h"
#include "support/TextDatabase.h"

#include <gtest/gtest.h>

using namespace GameDatabase;

namespace {

// Returns the message with which loading these records fails, or an empty text if it succeeds. The
// log is created first because the database loads in its constructor, and the lines written there
// are compared with the exception.
std::string FailureOf(std::vector<std::string> records) {
    RecordingLog log;
    try {
        TextDatabase database(std::move(records));
        return "";
    } catch (const std::exception& error) {
        EXPECT_NE(log.Lines().find(error.what()), std::string::npos) << "it is logged, too";
        return error.what();
    }
}

TEST(Records, NumbersAreMovedToTheirBoundsAndTextsBecomeValues) {
    // The record holds more than the checks below name: the unknown field and the null name must
    // not make the load fail.
    const TextDatabase database({
        R"({"ItemType": 6, "Id": 3, "ModelScale": 800, "ColliderTolerance": -1, "EngineColor": "#80FF0000",
            "ShipType": 7, "Faction": 99, "Unknown": {"a": [1]}, "Name": null, "Layout": "0*1"})",
        R"({"ItemType": 3, "Id": 1, "Magazine": 3000000000, "ShotSound": "pew*", "ShotEffectPrefab": "Flash"})",
        R"({"ItemType": 14, "Id": 5, "HomeStarDistance": 50, "HomeStarDistanceMax": 20, "WanderingShipsDistance": 30})",
    });
    const auto* ship = database.Find<Ship>(3);
    ASSERT_TRUE(ship);
    // 800 is above the upper bound and becomes 500, just as the tolerance of -1 rises to 0.
    EXPECT_EQ(ship->ModelScale, 500);
    EXPECT_EQ(ship->IconScale, 0.1f); // defaults are bound, too
    EXPECT_EQ(ship->ColliderTolerance, 0);
    // With eight digits the first two are the alpha: 80 is 128 of 255.
    EXPECT_EQ(ship->EngineColor, (Common::Color{1, 0, 0, 128 / 255.0f}));
    EXPECT_EQ(static_cast<int>(ship->ShipType), 7);
    EXPECT_EQ(ship->SizeClass, SizeClass::Frigate);
    // There is no faction 99. The reference leads to the empty faction, not to null, so it can be
    // followed without a check.
    EXPECT_EQ(ship->Faction, &Faction::Empty());
    // Three cells need a square with a side of 2, and the missing fourth is filled with 0. Neither
    // 0 nor * counts as a cell.
    EXPECT_EQ(ship->Layout.Size(), 2);
    EXPECT_EQ(ship->Layout.Data(), "0*10");
    EXPECT_EQ(ship->Layout.CellCount(), 1);

    const auto& weapon = database.Find<Weapon>(1)->Stats;
    // 3000000000 does not fit into an int, so it has to be bound before it is narrowed, or it
    // would wrap around.
    EXPECT_EQ(weapon.Magazine, 999999999);
    EXPECT_EQ(weapon.ShotSound.Id, "pew");
    // The star at the end of a sound marks a loop and is not part of its id.
    EXPECT_TRUE(weapon.ShotSound.Loop);
    EXPECT_EQ(weapon.ShotEffectPrefab.Path(), "Combat/Effects/Flash");

    const auto* faction = database.Find<Faction>(5);
    // The bounds were given as 50 and 20 and are put in order.
    EXPECT_EQ(faction->HomeStarRange.Min, 20);
    EXPECT_EQ(faction->HomeStarRange.Max, 50);
    // A distance without a maximum is open upwards.
    EXPECT_TRUE(faction->WanderingShipsRange.Contains(MaxInt));
    EXPECT_FALSE(faction->WanderingShipsRange.Contains(29));
    EXPECT_FALSE(Faction::Empty().WanderingShipsRange.Contains(1));

    EXPECT_EQ(database.Settings<ShipSettings>().MinimumWeightPerCell, 1); // no such record: all defaults
}

TEST(Records, MayReferToEachOtherInCircles) {
    // The ammunition spawns itself, the two technologies need each other, and the tree contains
    // itself as a subtree. The pointers must lead back to the very same objects, so a reference
    // has to find a record that is still being read.
    const TextDatabase database({
        R"({"ItemType": 25, "Id": 1, "Triggers": [{"EffectType": 2, "Ammunition": 1}, null]})",
        R"({"ItemType": 10, "Id": 1, "Type": 1, "ItemId": 0, "Dependencies": [2]})",
        R"({"ItemType": 10, "Id": 2, "Type": 1, "ItemId": 0, "Dependencies": [1]})",
        R"({"ItemType": 6})",
        R"({"ItemType": 28, "Id": 4, "RootNode": {"Type": 6, "Node": {"Type": 2, "Nodes": [null, {"Type": 1, "ItemId": 4}]}}})",
    });
    const auto* ammunition = database.Find<Ammunition>(1);
    const auto* spawn = ammunition->Triggers[0].Form.As<BulletTrigger_SpawnBullet>();
    ASSERT_TRUE(spawn);
    EXPECT_EQ(spawn->Ammunition, ammunition);
    // A null in a list keeps its place and becomes a default element. Dropping it would shift the
    // ones behind it.
    EXPECT_EQ(ammunition->Triggers[1].EffectType, BulletEffectType::None);
    EXPECT_EQ(spawn->GetOffset(0), Vector2());

    const auto* technology = database.Find<Technology>(1);
    EXPECT_EQ(technology->Dependencies[0]->Dependencies[0], technology);
    // The hull names no Id and so gets 0, which is what the ItemId refers to.
    EXPECT_EQ(technology->Form.As<Technology_Ship>()->Ship, database.Find<Ship>(0));

    const auto* tree = database.Find<BehaviorTreeModel>(4);
    const auto& nodes =
        tree->RootNode.Form.As<BehaviorTreeNode_Invertor>()->Node->Form.As<BehaviorTreeNode_Selector>()->Nodes;
    EXPECT_EQ(nodes[0].Type, BehaviorNodeType::Success);
    // The generic case answers for the other node types, so a wrong form gives -1 instead of the
    // id 4.
    const int id = nodes[1].Form.Visit(Match{
        [](const BehaviorTreeNode_SubTree& part) { return part.BehaviourTree->Id.Value; },
        [](const auto&) { return -1; },
    });
    EXPECT_EQ(id, 4);
}

// Whatever a seed draws from a list depends on this order.
TEST(Records, AreListedAsTheyWereFirstNeeded) {
    const TextDatabase database({
        R"({"ItemType": 8, "Id": 1, "ShipId": 2})", R"({"ItemType": 8, "Id": 2, "ShipId": 3})",
        R"({"ItemType": 6, "Id": 4})", R"({"ItemType": 6, "Id": 3})", R"({"ItemType": 6, "Id": 2})",
        R"({"ItemType": 11})",
        R"({"ItemType": 1, "DroneId": 2})", // components are made before hulls, and those before builds
    });
    // The component needs build 2, and that needs hull 3, so these come first. Hulls 4 and 2
    // follow in the order of their records, and then build 1 is added.
    std::string ids;
    for (const auto* ship : database.All<Ship>()) ids += std::to_string(ship->Id.Value);
    for (const auto* build : database.All<ShipBuild>()) ids += " " + std::to_string(build->Id.Value);
    EXPECT_EQ(ids, "342 2 1");
}

TEST(Records, FaultsFailTheLoadWithOneClearMessage) {
    // In the second case build 77 exists but is disabled, so a reference to it fails as if there
    // were no such record.
    const std::pair<std::vector<std::string>, const char*> cases[] = {
        {{R"({"ItemType": 8, "ShipId": 41})"}, "ObjectTemplate.Ship cannot be null - 41"},
        {{R"({"ItemType": 16, "Loot": {"Type": 30, "ItemId": 77}})", R"({"ItemType": 8, "Id": 77, "Disabled": true})"},
         "MutableObjectTemplate.ShipBuild cannot be null - 77"},
        {{R"({"ItemType": 6, "Features": {"BuiltinDevices": [5]}})"}, "Data not found Device_5"},
        {{R"({"ItemType": 10, "Type": 7})"}, "Technology: Invalid content type - 7"},
        {{R"({"ItemType": 13})"}, "Unknown file type - Skill()"},
        {{R"({"ItemType": 6, "Name": 5})"}, R"("Name" is no text)"},
        {{R"({"ItemType": 6, "Engines": [7]})"}, "A record is no JSON object"},
    };
    for (const auto& [records, message] : cases) EXPECT_EQ(FailureOf(records), message);

    // Nothing that a file can hold exhausts the stack.
    std::string nested, tail;
    // A depth of 2 gives two nodes of type 6 inside each other with an empty node in the middle.
    // Both texts are emptied at the start, as they outlive the call.
    const auto tree = [&](int depth) {
        for (nested = tail = ""; depth > 0; --depth) {
            nested += R"({"Type": 6, "Node": )";
            tail += "}";
        }
        return R"({"ItemType": 28, "RootNode": )" + nested + "{}" + tail + "}";
    };
    // The limit lies between these two depths. Real trees may be deep, so 900 has to load.
    EXPECT_EQ(FailureOf({tree(900)}), "");
    EXPECT_EQ(FailureOf({tree(2000)}), "Records are nested too deeply");
    std::vector<std::string> links = {R"({"ItemType": 6})"};
    // No record is deep in itself here. The depth comes from following the references, from 0 to 1
    // and on to 19999, which leads back to 0.
    for (int i = 0; i < 20000; ++i)
        links.push_back(R"({"ItemType": 10, "Type": 1, "Id": )" + std::to_string(i) + R"(, "Dependencies": [)" +
                        std::to_string((i + 1) % 20000) + "]}");
    EXPECT_EQ(FailureOf(links), "Records are nested too deeply");
}

TEST(Records, BarrelsServeTheirGroupsOfWeaponCells) {
    RecordingLog log;
    const TextDatabase database({
        // Two groups; both arms of the first one are met before what joins them.
        R"({"ItemType": 6, "Id": 2, "Layout": "4041404044400004", "Barrels": [{"Size": 1}, {"Size": 2}, {"Size": 3}]})",
        R"({"ItemType": 6, "Id": 3, "Layout": "1111"})",
    });
    // In rows of four the layout reads 4041, 4040, 4440, 0004. The third row joins the two columns
    // above it. The last 4 touches that group at a corner only, which does not join them.
    const auto& barrels = database.Find<Ship>(2)->Barrels;
    // Hull 2 is reported for its third barrel, which has no group and is dropped. Hull 3 has
    // neither weapon cells nor barrels, so it adds no line.
    EXPECT_EQ(log.Lines(), "barrels do not fit layout 2\n");
    ASSERT_EQ(barrels.size(), 2u);
    // A barrel's position is the first cell of its group, counted row by row.
    EXPECT_EQ(barrels[0].PositionInLayout, 0);
    EXPECT_EQ(barrels[1].PositionInLayout, 15);
}

// These letters all begin with the same byte.
TEST(Records, AWeaponSlotMayHaveALetterOfAnyScript) {
    const TextDatabase database({
        R"({"ItemType": 6, "Id": 1, "Layout": "4", "Barrels": [{"WeaponClass": "ЖЛ"}]})",
        R"({"ItemType": 11, "Id": 0})",
        R"({"ItemType": 1, "Id": 1, "WeaponSlotType": "Лазер"})",
        R"({"ItemType": 1, "Id": 2, "WeaponSlotType": "П"})",
    });
    // The class lists two letters, and a slot type is judged by its first. Comparing single bytes
    // would accept the second component as well, since its letter starts with the byte that the
    // others share.
    const auto& barrel = database.Find<Ship>(1)->Barrels[0];
    EXPECT_TRUE(barrel.Accepts(database.Find<Component>(1)->WeaponSlotType));
    EXPECT_FALSE(barrel.Accepts(database.Find<Component>(2)->WeaponSlotType));
}

TEST(Records, ABuildBelongsToItsHullsFactionUnlessItHasOne) {
    const TextDatabase database({
        R"({"ItemType": 14, "Id": 3})",
        R"({"ItemType": 14, "Id": 5})",
        R"({"ItemType": 6, "Id": 1, "Faction": 5})",
        R"({"ItemType": 8, "Id": 1, "ShipId": 1, "BuildFaction": 3})",
        R"({"ItemType": 8, "Id": 2, "ShipId": 1})",
    });
    EXPECT_EQ(database.Find<ShipBuild>(1)->Faction(), database.Find<Faction>(3));
    EXPECT_EQ(database.Find<ShipBuild>(2)->Faction(), database.Find<Faction>(5));
    // The empty faction is put before the loaded ones.
    EXPECT_EQ(database.FactionsWithEmpty().front(), &Faction::Empty());
}

TEST(Records, BattleRulesDependOnTheStarAndOnWhatThePlayerKnows) {
    const TextDatabase database(
        {R"({"ItemType": 30, "Id": 1})", R"({"ItemType": 30, "Id": 2, "DisableSkillBonuses": true})"});
    // Record 1 sets nothing, so these numbers are the defaults worked out for a distance of 10.
    const CombatRulesAdapter rules(*database.Find<CombatRules>(1), 10, false);
    EXPECT_EQ(rules.InitialEnemyShips, 1);
    EXPECT_EQ(rules.MaxEnemyShips, 12);
    EXPECT_EQ(rules.TimeLimit, 90);
    // Retreats are barred just when the last argument is false and the rules leave skill bonuses
    // on. Changing either one gives the default, as the next two checks show.
    EXPECT_EQ(rules.ShipSelection, PlayerShipSelectionMode::NoRetreats);
    EXPECT_EQ(CombatRulesAdapter(*database.Find<CombatRules>(1), 10, true).ShipSelection,
              PlayerShipSelectionMode::Default);
    EXPECT_EQ(CombatRulesAdapter(*database.Find<CombatRules>(2), 10, false).ShipSelection,
              PlayerShipSelectionMode::Default);
}

TEST(Records, CanBeMadeByHand) {
    // Without a database, too, a reference to a faction leads to the empty one, and a record with
    // variants starts with a usable form.
    EXPECT_EQ(Ship().Faction, &Faction::Empty());
    EXPECT_EQ(DroneBayStats().Capacity, 1);
    EXPECT_TRUE(Ammunition().Controller.Form.As<BulletController_Projectile>());
    EXPECT_TRUE(BehaviorTreeModel().RootNode.Form.As<BehaviorTreeNode_Success>());
    EXPECT_EQ(LootModel::Of({}).Id.ToString(), "LootModel_NULL");
    // The empty component has the id -1, unlike the empty faction, whose id is 0.
    EXPECT_EQ(Component::Empty().Id.Value, -1);
    EXPECT_EQ(static_cast<int>(Component::Empty().CellType), 0);
}

TEST(Types, AListHasNothingBeyondItsEnd) {
    EXPECT_THROW(List<int>()[0], std::out_of_range);
    EXPECT_THROW(List<int>({4, 5})[2], std::out_of_range);
    // Of equal elements the first is found.
    EXPECT_EQ(List<int>({4, 5, 5}).IndexOf(5), 1);
    EXPECT_EQ(List<int>().IndexOf(5), -1);
    EXPECT_EQ(List<const Ship*>().FirstOrDefault(), nullptr);
}

TEST(Types, ColorsAreReadAndWritten) {
    RecordingLog log;
    // The digits are read as one number, so #FFF is 000FFF and not a short form of white. An alpha
    // of 0 stands for opaque, which is why #00FF0000 comes back as #FF0000, while #1000000 has an
    // alpha of 1 and keeps it.
    const std::pair<const char*, const char*> cases[] = {
        {"#FF8050", "#FF8050"}, {"#20FF8050", "#20FF8050"}, {"#00FF0000", "#FF0000"}, {"#1000000", "#01000000"},
        {"#FFF", "#000FFF"},    {"FF0000", "#FFFFFF"},      {"", "#FFFFFF"},          {"#GG0000", "#FFFFFF"},
        {"#", "#FFFFFF"},       {"#123456789", "#FFFFFF"},
    };
    for (const auto& [text, color] : cases) EXPECT_EQ(ColorText(ParseColor(text)), color) << text;
    // Texts without a leading # become white silently. Just those with a # and unusable digits are
    // logged.
    EXPECT_EQ(log.Lines(), "Invalid color: #GG0000\nInvalid color: #\nInvalid color: #123456789\n");

    const Common::Color red = {1, 0, 0, 1};
    const Common::Color blue = {0, 0, 1, 0.5f};
    // The own color is passed first, the owner's second.
    EXPECT_EQ(Apply(ColorMode::TakeFromOwner, red, blue), blue);
    EXPECT_EQ(Apply(ColorMode::UseMyOwn, red, blue), red);
    // Blending takes the mean of each channel, alpha included: (1 + 0.5) / 2 = 0.75.
    EXPECT_EQ(Apply(ColorMode::Blend, red, blue), (Common::Color{0.5f, 0, 0.5f, 0.75f}));
    EXPECT_EQ(Apply(ColorMode::Multiply, red, blue), (Common::Color{0, 0, 0, 0.5f}));
    EXPECT_THROW(Apply(ColorMode{9}, red, blue), std::out_of_range);
}

} // namespace
