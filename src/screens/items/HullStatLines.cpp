#include "screens/items/HullStatLines.h"

#include "constructor/ship/ShipModel.h"
#include "constructor/SignedNumbers.h"
#include "database/records/Equipment.h"
#include "database/records/Ships.h"
#include "services/text/Localization.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <iterator>
#include <string>

using GameDatabase::CellType;
using GameDatabase::DeviceClass;
using ShipEditor::StatLines;

namespace Screens {
namespace {

// The names of the parts that hold these devices, in the order of `DeviceClass`.
constexpr const char* DeviceNames[] = {"$Component_afterburner",        "$Component_decoy",
                                       "$Component_energy_shield",      "$Component_phase",
                                       "$Component_gravity_pulse",      "$Component_frontal_shield",
                                       "$Component_point_defense",      "$Component_repair_bot",
                                       "$Component_detonator",          "$Component_stealth",
                                       "$Component_teleporter",         "$Component_brake",
                                       "$Component_deep_stealth",       "$Component_fortification",
                                       "$Component_toxic_waste",        "$Component_vine_tail",
                                       "$Component_cloning_vat",        "$Component_second_chance",
                                       "$Component_loud_hailer",        "$Component_drone_camouflage",
                                       "$Component_missile_camouflage", "$Component_warp_drive",
                                       "$Component_vine_tail",          "$Component_last_word"};
static_assert(std::size(DeviceNames) == std::size_t(DeviceClass::Retribution) + 1);

std::string GetDeviceName(DeviceClass device, const Services::Localization& localization) {
    const auto index = static_cast<std::size_t>(device);
    return index < std::size(DeviceNames) ? localization.GetString(DeviceNames[index]) : std::to_string(int(device));
}

// The percentage of damage that a resistance takes away. A resistance of -1 has none, because it divides by zero.
std::int64_t CalculateResistance(float resistance) {
    const float percent = std::floor(resistance * 100 / (resistance + 1));
    return std::isfinite(percent) ? static_cast<std::int64_t>(percent) : 0;
}

int CalculateEngineSize(const Constructor::ShipLayout& layout) {
    const auto& rect = layout.Rect();
    int cells = 0;
    for (int i = 0; i < rect.Square(); ++i) cells += layout(rect.X(i), rect.Y(i)) == CellType::Engine;
    return cells;
}

} // namespace

StatLines GetShipDescription(const Constructor::ShipModel& model, const Services::Localization& localization) {
    const auto& features = model.OriginalShip().Features;
    StatLines lines = {{"$CellCount", std::to_string(model.Layout().CellCount())},
                       {"$EngineSize", std::to_string(CalculateEngineSize(model.Layout()))}};
    const auto addResistance = [&](const char* key, float resistance) {
        if (const auto percent = CalculateResistance(resistance)) lines.push_back({key, std::to_string(percent) + "%"});
    };
    const auto addBonus = [&](const char* key, float bonus) {
        if (bonus != 0) lines.push_back({key, Constructor::SignedPercent(bonus)});
    };

    addResistance("$KineticDamageResistance", features.KineticResistance);
    addResistance("$ThermalDamageResistance", features.HeatResistance);
    addResistance("$EnergyDamageResistance", features.EnergyResistance);
    if (features.Regeneration) lines.push_back({"$RepairRate", localization.GetString("$ValuePerSecond", "1%")});
    addBonus("$Weight", features.ShipWeightBonus);
    addBonus("$EquipmentWeight", features.EquipmentWeightBonus);
    addBonus("$Velocity", features.VelocityBonus);
    addBonus("$TurnRate", features.TurnRateBonus);
    addBonus("$Armor", features.ArmorBonus);
    addBonus("$Shield", features.ShieldBonus);
    addBonus("$Energy", features.EnergyBonus);
    for (const auto* device : features.BuiltinDevices)
        if (device) lines.push_back({"$Device", GetDeviceName(device->Stats.DeviceClass, localization)});
    return lines;
}

StatLines GetSatelliteDescription(const GameDatabase::Satellite& satellite) {
    StatLines lines = {{"$CellCount", std::to_string(satellite.Layout.CellCount())}};
    if (const auto engines = std::ranges::count(satellite.Layout.Data(), char(CellType::Engine)))
        lines.push_back({"$EngineSize", std::to_string(engines)});
    return lines;
}

} // namespace Screens
