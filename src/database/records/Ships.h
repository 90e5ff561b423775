#pragma once

#include "database/records/Forward.h"
#include "database/schema/Field.h"

namespace GameDatabase {

// A weapon mount: what may sit on one group of connected weapon cells, and how it turns.
struct Barrel {
    Vector2 Position = Field("Position");
    float Rotation = Field("Rotation", 0, -360, 360);
    float Offset = Field("Offset", 0, 0, 1);
    float AutoAimingArc = Field("AutoAimingArc", 0, 0, 360);
    float RotationSpeed = Field("RotationSpeed", 0, 0, 1000);
    std::string WeaponClass = Field("WeaponClass"); // letters of the weapon slots that fit; empty: every weapon
    SpriteId Image = GameDatabase::Image("Image", SpriteId::Type::Satellite);
    float Size = Field("Size", 0, 0, 100);
    int PositionInLayout = 0; // the first cell of its group

    bool Accepts(char32_t weaponSlot) const; // A weapon without a slot letter, which is 0, fits every mount.
};

struct ShipEngine {
    Vector2 Position = Field("Position");
    float Size = Field("Size", 0, 0, 1);
};

// What a hull brings along before anything is installed on it.
struct ShipFeatures {
    float EnergyResistance = Field("EnergyResistance", 0, -100, 100);
    float KineticResistance = Field("KineticResistance", 0, -100, 100);
    float HeatResistance = Field("HeatResistance", 0, -100, 100);
    float ShipWeightBonus = Field("ShipWeightBonus", 0, -1, 100);
    float EquipmentWeightBonus = Field("EquipmentWeightBonus", 0, -1, 100);
    float VelocityBonus = Field("VelocityBonus", 0, -1, 100);
    float TurnRateBonus = Field("TurnRateBonus", 0, -1, 100);
    float ArmorBonus = Field("ArmorBonus", 0, -1, 100);
    float ShieldBonus = Field("ShieldBonus", 0, -1, 100);
    float EnergyBonus = Field("EnergyBonus", 0, -1, 100);
    float DroneBuildSpeedBonus = Field("DroneBuildSpeedBonus", 0, -1, 100);
    float DroneAttackBonus = Field("DroneAttackBonus", 0, -1, 100);
    float DroneDefenseBonus = Field("DroneDefenseBonus", 0, -1, 100);
    bool Regeneration = Field("Regeneration");
    List<const Device*> BuiltinDevices = Field("BuiltinDevices");
};

struct ShipVisualEffects {
    ToggleState LeaveWreck = Field("LeaveWreck");
    const VisualEffect* CustomExplosionEffect = Field("CustomExplosionEffect");
    AudioClipId CustomExplosionSound = Field("CustomExplosionSound");
};

// One barrel for each group of connected weapon cells, in reading order of the groups' first cells.
List<Barrel> PlaceBarrels(const List<Barrel>& barrels, const Layout& layout, int shipId);

// A hull.
struct Ship : Item<Ship, ItemType::Ship> {
    GameDatabase::ShipType ShipType = Field("ShipType");
    GameDatabase::ShipRarity ShipRarity = Field("ShipRarity");
    GameDatabase::SizeClass SizeClass = Field("SizeClass");
    std::string Name = Field("Name");
    std::string Description = Field("Description");
    const GameDatabase::Faction* Faction = Field("Faction");
    SpriteId IconImage = Image("IconImage", SpriteId::Type::ShipIcon);
    float IconScale = Field("IconScale", 0, 0.1, 100);
    SpriteId ModelImage = Image("ModelImage", SpriteId::Type::Ship);
    float ModelScale = Field("ModelScale", 0, 0.1, 500);
    Common::Color EngineColor = Field("EngineColor");
    List<ShipEngine> Engines = Field("Engines");
    GameDatabase::Layout Layout = Field("Layout");
    List<Barrel> Barrels = PlaceBarrels(Field("Barrels"), Layout, Id.Value);
    ShipFeatures Features = Field("Features");
    ShipVisualEffects VisualEffects = Field("VisualEffects");
    ToggleState CellsExpansions = Field("CellsExpansions"); // may the player add cells around the hull?
    float ColliderTolerance = Field("ColliderTolerance", 0.02, 0, 1);
};

// A small hull that flies beside a ship.
struct Satellite : Item<Satellite, ItemType::Satellite> {
    std::string Name = Field("Name");
    SpriteId ModelImage = Image("ModelImage", SpriteId::Type::Satellite);
    float ModelScale = Field("ModelScale", 0, 0.1, 100);
    GameDatabase::SizeClass SizeClass = Field("SizeClass");
    GameDatabase::Layout Layout = Field("Layout");
    List<Barrel> Barrels = PlaceBarrels(Field("Barrels"), Layout, Id.Value);
};

} // namespace GameDatabase
