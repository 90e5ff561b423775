#include "world/states/startup/DatabaseCheck.h"

#include "combat/factories/bullets/BulletFamily.h"
#include "common/Trace.h"
#include "constructor/components/LayoutGrid.h"
#include "constructor/ship/CommonShip.h"
#include "constructor/ship/ShipValidator.h"
#include "database/Database.h"
#include "database/records/All.h"

using namespace GameDatabase;
using Combat::BulletFamily;
using Common::Trace;

namespace Game {
namespace {

// A build whose satellite has several barrels can't be put together at all.
bool IsViable(const ShipBuild& build, const Database& database) {
    try {
        return Constructor::IsShipViable(Constructor::CommonShip(build, database), database.Settings<ShipSettings>());
    } catch (const std::exception& error) {
        Trace::LogException(error);
        return false;
    }
}

void CheckShips(const Database& database) {
    Trace::Log("Checking ship builds...");
    for (const auto* build : database.All<ShipBuild>()) {
        const auto type = build->Ship->ShipType;
        if (type != ShipType::Common && type != ShipType::Drone) continue;
        if (!build->AvailableForPlayer && !build->AvailableForEnemy) continue;
        if (!IsViable(*build, database)) Trace::LogError("invalid build: " + build->Id.ToString());
    }
}

void CheckSatellites(const Database& database) {
    for (const auto* build : database.All<SatelliteBuild>()) {
        const auto& satellite = *build->Satellite;
        Constructor::LayoutGrid grid(Constructor::ShipLayout(satellite.Layout, false), satellite.Barrels);
        grid.Install(Constructor::FromDatabase(build->Components, true));
        if (grid.Components().size() != build->Components.size())
            Trace::LogError("invalid satellite layout: " + build->Id.ToString());
    }
}

void CheckTechnologies(const Database& database) {
    Trace::Log("Checking techs...");
    for (const auto* technology : database.All<Technology>()) {
        const auto& needed = technology->Dependencies;
        const auto unknown = std::ranges::find(needed, nullptr);
        if (unknown != needed.end())
            Trace::LogError(technology->Id.ToString() + ": unknown dependency - " +
                            std::to_string(unknown - needed.begin()));
    }
}

// How many bullets one shot becomes, itself included. It stops counting beyond what a weapon may have in flight.
std::int64_t CountBullets(const Ammunition& ammunition, int nestingLevel = 0) {
    std::int64_t count = 1;
    for (const auto& trigger : ammunition.Triggers) {
        const auto* spawn = trigger.Form.As<BulletTrigger_SpawnBullet>();
        if (!spawn || !spawn->Ammunition) continue;
        const int deepest = spawn->MaxNestingLevel > 0 ? spawn->MaxNestingLevel : BulletFamily::MaxNestingLevel;
        if (nestingLevel < deepest)
            count += std::max(spawn->Quantity, 1) * CountBullets(*spawn->Ammunition, nestingLevel + 1);
        if (count > BulletFamily::MostBullets) break;
    }
    return std::min<std::int64_t>(count, BulletFamily::MostBullets + 1);
}

void CheckAmmunition(const Database& database) {
    for (const auto* ammunition : database.All<Ammunition>())
        if (CountBullets(*ammunition) > BulletFamily::MostBullets)
            Trace::LogError(ammunition->Id.ToString() + ": one shot becomes too many bullets");
}

} // namespace

void CheckDatabase(const Database& database) {
    CheckShips(database);
    CheckSatellites(database);
    CheckTechnologies(database);
    CheckAmmunition(database);
}

} // namespace Game
