#include "world/battle/model/QuickBattle.h"
#include "support/ProjectFolder.h"

#include "constructor/ship/CommonShip.h"
#include "database/records/Builds.h"
#include "database/ShipBuildQuery.h"
#include "engine/platform/Files.h"
#include "session/SessionContent.h"
#include "world/TestWorld.h"

#include <gmock/gmock.h>

using namespace Game;
using GameDatabase::ShipBuild;
using testing::ElementsAre;

namespace {

std::vector<int> Hulls(const Galaxy::Fleet& fleet) {
    std::vector<int> hulls;
    for (const auto& ship : fleet.Ships) hulls.push_back(ship->Id().Value);
    return hulls;
}

TEST(QuickBattle, BothFleetsAreTheStartersAndWhatWasUnlockedUpToTwelve) {
    TestWorld world;
    Common::Random random(1);
    const auto setUp = [&] { return SetUpQuickBattle({.TestShipId = "12*#"}, world.Database, world.Session, random); };

    const auto fresh = setUp();
    EXPECT_EQ(fresh.PlayerFleet.Ships.size(), 8u);
    EXPECT_THAT(Hulls(fresh.EnemyFleet), testing::UnorderedElementsAreArray(Hulls(fresh.PlayerFleet)));
    EXPECT_NE(Hulls(fresh.EnemyFleet), Hulls(fresh.PlayerFleet));
    EXPECT_EQ(fresh.EnemyFleet.AiLevel, 100);

    for (const auto* build : GameDatabase::ShipBuildQuery::PlayerShips(world.Database).All())
        world.Session->Statistics.UnlockShip(build->Ship->Id.Value);
    world.Session->Statistics.UnlockShip(-7);
    EXPECT_EQ(setUp().EnemyFleet.Ships.size(), 12u);
}

TEST(QuickBattle, AModsAuthorNamesTheBuildsToTest) {
    TemporaryFolder mod;
    Engine::WriteFile(mod.Path / "id", "Mod\nmod\n");
    Engine::WriteFile(mod.Path / "settings.json",
                      R"({"ItemType": 102, "DatabaseVersion": 1, "DatabaseVersionMinor": 7})");
    GameDatabase::Database database(std::make_unique<GameDatabase::BuiltInSource>(ProjectFolder() + "/assets/Database"),
                                    "");
    std::string error;
    ASSERT_TRUE(database.TryLoadFolder(mod.Path, error)) << error;

    TestWorld world(database);
    Common::Random random(1);
    const auto hull = [&](int build) { return database.Find<ShipBuild>(build)->Ship->Id.Value; };

    const auto mirror = SetUpQuickBattle({"ship 39", true}, database, world.Session, random);
    EXPECT_EQ(Hulls(mirror.PlayerFleet).at(0), hull(39));
    EXPECT_EQ(Hulls(mirror.EnemyFleet).at(0), hull(39));
    EXPECT_EQ(mirror.EnemyFleet.Ships.size(), 13u);
    EXPECT_EQ(mirror.EnemyFleet.AiLevel, 0);

    const auto named = SetUpQuickBattle({"99999999999 39,#51 777777 80*"}, database, world.Session, random);
    EXPECT_EQ(Hulls(named.PlayerFleet).at(0), hull(39));
    EXPECT_THAT(Hulls(named.EnemyFleet), ElementsAre(hull(80), hull(51)));
    EXPECT_EQ(named.EnemyFleet.AiLevel, -1);
}

} // namespace
