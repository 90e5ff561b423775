/*
 * Describes loot as a tagged choice. LootContent reads a type and holds the one form that belongs
 * to it, and each form declares just the fields its type needs. Forms that list items hold
 * LootItems, which hold LootContent again, so loot can nest to any depth. LootModel gives such
 * content an identity of its own, so that other records can point to it.
 */
#pragma once

#include "database/records/Factions.h"
#include "database/schema/Field.h"

namespace GameDatabase {

// Declared early because the list forms name LootItem, while LootItem holds a LootContent by value
// and so can only be defined after them.
struct LootItem;

struct LootAmount {
    int MinAmount = Field("MinAmount", 0, 0, 999999999);
    int MaxAmount = Field("MaxAmount", 0, 0, 999999999);
};

struct LootContent_None : Form<LootItemType::None> {};
struct LootContent_SomeMoney : Form<LootItemType::SomeMoney> {
    float ValueRatio = Field("ValueRatio", 0, 0.001, 1000);
};
struct LootContent_Fuel : Form<LootItemType::Fuel>, LootAmount {};
struct LootContent_Money : Form<LootItemType::Money>, LootAmount {};
struct LootContent_Stars : Form<LootItemType::Stars>, LootAmount {};
struct LootContent_StarMap : Form<LootItemType::StarMap> {};
struct LootContent_RandomComponents : Form<LootItemType::RandomComponents>, LootAmount {
    float ValueRatio = Field("ValueRatio", 0, 0.001, 1000);
    RequiredFactions Factions = Field("Factions");
};
struct LootContent_RandomItems : Form<LootItemType::RandomItems>, LootAmount {
    List<LootItem> Items = Field("Items");
};
struct LootContent_AllItems : Form<LootItemType::AllItems> {
    List<LootItem> Items = Field("Items");
};
struct LootContent_ItemsWithChance : Form<LootItemType::ItemsWithChance> {
    List<LootItem> Items = Field("Items");
};
struct LootContent_QuestItem : Form<LootItemType::QuestItem>, LootAmount {
    // The forms that point to one item all read the same key, ItemId; the form's type decides
    // which kind of record it refers to. The type is qualified because the member takes the same
    // name.
    const GameDatabase::QuestItem* QuestItem = Required("ItemId", "QuestItem");
};
struct LootContent_Ship : Form<LootItemType::Ship> {
    const GameDatabase::ShipBuild* ShipBuild = Required("ItemId", "ShipBuild");
};
struct LootContent_EmptyShip : Form<LootItemType::EmptyShip> {
    const GameDatabase::Ship* Ship = Required("ItemId", "Ship");
};
struct LootContent_Component : Form<LootItemType::Component>, LootAmount {
    const GameDatabase::Component* Component = Required("ItemId", "Component");
};
struct LootContent_Blueprint : Form<LootItemType::Blueprint> {
    const Technology* Blueprint = Required("ItemId", "Blueprint");
};
struct LootContent_ResearchPoints : Form<LootItemType::ResearchPoints>, LootAmount {
    RequiredFactions Factions = Field("Factions");
};
struct LootContent_Satellite : Form<LootItemType::Satellite>, LootAmount {
    const GameDatabase::Satellite* Satellite = Required("ItemId", "Satellite");
};

// What the player is given, must hand over or may trade.
struct LootContent {
    // Read from the same key as Form below, so the two agree after loading. They are separate
    // members: code that replaces one by hand must replace the other.
    LootItemType Type = Field("Type");
    OneOf<LootContent_None, LootContent_SomeMoney, LootContent_Fuel, LootContent_Money, LootContent_Stars,
          LootContent_StarMap, LootContent_RandomComponents, LootContent_RandomItems, LootContent_AllItems,
          LootContent_ItemsWithChance, LootContent_QuestItem, LootContent_Ship, LootContent_EmptyShip,
          LootContent_Component, LootContent_Blueprint, LootContent_ResearchPoints, LootContent_Satellite>
        Form = Choice("Type", "LootContent");
};

struct LootItem {
    // The bounds admit negative weights as well.
    float Weight = Field("Weight", 0, -MaxFloat, MaxFloat);
    LootContent Loot = Field("Loot");
};

struct LootModel : Item<LootModel, ItemType::Loot> {
    LootContent Loot = Field("Loot");

    // Loot that no database holds; its id is below zero.
    static LootModel Of(LootContent content);
};

} // namespace GameDatabase
