#pragma once

#include "common/math/Random.h"
#include "world/player/loot/LootGenerator.h"
#include "world/player/research/TechnologyList.h"

namespace Player {

// One run through a loot table: its generator, and what it has given so far. An amount below 1 gives nothing.
class LootDraw {
public:
    LootDraw(const LootGenerator& generator, Common::Random random) : Random(random), _generator(generator) {}

    Common::Random Random;
    Products Loot;

    bool Chance(int percent) { return Random.Percentage(percent); }
    int Skewed(int bound) { return Random.Next2(bound); } // below the bound, and mostly low

    void Give(const ItemType& type, int amount = 1);
    void Give(CommodityType commodity, int amount);
    void Give(Common::Currency currency, Common::Money amount);
    void GiveFuel(int amount);
    void GiveResearch(const GameDatabase::Faction* faction, int amount = 1);

    // These draw what they give.
    void GiveComponents(const ComponentChoice& choice, int count = 1);
    void GiveBlueprint(const TechnologyList& candidates);
    void GiveBlueprint(const GameDatabase::Faction& faction); // a cheap or hidden one that the player could research

private:
    const LootGenerator& _generator;
};

} // namespace Player
