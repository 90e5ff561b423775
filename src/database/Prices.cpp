/*
 * Works out prices from a few properties of a record: the number of cells for satellites and
 * ships, the level for components. Component prices go through a quality percentage first, then a
 * surcharge for weapons, then a fixed 1 on top. Nothing is stored, so a price follows the record.
 */
#include "database/Prices.h"

#include "database/records/Components.h"
#include "database/records/Ships.h"

// Divisions drop fractions, so the order of the steps is part of the price.
namespace GameDatabase {
namespace {

Money WithQuality(Money price, std::optional<ModificationQuality> quality) {
    // Multiplies before it divides: 250 at 75 percent is 18750 / 100 = 187, while 75 / 100 first
    // would give 0.
    return quality ? price * QualityToPrice(*quality) / 100 : price;
}

} // namespace

Money Price(const Satellite& satellite) {
    const Money cells = satellite.Layout.CellCount();
    return cells * cells * 20;
}

Money PriceInStars(const Satellite& satellite) {
    return satellite.Layout.CellCount();
}

Money CraftingPrice(const Satellite& satellite) {
    return Price(satellite) * 10;
}

Money CraftingStars(const Satellite& satellite) {
    return satellite.Layout.CellCount() / 7 - 1;
}

Money Price(const Component& component, std::optional<ModificationQuality> quality) {
    const auto price = WithQuality(Money(component.Level) * 20 + 50, quality);
    // A level 10 weapon at 75 percent: 250, then 187, doubled 374, and 375 with the 1.
    return (component.Weapon ? price * 2 : price) + 1;
}

Money PremiumPriceInCredits(const Component& component, std::optional<ModificationQuality> quality) {
    const auto price = WithQuality(Money(component.Level) * 100 + 100, quality);
    return (component.Weapon ? price * 3 / 2 : price) + 1;
}

Money PremiumPriceInStars(const Component& component, std::optional<ModificationQuality> quality) {
    const auto price = WithQuality(component.Level, quality);
    // Level 25 at 200 percent is 50; a weapon makes it 75, then 7, and 8 with the 1.
    return (component.Weapon ? price * 3 / 2 : price) / 10 + 1;
}

Money CraftingPrice(const Component& component) {
    return Price(component);
}

Money CraftingStars(const Component& component) {
    return component.Level / 75;
}

Money CraftingPrice(const Ship& ship) {
    const Money cells = ship.Layout.CellCount();
    const auto price = cells * cells * 5;
    // Titan is tested first, so a rare one costs three times the base, without the rare surcharge.
    if (ship.SizeClass == SizeClass::Titan) return price * 3;
    return ship.ShipRarity == ShipRarity::Rare ? price * 3 / 2 : price;
}

Money CraftingStars(const Ship& ship) {
    const int cells = ship.Layout.CellCount();
    if (ship.SizeClass == SizeClass::Titan) return cells / 10;
    return ship.ShipRarity == ShipRarity::Rare ? (cells - 30) / 10 + 1 : cells / 70;
}

int QualityToPrice(ModificationQuality quality) {
    return ToValue(quality, {50, 75, 90, 150, 200, 300});
}

} // namespace GameDatabase
