#include "world/player/workshop/Workshop.h"

#include "common/math/Random.h"
#include "common/math/Wrap.h"
#include "database/records/Components.h"
#include "session/SessionData.h"
#include "world/player/markets/ProductFactory.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"
#include "world/player/research/Research.h"
#include "world/player/skills/PlayerSkills.h"

namespace Player {

Workshop::Workshop(Engine::Context& context)
    : _session(context),
      _motherShip(context),
      _skills(context),
      _products(context),
      _resources(context),
      _research(context) {}

bool Workshop::IsMadeIn(CraftItemQuality quality, const Technology& technology) {
    if (quality == CraftItemQuality::Common || technology.Ship()) return true;
    return technology.Component() && !technology.Component()->PossibleModifications.empty();
}

CraftingPrice Workshop::GetPrice(const Technology& technology, CraftItemQuality quality) const {
    return technology.GetCraftPrice(quality) * _skills.CraftingPriceScale();
}

int Workshop::GetRequiredLevel(int commonLevel, CraftItemQuality quality) const {
    return Common::Money::ToInt(std::int64_t(GetWorkshopLevel(quality, commonLevel)) + _skills.CraftingLevelModifier());
}

bool Workshop::CanCraft(const Technology& technology, CraftItemQuality quality, int workshopLevel) const {
    return IsMadeIn(quality, technology) && workshopLevel >= GetRequiredLevel(technology.GetWorkshopLevel(), quality) &&
           CanPay(GetPrice(technology, quality), technology.Faction());
}

std::optional<Product> Workshop::TryCraft(const Technology& technology, CraftItemQuality quality, int workshopLevel) {
    if (!CanCraft(technology, quality, workshopLevel)) return std::nullopt;
    TryPay(GetPrice(technology, quality), technology.Faction());

    // The seed follows from the saved game, so loading it and crafting again gives the same item.
    const std::int64_t counter = _session->Game.Counter();
    Common::Random random(
        Common::Wrap(counter + _session->Game.Seed() + int(_resources.Money()) + _motherShip.Position()));
    auto product = _products.CreateCraftedProduct(technology, quality, random);
    product.Give(1);
    return product;
}

CraftingPrice Workshop::Funds(const GameDatabase::Faction& faction) const {
    return {_resources.Money(), _resources.Stars(), _research.GetAvailablePoints(faction)};
}

bool Workshop::CanPay(const CraftingPrice& price, const GameDatabase::Faction& faction) const {
    const auto funds = Funds(faction);
    return price.Credits <= funds.Credits && price.Stars <= funds.Stars &&
           (price.Techs < 1 || price.Techs <= funds.Techs);
}

bool Workshop::TryPay(const CraftingPrice& price, const GameDatabase::Faction& faction) {
    if (!CanPay(price, faction)) return false;
    _resources.SetMoney(_resources.Money() - price.Credits);
    _resources.SetStars(_resources.Stars() - price.Stars);
    if (price.Techs > 0) _research.AddResearchPoints(faction, -price.Techs);
    return true;
}

} // namespace Player
