#pragma once

#include "session/model/FieldList.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Constructor {
struct IntegratedComponent;
class CommonSatellite;
class CommonShip;
struct ShipPreset;
} // namespace Constructor

namespace GameDatabase {
class Database;
}

// Ships as saved games hold them. Back from there, what the game's content doesn't know is missing: a component is
// logged and left out, a satellite leaves its place empty, a hull gives no ship.
namespace Session::Model {

// Something installed on a ship or satellite. The upgrade level is never stored: ships come back without it.
struct ShipComponentInfo {
    static ShipComponentInfo From(const Constructor::IntegratedComponent& component);
    std::shared_ptr<Constructor::IntegratedComponent>
    ToIntegratedComponent(const GameDatabase::Database& database) const;

    std::int32_t Id = 0;
    std::int8_t Quality = 0;
    std::int32_t Modification = 0;
    std::int8_t UpgradeLevel = 0;
    std::int16_t X = 0;
    std::int16_t Y = 0;
    std::int8_t BarrelId = 0;
    std::int8_t KeyBinding = 0;
    std::int8_t Behaviour = 0;
    bool Locked = false;

    bool operator==(const ShipComponentInfo&) const = default;
    using Fields = FieldList<&ShipComponentInfo::Id, &ShipComponentInfo::Quality, &ShipComponentInfo::Modification,
                             &ShipComponentInfo::UpgradeLevel, &ShipComponentInfo::X, &ShipComponentInfo::Y,
                             &ShipComponentInfo::BarrelId, &ShipComponentInfo::KeyBinding,
                             &ShipComponentInfo::Behaviour, &ShipComponentInfo::Locked>;
};

struct SatelliteInfo {
    static SatelliteInfo From(const std::shared_ptr<Constructor::CommonSatellite>& satellite);
    std::shared_ptr<Constructor::CommonSatellite> ToSatellite(const GameDatabase::Database& database) const;

    std::int32_t Id = 0; // 0: no satellite
    std::vector<ShipComponentInfo> Components;

    bool operator==(const SatelliteInfo&) const = default;
    using Fields = FieldList<&SatelliteInfo::Id, &SatelliteInfo::Components>;
};

struct ShipInfo {
    static ShipInfo From(const Constructor::CommonShip& ship);
    std::shared_ptr<Constructor::CommonShip> ToShip(const GameDatabase::Database& database) const;

    std::int32_t Id = 0; // of the hull
    std::string Name;
    std::int64_t ColorScheme = 0;
    std::int64_t Experience = 0;
    std::vector<ShipComponentInfo> Components;
    std::vector<std::uint8_t> LayoutModifications;
    std::vector<std::int64_t> Modifications;
    SatelliteInfo Satellite1;
    SatelliteInfo Satellite2;

    bool operator==(const ShipInfo&) const = default;
    using Fields = FieldList<&ShipInfo::Id, &ShipInfo::Name, &ShipInfo::ColorScheme, &ShipInfo::Experience,
                             &ShipInfo::Components, &ShipInfo::LayoutModifications, &ShipInfo::Modifications,
                             &ShipInfo::Satellite1, &ShipInfo::Satellite2>;
};

// Equipment that the player keeps under a name, to install it again.
struct ShipPresetInfo {
    static ShipPresetInfo From(const Constructor::ShipPreset& preset);
    std::shared_ptr<Constructor::ShipPreset> ToShipPreset(const GameDatabase::Database& database) const;

    std::int32_t Id = 0; // of the hull that it is for
    std::string Name;
    std::vector<ShipComponentInfo> Components;
    SatelliteInfo Satellite1;
    SatelliteInfo Satellite2;

    bool operator==(const ShipPresetInfo&) const = default;
    using Fields = FieldList<&ShipPresetInfo::Id, &ShipPresetInfo::Name, &ShipPresetInfo::Components,
                             &ShipPresetInfo::Satellite1, &ShipPresetInfo::Satellite2>;
};

} // namespace Session::Model
