#include "constructor/components/ComponentModification.h"
#include "constructor/components/LayoutGrid.h"
#include "constructor/ship/CommonShip.h"
#include "constructor/ship/ShipValidator.h"
#include "constructor/stats/ShipBuilder.h"
#include "constructor/stats/WeaponDamage.h"
#include "services/ServicesContext.h"
#include "support/BuiltInContent.h"
#include "support/RecordingLog.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>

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
        const CommonShip ship(*build, Content());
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

// What a weapon does in a second when every shot hits.
float DamageASecond(const WeaponData& weapon) {
    const auto& stats = weapon.Weapon->Stats;
    const auto info = CalculateWeaponDamage(stats, *weapon.Ammunition, weapon.Stats);
    if (info.Damage.Total() == 0) return info.Dps.Total();
    using enum GameDatabase::WeaponClass;
    const float shots = stats.WeaponClass == MashineGun || stats.WeaponClass == MultiShot ? stats.Magazine : 1;
    const float burst = stats.WeaponClass == MashineGun ? 0.05f * shots : 0;
    return info.Damage.Total() * shots / (1 / info.FireRate + burst);
}

// How long a ship stands the guns of its own twin.
float SecondsAgainstAnEqual(const GameDatabase::ShipBuild& build) {
    const auto ship =
        CommonShip(build, Content()).CreateBuilder().Build(Content().Settings<GameDatabase::ShipSettings>());
    float damage = 0;
    for (const auto& platform : ship.Platforms)
        for (const auto& weapon : platform.Weapons) damage += DamageASecond(weapon);
    return (ship.Stats.ArmorPoints() + ship.Stats.ShieldPoints()) / damage;
}

// A real fight takes up to twice as long, since shots miss and energy runs out.
TEST(Content, TheTypicalShipOfEachClassLasts10To20SecondsWhenEveryShotHits) {
    using enum GameDatabase::ShipType;
    std::map<GameDatabase::SizeClass, std::vector<float>> classes;
    for (const auto* build : Content().All<GameDatabase::ShipBuild>())
        if (build->Ship->ShipType == Common || build->Ship->ShipType == Flagship)
            classes[build->Ship->SizeClass].push_back(SecondsAgainstAnEqual(*build));
    EXPECT_EQ(classes.size(), 5u);
    for (auto& [size, seconds] : classes) {
        std::ranges::sort(seconds);
        const float median = seconds[seconds.size() / 2];
        EXPECT_TRUE(median > 10 && median < 20) << static_cast<int>(size) << ": " << median;
    }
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

TEST(Content, EveryModificationIsDescribedWithItsNumbers) {
    ServicesContext context;
    auto& localization = context.Get<Services::Localization>();
    localization.Initialize("English", &Content(), true);
    const auto expectWhole = [](const std::string& text) {
        EXPECT_TRUE(!text.empty() && text.find('$') == std::string::npos) << text;
    };
    for (const auto& modification : ModificationFactory(Content()).AvailableMods())
        expectWhole(modification.GetDescription(localization));
    for (const auto* modification : Content().All<GameDatabase::ComponentMod>()) {
        const auto describe = [&](GameDatabase::ModificationQuality quality) {
            return ComponentModification(*modification, quality).GetDescription(localization);
        };
        expectWhole(describe(GameDatabase::ModificationQuality::P3));
        EXPECT_NE(describe(GameDatabase::ModificationQuality::P3), describe(GameDatabase::ModificationQuality::N3));
    }
}

} // namespace
