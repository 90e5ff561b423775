#pragma once

#include "combat/collision/Impact.h"
#include "combat/ships/DamageIndicator.h"
#include "combat/ships/ResourcePool.h"

#include <optional>

namespace Constructor {
struct ShipSpecification;
}

namespace Combat {

class Modifications;

// What a ship has dealt and taken.
struct ShipPerformance {
    float TotalArmorDamageDealt = 0;
    float TotalShieldDamageDealt = 0;
    float TotalArmorDamageReceived = 0;
    float TotalShieldDamageReceived = 0;
    float TotalDamageToAllies = 0;
    float TotalDamageRepaired = 0;
    int TotalKills = 0;
    int TotalDeaths = 0;

    void Inherit(const ShipPerformance& predecessor); // which counts as one more death
};

// The armour, shield and energy of a ship in battle. Every hit on it ends here.
class ShipStats {
public:
    explicit ShipStats(const Modifications& modifications) : _modifications(modifications) {} // without any pool
    ShipStats(const Constructor::ShipSpecification& specification, const Modifications& modifications);

    ResourcePool Armor = ResourcePool::Empty();
    ResourcePool Shield = ResourcePool::Empty();
    ResourcePool Energy = ResourcePool::Empty();
    float WeaponDamageMultiplier = 1;
    float RammingDamageMultiplier = 1;
    float HitPointsMultiplier = 1;
    float TimeFromLastHit = 0;
    std::optional<Combat::DamageIndicator> DamageIndicator;
    std::optional<ShipPerformance> Performance; // It is counted only where somebody has set one.

    bool IsAlive() const { return Armor.Value() > 0; }
    Combat::Resistance Resistance() const; // with what the devices add at this moment

    void ApplyDamage(Impact impact, const Unit& self, Unit* source);
    void UpdatePhysics(float elapsedTime);

private:
    void Count(const Unit& self, Unit* source, float armorDamage, float shieldDamage);

    const Modifications& _modifications;
    Combat::Resistance _resistance;
};

} // namespace Combat
