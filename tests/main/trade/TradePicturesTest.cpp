#include "main/looks/Proofreading.h"
#include "main/trade/Trader.h"
#include "screens/items/ItemDescriptionPanel.h"
#include "screens/items/ProductItem.h"
#include "world/galaxy/stars/Star.h"
#include "world/player/items/GuiHelper.h"

#include <algorithm>

using Player::ItemType;

namespace {

class TradePicturesTest : public InEveryLanguage, protected Trader {
protected:
    TradePicturesTest() : Trader(TallestDisplay) {
        SetLanguage(GetParam());
        Resources().SetMoney(Fortune);
        Resources().SetStars(12'345);
        Resources().SetTokens(40);
    }

    // Every part, satellite, hull and artifact. The parts take turns with their modifications.
    std::vector<ItemType> Catalog() {
        std::vector<ItemType> items;
        for (const auto* part : Database().All<GameDatabase::Component>()) {
            const auto& modifications = part->PossibleModifications;
            const auto* modification =
                modifications.empty() ? nullptr : modifications[items.size() % modifications.size()];
            items.push_back(Items().CreateComponentItem({part, modification, GameDatabase::ModificationQuality::P3}));
        }
        for (const auto* satellite : Database().All<GameDatabase::Satellite>())
            items.push_back(Items().CreateSatelliteItem(satellite));
        for (const auto* hull : Database().All<GameDatabase::Ship>())
            items.push_back(Items().CreateEmptyShipItem(std::make_shared<Constructor::ShipModel>(*hull, &Database())));
        for (const auto* artifact : Database().All<GameDatabase::QuestItem>())
            items.push_back(Items().CreateArtifactItem(artifact));
        return items;
    }

    Player::Products LongestNamesAtTheHighestPrice() {
        auto items = Catalog();
        std::ranges::stable_sort(items, std::greater(), [](const ItemType& item) { return item.Name().size(); });
        Player::Products products;
        for (std::size_t i = 0; i < 8; ++i)
            products.push_back(Get<Player::ProductFactory>().CreateSpecial(items[i], Common::Price::Common(Fortune)));
        return products;
    }

    Player::SharedShip AddVeteran() {
        const auto veteran = AddShip(Lancer, LongShipName);
        veteran->SetExperience(Constructor::Experience::FromLevel(99) + 1'000);
        Constructor::ModificationFactory modifications(Database());
        using enum Constructor::ModificationType;
        for (const auto type : {HeatDefense, LightWeight, ShieldRechargeCooldown})
            veteran->Model().Modifications.Add(modifications.Create(type, 1));
        return veteran;
    }
};

TEST_P(TradePicturesTest, MarketsAndStores) {
    for (const int component : {Plate, Gatling}) Hold().Components.Add(Junk(component), 12'345);
    AddVeteran();
    const auto products = LongestNamesAtTheHighestPrice();

    OpenMarket(Inventories().CreateInventory(products));
    Click(products[0].Type().Name());
    Proofread("Market");
    Click("SellTab");
    Click("ShipFilter");
    Click(LongShipName);
    Proofread("MarketSell");
    Click("MoreInfo");
    Proofread("ItemInfo");
    Press(SDL_SCANCODE_ESCAPE);
    Click("Back");

    Click("ShowCargoHold");
    Click(Items().CreateComponentItem(Junk(Gatling)).Name());
    Proofread("CargoHold");
    Click("Back");

    Open("SpecialStore", Gui::WindowArgs(Inventories().CreateInventory(products)));
    Proofread("SpecialStore");
    Get<Game::GuiHelper>().ShowLootWindow(products);
    Wait(0.5f);
    Proofread("Loot");
    Press(SDL_SCANCODE_ESCAPE);
    Click("Back");

    EXPECT_EQ(Find("ShowIapStore"), nullptr) << "a desktop has no advertisements";
    Open("IapStore");
    Proofread("IapStoreEmpty");
}

TEST_P(TradePicturesTest, FleetAndMilitaryBase) {
    Fleet().GetAllHangarShips().front()->SetExperience(1'500);
    Fleet().GetAllHangarShips().back()->SetName("His Majesty's Unthinkable Walrus");
    const auto frigate = AddShip(Kestrel, "Spare");
    frigate->SetExperience(7'000);
    AddShip(Claymore);
    AddVeteran();

    Click("ShowFleet");
    Proofread("Fleet");
    Click(LongShipName);
    Proofread("FleetReserve");
    const auto lockedSlot = Find("Hangar")->Children().at(3)->ScreenArea().Center();
    DragTo(PlaceOf(frigate->Name()), lockedSlot);
    EXPECT_NE(Find("Deny"), nullptr) << "the ship hangs over a locked slot";
    Look("FleetDrag");
    SendMouse(false, lockedSlot);
    Frames(2);
    ProofreadEach(*Find("Hangar"), *Find("SlotInfo")->Parent());
    Proofread("FleetLockedSlot");
    Click("Back");

    Open("MilitaryBase");
    dynamic_cast<Engine::Text&>(*Find("PriceText")).Set(Common::Money(Fortune).ToString());
    Proofread("MilitaryBase");
}

// The market has the narrowest panel for an item's details.
TEST_P(TradePicturesTest, EveryItemFitsItsRowAndItsDetails) {
    const auto offer = LongestNamesAtTheHighestPrice().front();
    OpenMarket(Inventories().CreateInventory({offer}));
    Click(offer.Type().Name());
    auto& row = dynamic_cast<Screens::ProductItem&>(*Find("Product"));
    auto& details = dynamic_cast<Screens::ItemDescriptionPanel&>(*Find("Item"));
    for (const auto& item : Catalog()) {
        row.Show(Player::Product::Create(item, 99));
        details.Show(item);
        Get<Gui::Interface>().Controls().Tick(0); // The list gives the row its new height.
        ExpectWholeTexts(row, item.Name());
        ExpectWholeTexts(details, item.Name());
    }
}

IN_EVERY_LANGUAGE(TradePicturesTest);

} // namespace
