/*
 * Applies one modification to a single part that is a weapon, a device and a drone bay at once,
 * then reads the results back through the installable component. The records are plain locals
 * joined by pointers, so they must outlive the component built from them. One factor serves the
 * whole list, so the expected numbers show where a change multiplies, where it adds and where it
 * leaves a value alone.
 */
#include "constructor/components/InstallableComponent.h"
#include "database/records/All.h"

#include <gtest/gtest.h>

using namespace Constructor;

namespace {

using enum GameDatabase::StatModificationType;

TEST(ComponentModification, ChangesWhatItNamesByTheFactorOfItsQuality) {
    std::vector<GameDatabase::StatModification> changes;
    // The order counts: ArmorPoints makes 15 of 10 and ExtraHitPoints then adds 1.5, for 16.5.
    // Swapped, the two would give 17.25.
    for (const auto type : {WeaponDamage, ArmorPoints, ExtraHitPoints, Resistance, DroneAttack, EnergyCost}) {
        auto& change = changes.emplace_back();
        change.Type = type;
        change.Gold = 1.5f;
    }
    GameDatabase::ComponentMod modification;
    modification.Modifications = GameDatabase::List(std::move(changes));

    GameDatabase::ComponentStats stats;
    stats.ArmorPoints = 10;
    stats.KineticResistance = 4;
    stats.ThermalResistance = -4;
    stats.Weight = 7;
    GameDatabase::Weapon weapon;
    GameDatabase::Ammunition bullet;
    GameDatabase::AmmunitionObsolete shell;
    shell.Stats.Damage = 10;
    GameDatabase::Device device;
    device.Stats.EnergyConsumption = 4;
    device.Stats.PassiveEnergyConsumption = 2;
    device.Stats.ScaleEnergyWithShipSize = true;
    GameDatabase::DroneBay hangar;
    hangar.Stats.DamageMultiplier = 2;
    GameDatabase::ShipBuild drone;

    GameDatabase::Component everything;
    everything.Stats = &stats;
    everything.Weapon = &weapon;
    everything.Ammunition = &bullet;
    everything.AmmunitionObsolete = &shell;
    everything.Device = &device;
    everything.DroneBay = &hangar;
    everything.Drone = &drone;
    const InstallableComponent component({&everything, &modification, GameDatabase::ModificationQuality::P3}, 60);

    const auto equipment = component.GetStats();
    EXPECT_FLOAT_EQ(equipment.ArmorPoints, 10 * 1.5f + 1.5f); // in the order of the list
    EXPECT_FLOAT_EQ(equipment.KineticResistance, 6);
    EXPECT_FLOAT_EQ(equipment.ThermalResistance, -4); // a weakness does not grow
    EXPECT_FLOAT_EQ(equipment.Weight, 7);
    // The equipment takes up the passive consumption, 9 here. The active 4 becomes 18 and stays
    // with the device.
    EXPECT_FLOAT_EQ(equipment.EnergyConsumption, 2 * 3 * 1.5f); // 60 cells take three times the energy
    EXPECT_FLOAT_EQ(equipment.DroneDamageMultiplier.Bonus(), 0);
    // The drone change is added to the bay's own multiplier, so 2 becomes 2.5 and not 3.
    EXPECT_FLOAT_EQ(component.DroneBay()->DroneBay.DamageMultiplier, 2 + 0.5f);
    EXPECT_FLOAT_EQ(component.Device()->EnergyConsumption, 4 * 3 * 1.5f);
    // The newer weapon form carries the factor as a multiplier, while the older one has its damage
    // itself raised.
    EXPECT_FLOAT_EQ(component.Weapon()->Stats.DamageMultiplier.Value(), 1.5f);
    EXPECT_FLOAT_EQ(component.WeaponObsolete()->Ammunition.Damage, 15);
}

} // namespace
