#pragma once

#include "database/records/Ships.h"

namespace GameDatabase {

// A component in its place on a hull.
struct InstalledComponent {
    const GameDatabase::Component* Component = Required("ComponentId", "Component");
    const ComponentMod* Modification = Field("Modification"); // the empty one when there is none
    ModificationQuality Quality = Field("Quality");
    int X = Field("X", 0, -32768, 32767);
    int Y = Field("Y", 0, -32768, 32767);
    int BarrelId = Field("BarrelId", 0, 0, 255);
    int Behaviour = Field("Behaviour", 0, 0, 10); // of a drone bay's drones
    int KeyBinding = Field("KeyBinding", 0, -10, 10);
};

struct ShipBuildPerks {
    ShipPerkType Perk1 = Field("Perk1");
    ShipPerkType Perk2 = Field("Perk2");
    ShipPerkType Perk3 = Field("Perk3");
};

struct SatelliteBuild : Item<SatelliteBuild, ItemType::SatelliteBuild> {
    const GameDatabase::Satellite* Satellite = Required("SatelliteId", "Satellite");
    bool NotAvailableInGame = Field("NotAvailableInGame");
    GameDatabase::DifficultyClass DifficultyClass = Field("DifficultyClass");
    List<InstalledComponent> Components = Field("Components");
};

// A hull with everything that is installed on it: an enemy, a drone, a station, a ship to win.
struct ShipBuild : Item<ShipBuild, ItemType::ShipBuild> {
    const GameDatabase::Ship* Ship = Required("ShipId", "Ship");
    bool AvailableForPlayer = Field("AvailableForPlayer", true);
    bool AvailableForEnemy = Field("AvailableForEnemy", true);
    GameDatabase::DifficultyClass DifficultyClass = Field("DifficultyClass");
    const GameDatabase::Faction* BuildFaction = Field("BuildFaction");
    const BehaviorTreeModel* CustomAI = Field("CustomAI");
    List<InstalledComponent> Components = Field("Components");
    ShipBuildPerks Perks = Field("Perks");
    bool ExtendedLayout = Field("ExtendedLayout"); // all the cells that could be added are there
    bool RandomColor = Field("RandomColor");
    const SatelliteBuild* LeftSatelliteBuild = Field("LeftSatelliteBuild");
    const SatelliteBuild* RightSatelliteBuild = Field("RightSatelliteBuild");

    // Its own, or else that of its hull.
    const GameDatabase::Faction* Faction() const;
};

struct ShipToValue {
    const GameDatabase::Ship* Ship = Field("Ship");
    int Value = Field("Value", 0, 0, MaxInt);
};

} // namespace GameDatabase
