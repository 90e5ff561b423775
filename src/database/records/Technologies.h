/*
 * Describes the entries of a research tree, each of which unlocks a component, a ship or a
 * satellite. The key "Type" serves twice: it fills the Type member, and Choice uses it to pick the
 * struct held in Form. Dependencies links entries to one another.
 */
#pragma once

#include "database/records/Forward.h"
#include "database/schema/Field.h"

namespace GameDatabase {

struct Technology_Component : Form<TechType::Component> {
    // The three forms share the key "ItemId"; the form decides which kind of record it refers to.
    const GameDatabase::Component* Component = Required("ItemId", "Component");
    const GameDatabase::Faction* Faction = Field("Faction");
    bool DoesnPreventUnlocking = Field("DoesnPreventUnlocking");
};

struct Technology_Ship : Form<TechType::Ship> {
    const GameDatabase::Ship* Ship = Required("ItemId", "Ship");
};

struct Technology_Satellite : Form<TechType::Satellite> {
    const GameDatabase::Satellite* Satellite = Required("ItemId", "Satellite");
    const GameDatabase::Faction* Faction = Field("Faction");
};

// An entry of the research tree: what it lets the player build, and what must be known before.
struct Technology : Item<Technology, ItemType::Technology> {
    TechType Type = Field("Type");
    int Price = Field("Price", 0, 0, 10000);
    bool Hidden = Field("Hidden");
    bool Special = Field("Special");
    List<const Technology*> Dependencies = Field("Dependencies");
    int CustomCraftingLevel = Field("CustomCraftingLevel", 0, 0, MaxInt);
    OneOf<Technology_Component, Technology_Ship, Technology_Satellite> Form = Choice("Type", "Technology");
};

} // namespace GameDatabase
