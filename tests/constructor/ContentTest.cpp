#include "BuiltInContent.h"
#include "constructor/LayoutGrid.h"
#include "constructor/Ship.h"
#include "constructor/ShipBuilder.h"
#include "constructor/ShipValidator.h"
#include "RecordingLog.h"

#include <gtest/gtest.h>

using namespace Constructor;

namespace {

// Everything that a build lists is where it can be, and on the mount that it names.
void ExpectInPlace(const GameDatabase::List<GameDatabase::InstalledComponent>& components, LayoutGrid grid) {
    grid.Install(FromDatabase(components, true));
    ASSERT_EQ(grid.Components().size(), components.size());
    for (std::size_t i = 0; i < components.size(); ++i) {
        const int barrel = components[i].Component->Weapon ? components[i].BarrelId : grid.Components()[i]->BarrelId;
        EXPECT_EQ(grid.Components()[i]->BarrelId, barrel);
    }
}

TEST(Content, EveryShipBuildIsViable) {
    RecordingLog log;
    const auto& settings = Content().Settings<GameDatabase::ShipSettings>();
    for (const auto* build : Content().All<GameDatabase::ShipBuild>()) {
        SCOPED_TRACE(build->Id.ToString() + " " + build->Ship->Name);
        const Ship ship(*build, Content());
        ExpectInPlace(build->Components, LayoutGrid(ship.Model().Layout(), ship.Model().Stats().Barrels));
        EXPECT_TRUE(IsShipViable(ship, settings));

        // Nothing stays dark for lack of energy.
        std::size_t installed = ship.Model().Stats().BuiltinDevices.size();
        for (const auto& component : ship.Components) {
            const auto& data = component->Info.Data();
            installed += (data.Weapon != nullptr) + (data.Device != nullptr) + (data.DroneBay != nullptr);
        }
        const auto built = ShipBuilder(ship).Build(settings);
        std::size_t working = built.Devices.size() + built.CloningCenters.size() + built.DroneBays.size();
        for (const auto& platform : built.Platforms)
            working += platform.Weapons.size() + platform.WeaponsObsolete.size();
        EXPECT_EQ(working, installed);
    }
    EXPECT_EQ(log.Lines(), "");
}

TEST(Content, EverySatelliteBuildFitsItsSatellite) {
    RecordingLog log;
    for (const auto* build : Content().All<GameDatabase::SatelliteBuild>()) {
        SCOPED_TRACE(build->Id.ToString() + " " + build->Satellite->Name);
        const auto& satellite = *build->Satellite;
        ExpectInPlace(build->Components, LayoutGrid(ShipLayout(satellite.Layout, false), satellite.Barrels));
    }
    EXPECT_EQ(log.Lines(), "");
}

} // namespace
