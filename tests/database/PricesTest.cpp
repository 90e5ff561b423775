/*
 * Pins down what components, hulls and satellites cost, and which records the component and
 * faction lists let through. The price tests fill records by hand and compare them with tables of
 * worked results, so a changed formula shows up as a changed row. The list tests load a few small
 * records from text and compare the ids that remain after each filter.
 */
#include "database/Prices.h"
#include "database/RecordLists.h"
#include "database/records/All.h"
#include "support/TextDatabase.h"

#include <gtest/gtest.h>

using namespace GameDatabase;

namespace {

TEST(Prices, DependOnLevelQualityAndKind) {
    using enum ModificationQuality;
    // Its address alone matters: a component counts as a weapon here when its Weapon is not null.
    Weapon gun;
    const struct {
        int Level;
        bool IsWeapon;
        std::optional<ModificationQuality> Quality;
        // Apart from the last 1, P3 triples the first row: 500 * 3 + 1 = 1501 and 1650 * 3 + 1 =
        // 4951.
        int Price, Credits, Stars;
    } cases[] = {
        {10, true, {}, 501, 1651, 2},    // 15 / 10
        {10, true, P3, 1501, 4951, 5},   // 45 / 10
        {0, false, N3, 26, 51, 1},       //
        {7, false, N1, 172, 721, 1},     // 6.3 stars become 6, then 0
        {MaxInt, false, {}, -1, -1, -1}, // does not overflow
    };
    for (const auto& [level, isWeapon, quality, price, credits, stars] : cases) {
        Component component;
        component.Level = level;
        component.Weapon = isWeapon ? &gun : nullptr;
        if (level == MaxInt) {
            // The product is taken in 64 bits. A price that was counted in int could not exceed
            // it, so the -1 of this row are never compared.
            EXPECT_GT(Price(component, quality), 20ll * MaxInt);
            continue;
        }
        EXPECT_EQ(Price(component, quality), price);
        EXPECT_EQ(PremiumPriceInCredits(component, quality), credits);
        EXPECT_EQ(PremiumPriceInStars(component, quality), stars);
    }
    EXPECT_THROW(QualityToPrice(ModificationQuality(6)), std::out_of_range);
}

TEST(Prices, HullsArePaidByTheirCells) {
    const struct {
        int Cells;
        SizeClass Size;
        ShipRarity Rarity;
        int Price, Stars;
    } ships[] = {
        {69, SizeClass::Cruiser, ShipRarity::Normal, 23805, 0},
        {25, SizeClass::Frigate, ShipRarity::Rare, 4687, 1},
        {15, SizeClass::Frigate, ShipRarity::Rare, 1687, 0},
        {250, SizeClass::Titan, ShipRarity::Rare, 937500, 25},
    };
    for (const auto& [cells, size, rarity, price, stars] : ships) {
        Ship ship;
        // 69 cells don't fill a square, but the filling costs nothing: the price rests on the 69
        // cells, not on 9 * 9 = 81.
        ship.Layout = Layout(std::string(cells, '1'));
        ship.SizeClass = size;
        ship.ShipRarity = rarity;
        // The price grows with the square of the cells: 69 * 69 * 5 = 23805 for the cruiser. The
        // first frigate comes to 25 * 25 * 7.5 = 4687.5, and the fraction is cut off.
        EXPECT_EQ(CraftingPrice(ship), price);
        EXPECT_EQ(CraftingStars(ship), stars);
    }

    Satellite satellite;
    for (const auto& [cells, price, stars] : {std::tuple(5, 500, 0), {10, 2000, 0}, {21, 8820, 2}}) {
        satellite.Layout = Layout(std::string(cells, '1'));
        // Again a square: 21 * 21 * 20 = 8820.
        EXPECT_EQ(Price(satellite), price);
        EXPECT_EQ(PriceInStars(satellite), cells);
        EXPECT_EQ(CraftingPrice(satellite), price * 10);
        EXPECT_EQ(CraftingStars(satellite), stars);
    }
}

// The ids are joined without a separator, so the records in these tests need ids of one digit.
template <class List> std::string Ids(const List& list) {
    std::string ids;
    for (const auto* record : list) ids += std::to_string(record->Id.Value);
    return ids;
}

TEST(RecordLists, KeepWhatIsOffered) {
    const TextDatabase database({
        R"({"ItemType": 11, "Id": 1})",
        R"({"ItemType": 14, "Id": 1, "HideFromMerchants": true, "HomeStarDistance": 30})",
        R"({"ItemType": 14, "Id": 2, "HideResearchTree": true, "HomeStarDistance": 50, "HomeStarDistanceMax": 80})",
        R"({"ItemType": 14, "Id": 3, "NoTerritories": true})",
        R"({"ItemType": 1, "Id": 1, "ComponentStatsId": 1, "Availability": 1, "Level": 5})",
        R"({"ItemType": 1, "Id": 2, "ComponentStatsId": 1, "Availability": 2, "Faction": 1})",
        R"({"ItemType": 1, "Id": 3, "ComponentStatsId": 1, "Availability": 3, "Faction": 2})",
    });
    const ComponentList components(database.All<Component>());
    EXPECT_EQ(Ids(components.Common()), "1");
    EXPECT_EQ(Ids(components.CommonAndRare()), "12");
    // Component 2 drops out because its faction is hidden from merchants.
    EXPECT_EQ(Ids(components.AvailableForMerchants()), "13");
    EXPECT_EQ(Ids(components.FilterByFaction(*database.Find<Faction>(1))), "2");
    EXPECT_EQ(Ids(components.FilterByFactionOrEmpty(*database.Find<Faction>(1))), "12");
    // A limit below zero still lets through the components that name no level.
    EXPECT_EQ(Ids(components.LevelLessOrEqual(-5)), "23");

    // The empty faction comes along with the id 0, hence the leading 0 in the results below.
    const FactionList factions(database.FactionsWithEmpty());
    EXPECT_EQ(Ids(factions.WithTechTree()), "013");
    EXPECT_EQ(Ids(factions.CanGiveTechPoints(29)), "03");
    EXPECT_EQ(Ids(factions.ValidForMerchants()), "023");
    EXPECT_EQ(Ids(factions.WithStarbases(40)), "1");
    // The upper distance belongs to the range: faction 2 still has starbases at 80.
    EXPECT_EQ(Ids(factions.WithStarbases(80)), "12");
}

} // namespace
