#pragma once

#include "constructor/stats/ShipStats.h"
#include "constructor/stats/WeaponStatModifier.h"
#include "database/records/Ammunition.h"
#include "database/records/Builds.h"
#include "database/records/Equipment.h"

namespace Constructor {

enum class CompanionLocation { Left, Right };
enum class DroneBehaviour { Aggressive, Defensive };

// Key bindings below 0 stand for what works by itself. What needs a hand always has a key, what never does has none.
int ValidateKey(GameDatabase::ActivationType activation, int key);

struct WeaponData {
    const GameDatabase::Weapon* Weapon;
    const GameDatabase::Ammunition* Ammunition;
    WeaponStatModifier Stats;
    int KeyBinding = -1;
};

// A weapon with ammunition of the older, flat form.
struct WeaponDataObsolete {
    GameDatabase::WeaponStats Weapon;
    GameDatabase::AmmunitionObsoleteStats Ammunition;
    int KeyBinding = -1;
};

struct DeviceData {
    GameDatabase::DeviceStats Device;
    int KeyBinding = -1;
};

struct DroneBayData {
    GameDatabase::DroneBayStats DroneBay;
    const GameDatabase::ShipBuild* Drone;
    int KeyBinding = -1;
    DroneBehaviour Behaviour = DroneBehaviour::Aggressive;
};

// A satellite beside its ship, which carries the weapons of one platform.
struct CompanionData {
    const GameDatabase::Satellite* Satellite;
    CompanionLocation Location;
    float Weight;
};

// A mount with the weapons on it. It turns by itself within its aiming arc.
struct WeaponPlatform {
    explicit WeaponPlatform(const GameDatabase::Barrel& barrel);

    Common::Vector2 Position;
    float Rotation;
    float Offset;
    float Size;
    Common::SpriteId Image;
    float RotationSpeed;
    int BarrelId = -1;
    std::optional<CompanionData> Companion;
    std::vector<WeaponData> Weapons;
    std::vector<WeaponDataObsolete> WeaponsObsolete;

    float AutoAimingArc() const { return RotationSpeed > 0 ? _rotationArc : 0; }
    void ChangeAutoAimingArc(float angle) { _rotationArc = std::max(angle, AutoAimingArc()); }
    void ChangeTurnRate(float deltaAngle) { RotationSpeed += deltaAngle; }

private:
    float _rotationArc;
};

struct ShipSummary {
    GameDatabase::ItemId<GameDatabase::Ship> Id;
    GameDatabase::DifficultyClass Class;
    int Size; // in cells, half of the satellites' included
    int Level;
};

// A ship as a battle needs it.
struct ShipSpecification {
    ShipSummary Info;
    ShipStats Stats;
    std::vector<WeaponPlatform> Platforms;
    std::vector<DeviceData> Devices; // without cloning centres
    std::vector<DeviceData> CloningCenters;
    std::vector<DroneBayData> DroneBays;
    const GameDatabase::BehaviorTreeModel* CustomAi = nullptr;
};

} // namespace Constructor
