#pragma once

#include "combat/Flags.h"
#include "combat/Forward.h"
#include "database/Enums.h"

#include <vector>

namespace Combat {

// What a contact asks of a unit beyond damage. The unit decides what follows.
enum class CollisionEffect : unsigned { None = 0, Destroy = 1, Disarm = 2, Activate = 4 };
template <> inline constexpr bool IsFlagSet<CollisionEffect> = true;

// The shares of damage that a unit absorbs, from 0 for none to 1 for all.
struct Resistance {
    float Kinetic = 0;
    float Energy = 0;
    float Heat = 0;
    float EnergyAbsorption = 0; // of energy damage, which comes back as energy
    float ShieldCorrosive = 0;  // of corrosive damage, which a shield doesn't take

    float MinResistance() const;
    float Against(GameDatabase::DamageType type) const; // Corrosion meets half of the weakest resistance.
    float ModifyDamage(GameDatabase::DamageType type, float damage) const;
};

// What one contact does to one of its two units.
struct Impact {
    struct Push {
        Vector2 Position; // in the world
        Vector2 Impulse;
    };

    float KineticDamage = 0;
    float EnergyDamage = 0;
    float HeatDamage = 0;
    float CorrosiveDamage = 0;
    float Repair = 0;
    float ShieldDamage = 0; // to the shield alone; below 0 it recharges
    float EnergyDrain = 0;  // below 0 it recharges
    bool IgnoresShield = false;
    std::vector<Push> Pushes;
    CollisionEffect Effects = CollisionEffect::None;

    void AddDamage(GameDatabase::DamageType type, float amount); // It throws for a negative amount.
    void RemoveDamage();
    void AddImpulse(Vector2 position, Vector2 impulse) { Pushes.push_back({position, impulse}); }
    void ApplyImpulse(Body& body, float multiplier = 1) const;
    void RemoveImpulse() { Pushes.clear(); }
    void Append(const Impact& other); // all but the drain and `IgnoresShield`

    float GetTotalDamage(const Resistance& resistance = {}) const; // what reaches the armour
    float GetTotalDamageToShield(float corrosiveResistance) const;
    Impact GetDamage(const Resistance& resistance) const; // each kind after its resistance, for showing

    // Moves damage into `ShieldDamage` as far as the shield holds. Resistances act only on what gets through.
    void ApplyShield(float shieldPoints, float corrosiveResistance);

private:
    void ApplyShieldToCorrosive(float& shieldPoints, float corrosiveResistance);
};

} // namespace Combat
