#include "BuiltInContent.h"
#include "constructor/LayoutGrid.h"
#include "constructor/Ship.h"
#include "constructor/ShipValidator.h"
#include "RecordingLog.h"

#include <gtest/gtest.h>

using namespace Constructor;

namespace {

// Everything that a build lists is where it can be, and the ship can fight with it.
TEST(Content, EveryShipBuildIsViable) {
    RecordingLog log;
    const auto& settings = Content().Settings<GameDatabase::ShipSettings>();
    for (const auto* build : Content().All<GameDatabase::ShipBuild>()) {
        SCOPED_TRACE(build->Id.ToString() + " " + build->Ship->Name);
        const Ship ship(*build, Content());
        LayoutGrid grid(ship.Model().Layout(), ship.Model().Stats().Barrels);
        grid.Install(FromDatabase(build->Components, true));
        EXPECT_EQ(grid.Components().size(), build->Components.size());
        EXPECT_TRUE(IsShipViable(ship, settings));
    }
    EXPECT_EQ(log.Lines(), "");
}

TEST(Content, EverySatelliteBuildFitsItsSatellite) {
    RecordingLog log;
    for (const auto* build : Content().All<GameDatabase::SatelliteBuild>()) {
        SCOPED_TRACE(build->Id.ToString() + " " + build->Satellite->Name);
        LayoutGrid grid(ShipLayout(build->Satellite->Layout, false), build->Satellite->Barrels);
        grid.Install(FromDatabase(build->Components, true));
        EXPECT_EQ(grid.Components().size(), build->Components.size());
    }
    EXPECT_EQ(log.Lines(), "");
}

} // namespace
