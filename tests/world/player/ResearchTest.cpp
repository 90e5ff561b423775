#include "support/ExpectedErrors.h"
#include "support/TextDatabase.h"
#include "world/player/markets/ProductFactory.h"
#include "world/TestWorld.h"

#include "constructor/ship/CommonShip.h"

#include <gmock/gmock.h>

using namespace Player;
using Quality = CraftItemQuality;

namespace {

std::string Tech(int id, int price, const std::string& dependencies, const std::string& more = "") {
    return R"({"ItemType": 10, "Type": 0, "ItemId": 1, "Faction": 1, "Id": )" + std::to_string(id) + R"(, "Price": )" +
           std::to_string(price) + R"(, "Dependencies": [)" + dependencies + "]" + more + "}";
}

class ResearchTest : public testing::Test {
protected:
    const Technology& Of(int id) { return *_research.Technologies().Get(id); }
    int Points() { return _research.GetAvailablePoints(_faction); }
    std::vector<int> Available() {
        std::vector<int> ids;
        for (const auto* technology : _research.GetAvailableTechs(_faction)) ids.push_back(technology->Data().Id.Value);
        return ids;
    }

    TextDatabase _database{{R"({"ItemType": 14, "Id": 1})", R"({"ItemType": 11, "Id": 1})",
                            R"({"ItemType": 1, "Id": 1, "ComponentStatsId": 1, "Level": 150})", Tech(1, 0, ""),
                            Tech(2, 5, "1"), Tech(3, 7, "1"), Tech(4, 10, "2, 3"),
                            Tech(5, 1, "", R"(, "Special": true)"), Tech(6, 1, "7"), Tech(7, 2, "6"),
                            Tech(8, 1, "4", R"(, "CustomCraftingLevel": 30)")}};
    TestWorld _world{_database};
    Research& _research = _world.Research;
    const GameDatabase::Faction& _faction = *_database.Find<GameDatabase::Faction>(1);
};

TEST_F(ResearchTest, PointsBuyTechnologiesInTheirOrderAndStaySpentAfterALoad) {
    const auto& researched = _world.Count<Services::EventType::TechResearched>();
    EXPECT_TRUE(_research.IsTechResearched(Of(1)));
    EXPECT_THAT(Available(), testing::UnorderedElementsAre(2, 3));

    _research.AddResearchPoints(_faction, 11);
    EXPECT_FALSE(_research.ResearchTech(Of(4)));
    EXPECT_FALSE(_research.ResearchTech(Of(5)));
    EXPECT_TRUE(_research.ResearchTech(Of(2)));
    EXPECT_FALSE(_research.ResearchTech(Of(2)));
    EXPECT_FALSE(_research.ResearchTech(Of(3))); // It costs one point more than is left.
    _research.ResearchTechForFree(Of(3));
    EXPECT_EQ(researched, 2);

    for (int loads = 0; loads < 2; ++loads, _world.SaveAndLoad()) {
        EXPECT_EQ(Points(), 6);
        EXPECT_THAT(Available(), testing::ElementsAre(4));
    }
    _research.ForgetTech(Of(2));
    EXPECT_THAT(Available(), testing::ElementsAre(2));
    _research.AddResearchPoints(_faction, -100);
    _world.SaveAndLoad();
    EXPECT_EQ(Points(), 0);
}

TEST_F(ResearchTest, ABlueprintOpensNothingUntilTheWayToItIsResearched) {
    _research.ResearchTechForFree(Of(4));
    EXPECT_FALSE(_research.IsTechAvailable(Of(8)));
    _research.ResearchTechForFree(Of(2));
    _research.ResearchTechForFree(Of(3));
    EXPECT_TRUE(_research.IsTechAvailable(Of(8)));
}

TEST_F(ResearchTest, ACycleOrAnUnknownTechnologyHarmsNothing) {
    _research.ResearchTechForFree(Of(6));
    _research.ResearchTechForFree(Of(7));
    EXPECT_FALSE(_research.IsTechAvailable(Of(6)));
    EXPECT_EQ(Of(6).GetWorkshopLevel(), 3);

    const auto* before = &Of(2);
    _world.Session->Research.AddTechnology(99);
    _database.LoadDefault();
    EXPECT_EQ(before->Price, 5); // It is still held until the session is loaded.
    const ExpectedErrors errors{"Technology not found: Technology_99"};
    _world.SaveAndLoad();
    EXPECT_TRUE(_research.IsTechResearched(Of(7)));
}

TEST_F(ResearchTest, WorkshopsAskMoreForDeeperTechnologiesAndBetterQuality) {
    EXPECT_EQ(Of(4).GetWorkshopLevel(), 22);
    EXPECT_EQ(Of(8).GetWorkshopLevel(), 30);
    const struct {
        CraftItemQuality Grade;
        int LevelFor40, LevelFor8;
        CraftingPrice Price;
    } cases[] = {{Quality::Common, 40, 8, {3051, 2, 0}},
                 {Quality::Improved, 44, 9, {4576, 2, 1}},
                 {Quality::Excellent, 45, 11, {5085, 4, 15}},
                 {Quality::Superior, 48, 13, {6102, 5, 7}}};
    for (const auto& expected : cases) {
        EXPECT_EQ(GetWorkshopLevel(expected.Grade, 40), expected.LevelFor40);
        EXPECT_EQ(GetWorkshopLevel(expected.Grade, 8), expected.LevelFor8);
        EXPECT_EQ(Of(1).GetCraftPrice(expected.Grade), expected.Price);
    }
    EXPECT_EQ((CraftingPrice{101, 0, 5} * 0.5f), (CraftingPrice{51, 0, 2}));
}

TEST(Crafting, EveryTechnologyMakesItsThingInTheQualityAskedFor) {
    TestWorld world;
    Common::Random random(1);
    const auto& products = world.Get<ProductFactory>();
    for (const auto* technology : world.Research.Technologies().All()) {
        if (technology->Satellite()) {
            EXPECT_THROW(products.CreateCraftedProduct(*technology, Quality::Improved, random), std::invalid_argument);
            products.CreateCraftedProduct(*technology, Quality::Common, random).Give();
            EXPECT_GT(world.Inventory.Satellites[technology->Satellite()], 0);
            continue;
        }
        const auto product = products.CreateCraftedProduct(*technology, Quality::Excellent, random);
        product.Give();
        EXPECT_EQ(product.Type().Icon(), technology->GetImage());
        if (technology->Ship() || !technology->Component()->PossibleModifications.empty()) {
            EXPECT_EQ(product.Type().Quality(), Constructor::ItemQuality::High);
        }
    }
    const int ships = world.Fleet.Ships.Count();
    world.SaveAndLoad(); // The validator would log what doesn't fit.
    EXPECT_EQ(world.Fleet.Ships.Count(), ships);
    EXPECT_EQ(world.Fleet.Ships[0]->Model().Modifications.Count(), 2);
}

} // namespace
