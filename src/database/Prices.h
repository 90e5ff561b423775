#pragma once

#include "common/Money.h"
#include "database/Enums.h"
#include "database/records/Forward.h"

#include <optional>

// What things cost, in credits unless the name says stars.
namespace GameDatabase {

using Common::Money;

Money Price(const Satellite& satellite);
Money PriceInStars(const Satellite& satellite);
Money CraftingPrice(const Satellite& satellite);
Money CraftingStars(const Satellite& satellite);

Money Price(const Component& component, std::optional<ModificationQuality> quality = {});
Money PremiumPriceInCredits(const Component& component, std::optional<ModificationQuality> quality = {});
Money PremiumPriceInStars(const Component& component, std::optional<ModificationQuality> quality = {});
Money CraftingPrice(const Component& component);
Money CraftingStars(const Component& component);

Money CraftingPrice(const Ship& ship);
Money CraftingStars(const Ship& ship);

// In percent of a component without a modification. Throws where there is no such quality.
int QualityToPrice(ModificationQuality quality);

} // namespace GameDatabase
