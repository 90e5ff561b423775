#pragma once

#include "constructor/ship/CommonShip.h"
#include "session/model/ShipInfo.h"

// Ships as the first fleets and saved games held them, without paint and added cells.
namespace Session::Legacy {

// What a component looks like inside.
enum class OldShipVersion { PackedComponents = 1, ShortComponents, FullComponents };

struct OldSatellite {
    std::string Id; // empty: no satellite
    std::vector<Constructor::IntegratedComponent> Components;
};

// Ids are numbers, or the names that the first versions gave to ships and satellites.
struct OldShip {
    std::string Id;
    std::string Name;
    std::int64_t Experience = 0;
    std::vector<Constructor::IntegratedComponent> Components;
    std::vector<std::int64_t> Modifications;
    OldSatellite FirstSatellite;
    OldSatellite SecondSatellite;

    void Write(Common::ByteWriter& writer, OldShipVersion version) const;
    static OldShip Read(Common::ByteReader& reader, const GameDatabase::Database& database, OldShipVersion version);

    // As a saved game holds it, whether or not there is such a hull. An unknown name gives the id -1.
    Model::ShipInfo ToShipInfo(const GameDatabase::Database& database) const;
    // None when there is no such hull any more; a satellite that is gone leaves its place empty.
    std::shared_ptr<Constructor::CommonShip> ToShip(const GameDatabase::Database& database) const;
};

} // namespace Session::Legacy
