/*
 * Describes weapons, devices, drone bays and the older ammunition as pairs: a stats struct with
 * the values, and a thin item that gives them an identity in the database. Constructing the item
 * constructs its stats, whose initializers read the values by key. Copying the stats later copies
 * the current values and does not run those initializers again. The links inside stay raw
 * pointers, so a copy refers to the same effects, ammunition and behavior trees as the record
 * does.
 */
#pragma once

#include "database/records/Forward.h"
#include "database/schema/Field.h"

// The numbers of weapons, devices and drone bays are plain values: a ship copies them and changes its copy.
namespace GameDatabase {

// Types such as WeaponClass are written with their namespace because the member of the same name
// hides them inside the struct.
struct WeaponStats {
    GameDatabase::WeaponClass WeaponClass = Field("WeaponClass");
    float FireRate = Field("FireRate", 0, 0, 100);
    float Spread = Field("Spread", 0, 0, 360);
    int Magazine = Field("Magazine", 0, 0, 999999999);
    // Device and drone bay stats have a member of the same name and type, and
    // Component::GetActivationType relies on all three.
    GameDatabase::ActivationType ActivationType = Field("ActivationType");
    AudioClipId ShotSound = Field("ShotSound");
    AudioClipId ChargeSound = Field("ChargeSound");
    PrefabId ShotEffectPrefab = Prefab("ShotEffectPrefab", PrefabId::Type::Effect);
    const GameDatabase::VisualEffect* VisualEffect = Field("VisualEffect");
    float EffectSize = Field("EffectSize", 0, 0, 100);
    SpriteId ControlButtonIcon = Image("ControlButtonIcon", SpriteId::Type::ActionButton);
};

struct Weapon : Item<Weapon, ItemType::Weapon> {
    // Has no key, unlike a nested value such as a component's Restrictions, so the stats are read
    // from the weapon's own record and not from an object inside it.
    WeaponStats Stats;
};

struct DeviceStats {
    GameDatabase::DeviceClass DeviceClass = Field("DeviceClass");
    float EnergyConsumption = Field("EnergyConsumption", 0, 0, 1e9);
    float PassiveEnergyConsumption = Field("PassiveEnergyConsumption", 0, 0, 1e9);
    // True unless the data says otherwise, so a device whose consumption should be the same on
    // every hull has to state false.
    bool ScaleEnergyWithShipSize = Field("ScaleEnergyWithShipSize", true);
    // May be negative and has no practical bound, unlike the other numbers here, so code that uses
    // it must not assume a sign.
    float Power = Field("Power", 0, -MaxFloat, MaxFloat);
    float Range = Field("Range", 0, 0, 1000);
    float Size = Field("Size", 0, 0, 1000);
    float Cooldown = Field("Cooldown", 0, 0, 1000);
    float Lifetime = Field("Lifetime", 0, 0, 1000);
    Vector2 Offset = Field("Offset");
    GameDatabase::ActivationType ActivationType = Field("ActivationType");
    Common::Color Color = Field("Color");
    AudioClipId Sound = Field("Sound");
    // The namespace is needed here: this struct has a member called Prefab, which hides the
    // function of that name. WeaponStats and DroneBayStats have no such member and call it
    // directly.
    PrefabId EffectPrefab = GameDatabase::Prefab("EffectPrefab", PrefabId::Type::Effect);
    const GameDatabase::VisualEffect* VisualEffect = Field("VisualEffect");
    PrefabId ObjectPrefab = GameDatabase::Prefab("ObjectPrefab", PrefabId::Type::Object);
    const GameObjectPrefab* Prefab = Field("Prefab");
    // Despite its name this is a pointer to the ammunition record, not a number.
    const Ammunition* AmmunitionId = Field("AmmunitionId");
    SpriteId ControlButtonIcon = Image("ControlButtonIcon", SpriteId::Type::ActionButton);
};

struct Device : Item<Device, ItemType::Device> {
    DeviceStats Stats;
};

struct DroneBayStats {
    float EnergyConsumption = Field("EnergyConsumption", 0, 0, 1e9);
    float PassiveEnergyConsumption = Field("PassiveEnergyConsumption", 0, 0, 1e9);
    float Range = Field("Range", 0, 1, 1000);
    float DamageMultiplier = Field("DamageMultiplier", 0, 0.01, 1000);
    float DefenseMultiplier = Field("DefenseMultiplier", 0, 0.01, 1000);
    float SpeedMultiplier = Field("SpeedMultiplier", 0, 0.01, 1000);
    int BuildExtraCycles = Field("BuildExtraCycles", 0, 0, 100);
    bool ImprovedAi = Field("ImprovedAi");
    int Capacity = Field("Capacity", 0, 1, 1000);
    GameDatabase::ActivationType ActivationType = Field("ActivationType");
    AudioClipId LaunchSound = Field("LaunchSound");
    PrefabId LaunchEffectPrefab = Prefab("LaunchEffectPrefab", PrefabId::Type::Effect);
    SpriteId ControlButtonIcon = Image("ControlButtonIcon", SpriteId::Type::ActionButton);
    const BehaviorTreeModel* DefensiveDroneAI = Field("DefensiveDroneAI");
    const BehaviorTreeModel* OffensiveDroneAI = Field("OffensiveDroneAI");
};

struct DroneBay : Item<DroneBay, ItemType::DroneBay> {
    DroneBayStats Stats;
};

// Ammunition of the older, flat form.
struct AmmunitionObsoleteStats {
    AmmunitionClassObsolete AmmunitionClass = Field("AmmunitionClass");
    GameDatabase::DamageType DamageType = Field("DamageType");
    float Impulse = Field("Impulse", 0, 0, 10);
    float Recoil = Field("Recoil", 0, 0, 10);
    float Size = Field("Size", 0, 0, 1000);
    Vector2 InitialPosition = Field("InitialPosition");
    float AreaOfEffect = Field("AreaOfEffect", 0, 0, 1000);
    float Damage = Field("Damage", 0, 0, 1e9);
    float Range = Field("Range", 0, 0, 1000);
    float Velocity = Field("Velocity", 0, 0, 1000);
    float LifeTime = Field("LifeTime", 0, 0, 1e9);
    int HitPoints = Field("HitPoints", 0, 0, 999999999);
    bool IgnoresShipVelocity = Field("IgnoresShipVelocity");
    float EnergyCost = Field("EnergyCost", 0, 0, 1e9);
    // Refers to a record of its own kind, so ammunition can form a chain, and the data could even
    // close it into a loop. Code that follows the links needs a way to stop.
    const AmmunitionObsolete* CoupledAmmunition = Field("CoupledAmmunitionId");
    Common::Color Color = Field("Color");
    AudioClipId FireSound = Field("FireSound");
    AudioClipId HitSound = Field("HitSound");
    PrefabId HitEffectPrefab = Prefab("HitEffectPrefab", PrefabId::Type::Effect);
    // An id of a bullet prefab, not a link to the BulletPrefab record, whose type name this member
    // hides inside the struct.
    PrefabId BulletPrefab = Prefab("BulletPrefab", PrefabId::Type::Bullet);
};

struct AmmunitionObsolete : Item<AmmunitionObsolete, ItemType::AmmunitionObsolete> {
    AmmunitionObsoleteStats Stats;
};

} // namespace GameDatabase
