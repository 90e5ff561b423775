#include "session/model/ShipInfo.h"

#include "common/Trace.h"
#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "database/records/Ships.h"

#include <span>

namespace Session::Model {
namespace {

// A shipyard has three slots, and a ship that is found has no more than one modification of each of the twelve kinds.
constexpr std::size_t MaxModifications = 16;

template <class Components> std::vector<ShipComponentInfo> Store(const Components& components) {
    std::vector<ShipComponentInfo> stored;
    for (const auto& component : components) stored.push_back(ShipComponentInfo::From(*component));
    return stored;
}

Constructor::SharedComponents Install(const std::vector<ShipComponentInfo>& stored,
                                      const GameDatabase::Database& database) {
    Constructor::SharedComponents components;
    for (const auto& info : stored)
        if (auto component = info.ToIntegratedComponent(database)) components.push_back(std::move(component));
    return components;
}

} // namespace

ShipComponentInfo ShipComponentInfo::From(const Constructor::IntegratedComponent& component) {
    const auto& info = component.Info;
    return {.Id = info.Data().Id.Value,
            .Quality = static_cast<std::int8_t>(info.ModificationQuality()),
            .Modification = info.ModificationType().Id.Value,
            .X = static_cast<std::int16_t>(component.X),
            .Y = static_cast<std::int16_t>(component.Y),
            .BarrelId = static_cast<std::int8_t>(component.BarrelId),
            .KeyBinding = static_cast<std::int8_t>(component.KeyBinding),
            .Behaviour = static_cast<std::int8_t>(component.Behaviour),
            .Locked = component.Locked};
}

Constructor::SharedComponent ShipComponentInfo::ToIntegratedComponent(const GameDatabase::Database& database) const {
    const auto* component = database.Find<GameDatabase::Component>(Id);
    if (!component) {
        Common::EngineLog().LogException(std::invalid_argument("Unknown component - " + std::to_string(Id)));
        return nullptr;
    }
    const GameDatabase::ModificationQuality quality{Quality};
    return std::make_shared<Constructor::IntegratedComponent>(Constructor::IntegratedComponent{
        .Info = {component, database.Find<GameDatabase::ComponentMod>(Modification), quality, UpgradeLevel},
        .X = X,
        .Y = Y,
        .BarrelId = BarrelId,
        .KeyBinding = KeyBinding,
        .Behaviour = Behaviour,
        .Locked = Locked});
}

SatelliteInfo SatelliteInfo::From(const std::shared_ptr<Constructor::CommonSatellite>& satellite) {
    if (!satellite) return {};
    return {.Id = satellite->Information().Id.Value, .Components = Store(satellite->Components)};
}

std::shared_ptr<Constructor::CommonSatellite> SatelliteInfo::ToSatellite(const GameDatabase::Database& database) const {
    const auto* satellite = Id != 0 ? database.Find<GameDatabase::Satellite>(Id) : nullptr;
    return satellite ? std::make_shared<Constructor::CommonSatellite>(*satellite, Install(Components, database))
                     : nullptr;
}

ShipInfo ShipInfo::From(const Constructor::CommonShip& ship) {
    ShipInfo info{.Id = ship.Id().Value,
                  .Name = ship.Name(),
                  .ColorScheme = ship.ColorScheme.Value(),
                  .Experience = ship.Experience(),
                  .Components = Store(ship.Components),
                  .LayoutModifications = ship.Model().Layout().Serialize(),
                  .Satellite1 = SatelliteInfo::From(ship.FirstSatellite()),
                  .Satellite2 = SatelliteInfo::From(ship.SecondSatellite())};
    for (const auto& modification : ship.Model().Modifications) info.Modifications.push_back(modification.Serialize());
    return info;
}

std::shared_ptr<Constructor::CommonShip> ShipInfo::ToShip(const GameDatabase::Database& database) const {
    const auto* hull = database.Find<GameDatabase::Ship>(Id);
    if (!hull) return nullptr;

    auto model = std::make_shared<Constructor::ShipModel>(*hull, &database);
    Constructor::ModificationFactory factory(database);
    std::vector<Constructor::ShipModification> modifications;
    if (Modifications.size() > MaxModifications)
        Common::Trace::LogError("A ship has " + std::to_string(Modifications.size()) +
                                " modifications, and keeps the first " + std::to_string(MaxModifications));
    for (const auto modification : std::span(Modifications).first(std::min(Modifications.size(), MaxModifications)))
        modifications.push_back(factory.Deserialize(modification));
    model->Modifications.Assign(std::move(modifications));
    model->DeserializeLayout(LayoutModifications);

    auto ship = std::make_shared<Constructor::CommonShip>(std::move(model), Install(Components, database));
    ship->SetFirstSatellite(Satellite1.ToSatellite(database));
    ship->SetSecondSatellite(Satellite2.ToSatellite(database));
    ship->SetName(Name);
    ship->ColorScheme.SetValue(ColorScheme);
    ship->SetExperience(Experience);
    ship->SetDataChanged(false);
    return ship;
}

ShipPresetInfo ShipPresetInfo::From(const Constructor::ShipPreset& preset) {
    return {.Id = preset.Ship.Id.Value,
            .Name = preset.Name,
            .Components = Store(preset.Components),
            .Satellite1 = SatelliteInfo::From(preset.FirstSatellite),
            .Satellite2 = SatelliteInfo::From(preset.SecondSatellite)};
}

std::shared_ptr<Constructor::ShipPreset> ShipPresetInfo::ToShipPreset(const GameDatabase::Database& database) const {
    const auto* hull = database.Find<GameDatabase::Ship>(Id);
    if (!hull) return nullptr;
    auto preset = std::make_shared<Constructor::ShipPreset>(*hull);
    preset->Name = Name;
    preset->Components.Assign(Install(Components, database));
    preset->FirstSatellite = Satellite1.ToSatellite(database);
    preset->SecondSatellite = Satellite2.ToSatellite(database);

    const auto countParts = [](const ShipPresetInfo& info) {
        return info.Components.size() + info.Satellite1.Components.size() + info.Satellite2.Components.size() +
               (info.Satellite1.Id != 0) + (info.Satellite2.Id != 0);
    };
    preset->HasLostParts = countParts(From(*preset)) != countParts(*this);
    return preset;
}

} // namespace Session::Model
