#pragma once

#include "common/values/Money.h"
#include "database/Enums.h"
#include "database/records/Forward.h"

#include <optional>
#include <stdexcept>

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

// The quality's own of six values, the worst first. Throws where there is no such quality.
template <class T> T ToValue(ModificationQuality quality, const T (&values)[6]) {
    if (quality < ModificationQuality::N3 || quality > ModificationQuality::P3) throw std::out_of_range("quality");
    return values[static_cast<int>(quality)];
}

// In percent of a component without a modification.
int QualityToPrice(ModificationQuality quality);

} // namespace GameDatabase
