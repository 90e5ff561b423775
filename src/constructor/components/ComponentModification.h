/*
 * Binds a modification to a quality and changes stats in place through the Apply overloads, one
 * for each set of stats that a component can bring. Applying twice to the same stats compounds the
 * effect, so callers start from fresh or copied stats.
 */
#pragma once

#include "constructor/stats/ShipEquipmentStats.h"
#include "constructor/stats/WeaponStatModifier.h"
#include "database/records/Equipment.h"

namespace Services {
class Localization;
}

namespace Constructor {

// A modification at some quality, and what it does to the numbers of its component.
class ComponentModification {
public:
    ComponentModification(const GameDatabase::ComponentMod& modification, GameDatabase::ModificationQuality quality)
        : _modification(modification),
          _quality(quality) {}

    GameDatabase::ModificationQuality Quality() const { return _quality; }
    std::string GetDescription(const Services::Localization& localization) const;

    void Apply(ShipEquipmentStats& stats) const;
    void Apply(GameDatabase::WeaponStats& weapon, GameDatabase::AmmunitionObsoleteStats& ammunition) const;
    void Apply(WeaponStatModifier& modifier) const;
    void Apply(GameDatabase::DeviceStats& device) const;
    void Apply(GameDatabase::DroneBayStats& droneBay) const;

private:
    // Defined in the .cpp file, so it can be instantiated only there.
    template <class Stats, class Changes> void ApplyTo(Stats& stats, const Changes& changes) const;

    // Not a copy: the record has to outlive this object. The reference also rules out assigning
    // one ComponentModification to another.
    const GameDatabase::ComponentMod& _modification;
    GameDatabase::ModificationQuality _quality;
};

float GetModifier(const GameDatabase::StatModification& modification, GameDatabase::ModificationQuality quality);

} // namespace Constructor
