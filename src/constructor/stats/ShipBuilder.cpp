#include "constructor/stats/ShipBuilder.h"

#include "constructor/components/InstallableComponent.h"
#include "constructor/ship/CommonShip.h"

#include <map>
#include <stdexcept>

namespace Constructor {
namespace {

using GameDatabase::ActivationType;

void AddDevice(ShipSpecification& ship, GameDatabase::DeviceStats device, int key) {
    const bool clones = device.DeviceClass == GameDatabase::DeviceClass::ClonningCenter;
    key = ValidateKey(device.ActivationType, key);
    (clones ? ship.CloningCenters : ship.Devices).push_back({std::move(device), key});
}

void AddWeapons(WeaponPlatform& platform, const InstallableComponent& component, int key) {
    component.UpdateWeaponPlatform(platform);
    if (auto weapon = component.Weapon()) {
        weapon->KeyBinding = ValidateKey(weapon->Weapon->Stats.ActivationType, key);
        platform.Weapons.push_back(*weapon);
    }
    if (auto weapon = component.WeaponObsolete()) {
        weapon->KeyBinding = ValidateKey(weapon->Weapon.ActivationType, key);
        platform.WeaponsObsolete.push_back(std::move(*weapon));
    }
}

// A component that takes energy all the time works only if the ship can still feed it. It is a burden either way.
void Install(ShipSpecification& ship, const ComponentSpec& spec, const InstallableComponent& component,
             bool takesEnergy, int extraDrones) {
    const auto stats = component.GetStats();
    auto& equipment = ship.Stats.EquipmentStats;
    if (takesEnergy && ship.Stats.EnergyRechargeRate() < stats.EnergyConsumption)
        return equipment.AddNegativeStatsOnly(stats);

    equipment.AddStats(stats);
    if (auto device = component.Device()) AddDevice(ship, std::move(*device), spec.KeyBinding);
    if (auto droneBay = component.DroneBay()) {
        droneBay->DroneBay.Capacity += extraDrones;
        droneBay->KeyBinding = ValidateKey(droneBay->DroneBay.ActivationType, spec.KeyBinding);
        droneBay->Behaviour = DroneBehaviour{spec.Behaviour};
        ship.DroneBays.push_back(std::move(*droneBay));
    }
    if (spec.BarrelId < 0) return;
    const auto platform = std::ranges::find(ship.Platforms, spec.BarrelId, &WeaponPlatform::BarrelId);
    if (platform != ship.Platforms.end()) AddWeapons(*platform, component, spec.KeyBinding);
}

// Weapons and drones get their share of what strengthens the whole ship.
void ApplyStats(ShipSpecification& ship) {
    const auto& equipment = ship.Stats.EquipmentStats;
    const float damage = ship.Stats.WeaponDamageMultiplier().Value();
    const float fireRate = equipment.WeaponFireRateMultiplier.Value();
    const float energyCost = equipment.WeaponEnergyCostMultiplier.Value();
    const float range = equipment.WeaponRangeMultiplier.Value();
    for (auto& platform : ship.Platforms) {
        for (auto& weapon : platform.Weapons) {
            auto& stats = weapon.Stats;
            stats.DamageMultiplier = stats.DamageMultiplier * damage;
            stats.RangeMultiplier = stats.RangeMultiplier * range;
            stats.FireRateMultiplier = stats.FireRateMultiplier * fireRate;
            stats.EnergyCostMultiplier = stats.EnergyCostMultiplier * energyCost;
        }
        for (auto& weapon : platform.WeaponsObsolete) {
            weapon.Weapon.FireRate *= fireRate;
            weapon.Ammunition.Damage *= damage;
            weapon.Ammunition.Range *= range;
            weapon.Ammunition.EnergyCost *= energyCost;
        }
    }
    for (auto& [droneBay, drone, key, behaviour] : ship.DroneBays) {
        droneBay.Range *= 1 + equipment.DroneRangeMultiplier.Bonus();
        droneBay.DamageMultiplier = (droneBay.DamageMultiplier + ship.Stats.DroneDamageMultiplier().Bonus()) *
                                    ship.Stats.Bonuses.DamageMultiplier.Value();
        droneBay.DefenseMultiplier = (droneBay.DefenseMultiplier + ship.Stats.DroneDefenseMultiplier().Bonus()) *
                                     ship.Stats.Bonuses.ArmorPointsMultiplier.Value();
        droneBay.SpeedMultiplier += equipment.DroneSpeedMultiplier.Bonus();
    }
}

} // namespace

ShipBuilder::ShipBuilder(std::shared_ptr<const ShipModel> model, SharedComponents components)
    : _model(std::move(model)),
      _components(std::move(components)) {}

ShipBuilder::ShipBuilder(std::shared_ptr<const ShipModel> model, const ComponentCollection& components)
    : ShipBuilder(std::move(model), SharedComponents(components.begin(), components.end())) {}

ShipBuilder::ShipBuilder(const CommonShip& ship) : ShipBuilder(ship.SharedModel(), ship.Components) {
    const auto& paint = ship.ColorScheme;
    ShipVisualLevel = ship.Experience().Level();
    ShipVisualDifficulty = ship.ExtraThreatLevel();
    CustomAi = ship.CustomAi();
    ShipColor = TurretColor = {paint.Color(), paint.Hue(), paint.Saturation()};
}

ShipBuilder::ShipBuilder(const GameDatabase::ShipBuild& build)
    : ShipBuilder(std::make_shared<ShipModel>(build, nullptr), FromDatabase(build.Components, true)) {
    const float power = 1 + 0.5f * static_cast<int>(build.DifficultyClass);
    for (auto* bonus : {&Bonuses.ArmorPointsMultiplier, &Bonuses.ShieldPointsMultiplier, &Bonuses.DamageMultiplier})
        *bonus = *bonus * power;
    ShipVisualDifficulty = build.DifficultyClass;
    CustomAi = build.CustomAI;
}

void ShipBuilder::AddSatellite(std::shared_ptr<const CommonSatellite> satellite, CompanionLocation location) {
    _satellites.emplace_back(std::move(satellite), location);
}

void ShipBuilder::SetConverter(ComponentConverter converter) {
    _converter = converter ? std::move(converter) : ConvertComponent;
}

int ShipBuilder::Size() const {
    int satelliteCells = 0;
    for (const auto& [satellite, location] : _satellites) satelliteCells += satellite->Information().Layout.CellCount();
    return _model->Layout().CellCount() + satelliteCells / 2;
}

std::vector<ComponentSpec> ShipBuilder::Components() {
    std::vector<ComponentSpec> specs;
    for (const auto& component : _components) specs.push_back(_converter(*component, 0));
    auto firstBarrelId = static_cast<int>(_model->Stats().Barrels.size());
    for (const auto& [satellite, location] : _satellites) {
        for (const auto& component : satellite->Components) specs.push_back(_converter(*component, firstBarrelId));
        firstBarrelId += static_cast<int>(satellite->Information().Barrels.size());
    }
    return specs;
}

std::vector<WeaponPlatform> ShipBuilder::GetPlatforms(const GameDatabase::ShipSettings& settings) const {
    std::vector<WeaponPlatform> platforms;
    int barrelId = 0;
    for (const auto& barrel : _model->Stats().Barrels) platforms.emplace_back(barrel).BarrelId = barrelId++;
    for (const auto& [satellite, location] : _satellites) {
        const auto& record = satellite->Information();
        if (record.Barrels.size() > 1) throw std::invalid_argument("companions should have one barrel");
        auto& platform = platforms.emplace_back(record.Barrels.empty() ? GameDatabase::Barrel() : record.Barrels[0]);
        platform.Companion = {&record, location, settings.DefaultWeightPerCell * record.Layout.CellCount() / 1000};
        if (!record.Barrels.empty()) platform.BarrelId = barrelId++;
    }
    return platforms;
}

ShipSpecification ShipBuilder::Build(const GameDatabase::ShipSettings& settings) {
    ShipSpecification ship{
        .Info = {_model->Id(), ShipVisualDifficulty, Size(), ShipVisualLevel},
        .Stats = ShipStats(_model->OriginalShip(), settings, _model->Stats()),
        .Platforms = GetPlatforms(settings),
        .CustomAi = CustomAi,
    };
    ship.Stats.Bonuses = Bonuses;
    ship.Stats.ShipColor = ShipColor;
    ship.Stats.TurretColor = TurretColor;
    for (const auto* device : _model->Stats().BuiltinDevices)
        AddDevice(ship, device->Stats, device->Stats.ActivationType == ActivationType::Manual ? 5 : -1);

    // What is over a limit is left out; what does not suit the ship has taken a place all the same.
    std::map<const GameDatabase::ComponentGroupTag*, int> groups;
    std::map<const GameDatabase::Component*, int> counts;
    std::vector<std::pair<ComponentSpec, InstallableComponent>> consumers;
    for (const auto& spec : Components()) {
        const auto& component = spec.Info.Data();
        const auto* group = component.Restrictions.ComponentGroupTag;
        const int limit = component.Restrictions.MaxComponentAmount;
        if (group && groups[group]++ >= group->MaxInstallableComponents) continue;
        if (limit > 0 && counts[&component]++ >= limit) continue;

        const InstallableComponent installable(spec.Info, _model->Layout().CellCount());
        if (!installable.IsSuitable(*_model)) continue;
        if (installable.PassiveEnergyConsumption() > 0)
            consumers.emplace_back(spec, installable);
        else
            Install(ship, spec, installable, false, ExtraDroneBayCapacity);
    }
    for (const auto& [spec, component] : consumers) Install(ship, spec, component, true, ExtraDroneBayCapacity);
    ApplyStats(ship);
    return ship;
}

} // namespace Constructor
