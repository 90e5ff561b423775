#include "world/player/loot/LootDraw.h"

#include "world/player/items/ItemTypeFactory.h"
#include "world/player/research/Research.h"

namespace Player {
namespace {

constexpr int DearestBlueprint = 10; // in research points

} // namespace

void LootDraw::Give(const ItemType& type, int amount) {
    if (amount > 0) Loot.push_back(Product::Create(type, amount));
}

void LootDraw::Give(CommodityType commodity, int amount) {
    Give(_generator.CreateArtifact(commodity), amount);
}

void LootDraw::Give(Common::Currency currency, Common::Money amount) {
    Give(_generator.Factory().CreateCurrencyItem(currency), static_cast<int>(amount));
}

void LootDraw::GiveFuel(int amount) {
    Give(_generator.Factory().CreateFuelItem(), amount);
}

void LootDraw::GiveResearch(const GameDatabase::Faction* faction, int amount) {
    Give(_generator.Factory().CreateResearchItem(faction), amount);
}

void LootDraw::GiveComponents(const ComponentChoice& choice, int count) {
    for (const auto& component : _generator.RandomComponents(choice, count, Random)) Give(component);
}

void LootDraw::GiveBlueprint(const TechnologyList& candidates) {
    if (const auto* technology = Common::RandomElement(candidates, Random))
        Give(_generator.Factory().CreateBlueprintItem(technology));
}

void LootDraw::GiveBlueprint(const GameDatabase::Faction& faction) {
    GiveBlueprint(_generator._research.GetAvailableTechs(faction).Where(
        [](const Technology& technology) { return technology.Hidden || technology.Price <= DearestBlueprint; }));
}

} // namespace Player
