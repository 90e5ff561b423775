#include "KeyedSave.h"
#include "support/Mutation.h"
#include "support/RecordingLog.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <functional>
#include <tuple>

using namespace Session;
using Common::Bytes;
using Game = Model::SaveGameData;

namespace {

// One version of one section, and all that it changes in a new game with the seed 42.
struct Sample {
    std::string Key;
    Bytes Needed;
    std::function<void(Game&)> Change = [](Game&) {};
    Bytes Tail = {}; // what the block may lack
    std::string Logged = "";

    KeyedBlock Whole() const { return {Key, Fields(Needed, Tail)}; }
    std::string Name() const { return Key + " " + std::to_string(Common::ByteReader(Needed).ReadInt()); }
};
using Samples = std::vector<Sample>;

void NoChange(Game&) {}
const Bytes Stray = Fields(1, 2, 3, Byte(4));
const std::string StartLogged = "Start time: 36000000000000000\n";

Samples GameSamples() {
    const auto game = [](Long supplyShip, Long played, int counter) {
        return [=](Game& loaded) {
            loaded.Game.Seed = 7;
            loaded.Game.SupplyShipStartTime = supplyShip;
            loaded.Game.TotalPlayTime = played;
            loaded.Game.Counter = counter;
        };
    };
    constexpr Long Month = 25'920'000'000'000;
    return {
        {"game", Fields(1, 7, Start, 5, Long(6), Byte(7), Byte(0)), game(0, Month, 0), Stray, StartLogged},
        {"game", Fields(2, 7, Start, Byte(1), Byte(1)), game(0, Month, 0), Stray, StartLogged},
        {"game", Fields(3, 7, Start, Byte(1), Long(55)), game(55, Month, 0), Stray, StartLogged},
        {"game", Fields(4, 7, Start, Long(55), Long(66), 9), game(55, 66, 9), Fields(0, 0, 0), StartLogged},
    };
}

Samples StarMapSamples() {
    const auto visited = [](Game& game) {
        game.StarMap.PlayerPosition = 9;
        game.StarMap.MapModeZoom = 1.5f;
        game.StarMap.StarModeZoom = 3;
        game.StarMap.DiscoveredStars.Add(5);
        game.StarMap.DiscoveredStars.Add(9);
        game.StarMap.SecuredStars.Add(9);
    };
    const auto bookmarked = [=](Game& game) {
        visited(game);
        game.StarMap.Bookmarks.Add(9, "Дом");
    };
    const auto explored = [=](Game& game) {
        bookmarked(game);
        game.StarMap.PlanetData.Add(0x9'00000002, -1);
    };
    const auto body = Fields(9, 8, 1.5f, 3.f, 2, 9, 1, 5, 0, 1, Long(0x9'00000002), -1);
    const auto bookmarks = Fields(1, 9, "Дом");
    return {
        {"starmap", Fields(1, 9, 8, 2, 5, 9, 1, 9), [](Game& game) { game.StarMap.MapModeZoom = 1; }, Stray},
        {"starmap", Fields(2, 9, 8, 1.5f), [](Game& game) { game.StarMap.MapModeZoom = 1.5f; }, Stray},
        {"starmap", Fields(3, 9, 8, 1.5f, 2, 5, Long(0), 9, Long(123), 3.f), visited, Stray},
        {"starmap", Fields(4, body), visited},
        {"starmap", Fields(5, body, bookmarks), bookmarked, Stray},
        {"starmap", Fields(6, body, bookmarks), bookmarked},
        {"starmap", Fields(7, body, bookmarks), explored, Stray},
    };
}

Samples GalaxySamples() {
    const auto regions = [](int first, int second) {
        return [=](Game& game) {
            game.Regions.MilitaryPower.Add(1, 270);
            game.Regions.CapturedBases.Add(2);
            game.Regions.Factions.Add(1, first);
            game.Regions.Factions.Add(2, second);
        };
    };
    const auto wormholes = [](Game& game) {
        for (const auto& [from, to] : {std::pair(4, 9), {9, 12}, {12, 9}}) game.Wormholes.Routes.Add(from, to);
    };
    const auto objects = [](Game& game) {
        game.CommonObjects.LongValues.Add(9, 77);
        game.CommonObjects.IntValues.Add(8, 5);
    };
    const auto purchases = [](Game& game) {
        Model::PurchasesMap market;
        market.Add("fuel", {.Time = 7, .Quantity = 3});
        market.Add("ship", {.Time = 0, .Quantity = 2});
        game.Shop.Purchases.Add(9, market);
    };
    const auto boss = [](Game& game) { game.Bosses.Bosses.Add(30, {.DefeatCount = 2, .LastDefeatTime = 5}); };
    return {
        {"regions", Fields(1), NoChange, Stray},
        {"regions", Fields(2, 2, 1, 3, 2, -1), regions(2, 1), Stray},
        {"regions", Fields(3, 2, 1, 3, 2, -1, 2, 1, 11, 2, 12), regions(11, 12), Fields(0, 0, 0)},
        {"wormholes", Fields(1, 2, 4, 9, 9, 12), wormholes, Stray},
        {"boss", Fields(1, -1), NoChange, Stray, "BossData.Upgrade_1_2\n"},
        {"boss", Fields(2, 1, 30, 2, Start + 5 * Hour), boss, Stray},
        {"events", Fields(1), NoChange, Stray},
        {"events", Fields(2), NoChange, Fields(1, 9, Start)},
        {"events", Fields(3, 1, 9, Start + 3 * Hour), [](Game& game) { game.Events.CompletedTime.Add(9, 3); }, Stray},
        {"objects", Fields(1), NoChange, Stray},
        {"objects", Fields(2, 1, 9, Long(77)), [](Game& game) { game.CommonObjects.LongValues.Add(9, 77); }},
        {"objects", Fields(2, 1, 9, Long(77)), objects, Fields(1, 8, Byte(5))}, // stray bytes begin the second map
        {"objects", Fields(3, 1, 9, Long(77), 1, 8, 5), objects, Stray},
        {"stores", Fields(1), NoChange, Stray},
        {"stores", Fields(2), NoChange, Stray},
        {"stores", Fields(3, 1, 9, 3, "fuel", 1, Start, "ship", 2, Start, "fuel", 3, Start + 7 * Hour), purchases},
    };
}

// A ship with two components, one of them on its satellite too. Component 30,000 and satellite 999 don't exist.
Samples FleetSamples() {
    const auto fleet = [](int hull, int version) {
        return [=](Game& game) {
            Model::ShipComponentInfo known{.Id = 5, .Quality = 3, .Modification = 4, .X = 1, .Y = -2, .BarrelId = 6};
            known.KeyBinding = 7;
            known.Behaviour = version == 1 ? 0 : 2;
            known.Locked = true;
            Model::ShipInfo ship{.Id = hull,
                                 .Name = "Gnat",
                                 .ColorScheme = 0xFFFFFF,
                                 .Experience = 900,
                                 .Components = {known, {.Id = -1, .X = 9}},
                                 .Modifications = {6, 0x5'00000001},
                                 .Satellite1 = {.Id = 5, .Components = {known}}};
            if (version >= 4) { // These are taken as they are.
                ship.ColorScheme = 0x123456;
                ship.Components[1].Id = 30'000;
                ship.LayoutModifications = {200};
                ship.Modifications[0] = 0x4'00000001;
                ship.Satellite2.Id = 999;
            }
            game.Fleet.Ships.Add(ship);
            game.Fleet.HangarSlots.Add({.Index = 3, .ShipId = 0});
            game.Fleet.HangarSlots.Add({.Index = 1, .ShipId = -1});
        };
    };
    const auto modifications = Fields(2, Long(0x4'00000001), Long(0x5'00000001));
    const auto oldShip = [&](const char* hull, const char* satellite, const Bytes& known, const Bytes& unknown) {
        return Fields(1, hull, "Gnat", Long(900), 2, known, unknown, modifications, satellite, 1, known, "999", 1,
                      known);
    };
    const Bytes place = {1, 0xFE, 6, 7, 2, 1}, otherPlace = {9, 0, 0, 0, 0, 0};
    const auto packed = Fields(Long(0x05'03'04'01'FE'06'07) * 2 + 1),
               packedUnknown = Fields(Long(0x7530'00'00'09) << 25);
    const auto brief = Fields(10, 0x5'03'04, place), briefUnknown = Fields(10, 0x7530'00'00, otherPlace);
    const auto full = Fields(14, Long(0x5'03'04'09'00), place),
               fullUnknown = Fields(14, Long(30'000) << 32, otherPlace);

    const auto known = Fields(5, Bytes{3, 4, 0}, Short(1), Short(-2), Bytes{6, 7, 2, 1});
    const auto unknown = Fields(30'000, Bytes{0, 0, 0}, Short(9), Short(0), Bytes{0, 0, 0, 0});
    const auto ship = Fields(1, Byte(1), 12, "Gnat", Long(0x123456), Long(900), Byte(2), 2, known, unknown, Byte(1), 1,
                             Byte(200), modifications, Byte(1), 5, Byte(2), 1, known, Byte(1), 999, Byte(2), 0);
    const auto hangar = Fields(2, 3, 0, 1, -1);
    return {
        {"fleet", Fields(1, oldShip("f0s1", "2m", packed, packedUnknown)), fleet(12, 1), hangar},
        {"fleet", Fields(2, oldShip(" +77777\t", " 5", brief, briefUnknown)), fleet(77777, 2), hangar},
        {"fleet", Fields(3, oldShip("+-12", "5", full, fullUnknown)), fleet(-1, 3), hangar},
        {"fleet", Fields(4, ship), fleet(12, 4), hangar},
        {"fleet", Fields(4, 0)},
        {"fleet", Fields(5, ship, hangar, 7), fleet(12, 5), Fields(0, 0, 0, 0)},
    };
}

Samples PossessionSamples() {
    const auto inventory = [](Byte level) {
        return [=](Game& game) {
            game.Inventory.Components.Add({.Id = 258, .Quality = 3, .Modification = 4, .UpgradeLevel = level}, 99'999);
            game.Inventory.Satellites.Add(8, 3);
            game.Inventory.Satellites.Add(-1, 1);
        };
    };
    const auto shortCodes = Fields(3, 0x1'00'00, 100'000, 0x102'03'04, 99'999, 0x2'00'00, 0);
    const auto satellites = Fields(5, 8, -2, -1, 1, 8, 5, 9, 100'000, 10, -1);
    const std::string from1 = "InventoryData.Upgrade_1_2\n", from2 = "InventoryData.Upgrade_2_3\n";

    const auto resources = [](Long money, Long stars, int tokens, std::vector<std::pair<int, int>> items) {
        return [=](Game& game) {
            game.Resources.Money = money;
            game.Resources.Stars = stars;
            game.Resources.Fuel = 50;
            game.Resources.Tokens = tokens;
            for (const auto& [id, quantity] : items) game.Resources.Resources.Add(id, quantity);
        };
    };
    const auto items = Fields(3, 1, 5, 2, 0, 3, -4);
    return {
        {"inventory2", Fields(1, shortCodes, 2, "3m", 3, "gone", 1), inventory(0), Stray, from1 + from2},
        {"inventory2", Fields(2, shortCodes, satellites, 0, 0), inventory(0), Stray, from2},
        {"inventory2", Fields(3, 1, Long(0x102'03'04'05'00), 99'999, satellites, 0, 0), inventory(5), Stray},
        {"resources", Fields(1, 1000, 50, 10, 2, 1, 7, 1, 10), resources(1000, 14, 0, {})},
        {"resources", Fields(2, 1000, 50, 10, 2, 1, -4, 2, -9, items), resources(1000, 9, 0, {{1, 5}}), Stray},
        {"resources", Fields(3, 1000, 50, 10, items), resources(1000, 10, 0, {{1, 5}}), Stray},
        {"resources", Fields(4, 1000, 50, 10, 8, items, 2, 3, 6, 7, 1),
         resources(1000, 10, 8, {{1, 5}, {3, 2}, {7, 1}}), Stray},
        {"resources", Fields(5, -1000, 50, 10, 8, items), resources(-1000, 10, 8, {{1, 5}}), Stray},
        {"resources", Fields(6, Long(5e9), Long(6e9), 50, 8, items), resources(Long(5e9), Long(6e9), 8, {{1, 5}})},
    };
}

Samples ProgressSamples() {
    const auto research = [](Game& game) {
        game.Research.Technologies.Add(3);
        game.Research.Technologies.Add(-1);
        for (const auto& [faction, points] : {std::pair(1, 1), {2, 0}, {3, 0}, {4, 10}})
            game.Research.ResearchPoints.Add(faction, points);
    };
    const auto points = Fields(4, 1, 1, 2, 0, 3, 0, 4, 10);
    const auto upgrades = [](int resets, std::vector<int> skills) {
        return [=](Game& game) {
            game.Upgrades.PlayerExperience = 2500;
            game.Upgrades.ResetCounter = resets;
            for (const int skill : skills) game.Upgrades.Skills.Add(skill);
        };
    };
    const auto quests = [](Long started, Long completed, Long running) {
        return [=](Game& game) {
            game.Quests.FactionRelations.Add(6, 250);
            game.Quests.CharacterRelations.Add(2, -40);
            game.Quests.Statistics.Add(11, {3, 4, started, completed});
            Model::StarQuestMap stars;
            stars.Add(9, {.Seed = 555, .ActiveNode = 5, .StartTime = running});
            game.Quests.Progress.Add(11, stars);
            game.Quests.Progress.Add(12, Model::StarQuestMap());
        };
    };
    const auto relations = Fields(1, 6, 250, 1, 2, -40);
    return {
        {"research", Fields(1, 2, "2m", "gone", 4, 1, 399, 2, 99, 3, -500, 4, 10'000), research, Stray},
        {"research", Fields(2, 2, "2m", "gone", points), research, Stray},
        {"research", Fields(3, 3, 3, -1, 3, points), research, Stray},
        {"upgrades", Fields(1, 2, 7, 2, 7, 3), upgrades(0, {}), Stray},
        {"upgrades", Fields(2, 1, 11, Long(2500)), upgrades(4, {}), Fields(4, 0, 0)},
        {"upgrades", Fields(3, 3, 11, 5, 11, Long(2500)), upgrades(25, {11, 5}), Fields(25)},
        {"upgrades", Fields(3, -1, Long(2500)), upgrades(0, {})},
        {"quests", Fields(1, relations, 1, 11, 3, 4, 2, 11, 1, 9, 555, 5, 12, -1), quests(0, 0, 0), Stray},
        {"quests", Fields(2, relations, 1, 11, 3, 4, Long(66), Long(77), 2, 11, 1, 9, 555, 5, Long(88), 12, 0),
         quests(66, 77, 88), Stray},
    };
}

Samples RecordSamples() {
    const auto statistics = [](Game& game) {
        game.Statistics.UnlockShip(34);
        game.Statistics.UnlockShip(-1);
        game.Statistics.DefeatedEnemies = 17;
    };
    const std::string to3 = "StatisticsData.Upgrade_3\n", to4 = "StatisticsData.Upgrade_3_4\n";
    const auto arena = [](Game& game) {
        game.Pvp.TimerStartTime = 11;
        game.Pvp.LastFightTime = 22;
        game.Pvp.FightsFromTimerStart = 3;
    };
    const auto rewards = [](Game& game) {
        game.Social.FirstDailyRewardDate = 699'990;
        game.Social.LastDailyRewardDate = 700'000;
    };
    return {
        {"craft", Fields(-5), NoChange, Stray, to3 + to4},
        {"craft", Fields(2), NoChange, Stray, to3 + to4},
        {"craft", Fields(3, 3, "f0s1", "gone", "lost", 17), statistics, Stray, to4},
        {"craft", Fields(4, 3, 34, -1, 34, 17), statistics, Fields(0, 0)},
        {"achievements", Fields(-5), NoChange, Stray, "AchievementData.Upgrade_3\n"},
        {"achievements", Fields(2), NoChange, Stray, "AchievementData.Upgrade_3\n"},
        {"achievements", Fields(3, 2, 8, 8), [](Game& game) { game.Achievements.Gained.Add(8); }, Fields(0, 0)},
        {"pvp", Fields(1), NoChange, Stray, "PvpData.Upgrade_1_2\n"},
        {"pvp", Fields(2, Long(11), Long(22), 3, 0, 0, 0, 0), arena, Stray},
        {"social", Fields(1, 5, 699'990, 700'000), rewards, Fields(0, 0, 0)},
    };
}

Samples AllSamples() {
    Samples all;
    for (const auto make :
         {GameSamples, StarMapSamples, GalaxySamples, FleetSamples, PossessionSamples, ProgressSamples, RecordSamples})
        for (auto& sample : make()) all.push_back(std::move(sample));
    return all;
}

TEST(KeyedSections, EveryVersionOfEverySectionLoads) {
    ImportLog log;
    for (const auto& sample : AllSamples()) {
        SCOPED_TRACE(sample.Name());
        Game expected;
        expected.Game.Seed = 42;
        expected.Game.StartTime = Start;
        sample.Change(expected);

        const auto game = Import({GameBlock(42), sample.Whole()});
        EXPECT_EQ(log.Take(), StartLogged + sample.Logged);
        ASSERT_TRUE(game);
        EXPECT_EQ(Serialize(*game), Serialize(expected));
    }
}

TEST(KeyedSections, ABlockNeedsAllItsFieldsAndNoMore) {
    const ImportLog quiet;
    const SilentConsole silence;
    for (const auto& sample : AllSamples()) {
        auto bytes = sample.Needed;
        EXPECT_TRUE(Import({{sample.Key, bytes}})) << sample.Name();
        for (bytes.pop_back(); !bytes.empty(); bytes.pop_back())
            EXPECT_FALSE(Import({{sample.Key, bytes}})) << sample.Name() << " cut to " << bytes.size();
    }
}

TEST(KeyedSections, ADamagedGameIsRefusedOrCanBeSavedAgain) {
    std::vector<KeyedBlock> blocks;
    for (const auto& sample : AllSamples()) blocks.push_back(sample.Whole());
    ImportLog log;
    const auto read = [&](const Bytes& bytes) {
        log.Take();
        const auto game = Deserialize(bytes, Content());
        EXPECT_TRUE(!game || Deserialize(Serialize(*game), Content()));
    };
    // Each block is also damaged inside a sound container, where the damage reaches its reader and the conversion.
    ReadDamaged(KeyedSave(blocks), read);
    for (const auto& block : blocks)
        ReadDamaged(
            block.second,
            [&](const Bytes& damaged) {
                read(KeyedSave({{block.first, damaged}}));
            },
            100);
}

TEST(KeyedSections, ABlockThatContradictsItselfFailsTheImport) {
    const auto starMap = Fields(0, 0, 1.f, 1.f);
    const KeyedBlock blocks[] = {
        {"starmap", Fields(3, 0, 0, 1.f, 2, 5, Long(0), 5, Long(1), 1.f)},
        {"starmap", Fields(5, starMap, 0, 2, Long(5), 1, Long(5), 1, 0)}, // though the planets are dropped
        {"starmap", Fields(7, starMap, 0, 0, 2, 5, "a", 5, "b")},
        {"regions", Fields(2, 2, 1, 0, 1, 0)},
        {"boss", Fields(2, 2, 5, 1, Start, 5, 1, Start)},
        {"stores", Fields(3, 2, 9, 0, 9, 0)},
        {"resources", Fields(4, 0, 0, 0, 0, 0, 2, 1, 1, 1, 1)},
        {"quests", Fields(1, 0, 0, 0, 1, 11, 2, 9, 0, 0, 9, 0, 0)},
        {"upgrades", Fields(3, 0, Long(0), Short(1))},
        {"research", Fields(2, 1, -1, 0)}, // a text of negative length
        {"events", Fields(3, INT32_MAX, 9, Start)},
        {"fleet", Fields(4, 0, 1, 3)}, // half a hangar slot
        {"fleet", Fields(5, 1, Byte(2), Bytes(100))},
    };
    for (const auto& block : blocks) {
        RecordingLog log;
        EXPECT_FALSE(Import({block})) << block.first;
        EXPECT_EQ(std::ranges::count(log.Lines(), '\n'), 1) << block.first;
    }
}

TEST(KeyedSections, AnUnknownVersionIsNamedAndFailsTheImport) {
    const std::tuple<const char*, int, const char*> sections[] = {
        {"game", 5, "GameData"},
        {"starmap", 8, "StarMapData"},
        {"inventory2", 4, "InventoryData"},
        {"fleet", 6, "FleetData"},
        {"stores", 4, "ShopData"},
        {"events", 4, "EventData"},
        {"boss", 3, "BossData"},
        {"regions", 4, "RegionData"},
        {"wormholes", 2, "WormholeData"},
        {"achievements", 4, "AchievementData"},
        {"objects", 4, "CommonObjectData"},
        {"research", 4, "ResearchData"},
        {"craft", 5, "StatisticsData"},
        {"resources", 7, "ResourcesData"},
        {"upgrades", 4, "UpgradesData"},
        {"pvp", 3, "error: PvpData"},
        {"social", 2, "SocialData"},
        {"quests", 3, "QuestData"},
    };
    ImportLog log;
    const SilentConsole silence;
    for (const auto& [name, tooNew, section] : sections) {
        const std::string key = name;
        for (const int version : {tooNew, 0}) {
            if (version == 0 && (key == "achievements" || key == "craft")) continue;
            const auto number = key == "game" || key == "social" ? " - " + std::to_string(version) : "";
            EXPECT_FALSE(Import({{key, Fields(version, Bytes(100))}})) << key;
            EXPECT_EQ(log.Take(), section + (": incorrect data version" + number) + "\n");
        }
    }
}

TEST(KeyedSections, RegionsGetTheFactionsThatTheirSeedGaveThem) {
    // They lie on a line from the centre to level 360.
    const int regions[] = {1, 2, 12, 56, 132, 182, 306, 462, 1560, 3540, 4830, 8010, 14280};
    KeyedBlock block{"regions", Fields(2, int(std::size(regions)))};
    for (const int region : regions) block.second = Fields(block.second, region, 0);
    const auto factions = [](const std::vector<KeyedBlock>& blocks) {
        return Import(blocks)->Regions.Factions.Values();
    };

    const std::vector of42 = {2, 1, 2, 2, 8, 8, 2, 3, 8, 6, 11, 2, 12};
    EXPECT_EQ(factions({GameBlock(42), block}), of42);
    EXPECT_EQ(factions({GameBlock(7), block}), std::vector({2, 2, 1, 6, 2, 7, 1, 1, 3, 9, 6, 2, 5}));
    EXPECT_EQ(factions({GameBlock(42), block, GameBlock(7)}), of42); // the seed that is known by then

    const auto withoutSeed = Import({GameBlock(42), {"game", {}}, block});
    EXPECT_EQ(withoutSeed->Regions.Factions.Values(), factions({GameBlock(withoutSeed->Game.Seed), block}));
}

TEST(KeyedSections, TheFirstBossesCountAsDefeatedOnceJustNow) {
    const auto start = Engine::Time::UtcTicks() - 10 * Hour - Hour / 2;
    const auto game = Import({{"game", Fields(2, 1, start, Short(0))}, {"boss", Fields(1, 3, 7, 7, 3)}});
    EXPECT_THAT(game->Bosses.Bosses.Keys(), testing::ElementsAre(7, 3));
    EXPECT_THAT(game->Bosses.Bosses.Values(), testing::Each(testing::FieldsAre(1, 10)));
}

} // namespace
