#include "engine/controls/display/ProgressBar.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "gui/keys/KeyNavigator.h"
#include "main/trade/Trader.h"
#include "screens/items/HullStatLines.h"
#include "screens/market/MilitaryBase.h"
#include "services/online/Advertisements.h"

#include <gmock/gmock.h>

using Common::Money;
using Common::Price;

namespace {

class MarketTest : public testing::Test, protected Trader {
protected:
    Player::Product Offer(const Player::ItemType& item, int quantity) {
        return Get<Player::ProductFactory>().CreateMarketProduct(item, quantity, 1);
    }
    std::string NameOf(const Constructor::ComponentInfo& component) {
        return Items().CreateComponentItem(component).Name();
    }
    void SlideToTheEnd() { Drag(PlaceOf("QuantitySlider"), PlaceOf("QuantityText")); }
};

TEST_F(MarketTest, APurchaseCostsWhatWasShownAndEndsWithTheMoneyTheStockOrTheRoom) {
    const auto plates = Offer(Items().CreateComponentItem(Component(Plate)), 5);
    const auto fuel = Offer(Items().CreateFuelItem(), 1000);
    const Money price = plates.Price().Amount;
    Resources().SetMoney(price * 3 + 20);
    Resources().SetFuel(93);
    OpenMarket(Inventories().CreateInventory({fuel, plates}));
    EXPECT_FALSE(CanPress("Trade"));

    Click(plates.Type().Name());
    SlideToTheEnd();
    EXPECT_EQ(Amount("Total"), (price * 3).ToString());
    Click("Trade");
    Click("Trade");
    EXPECT_EQ(Hold().Components[Component(Plate)], 3);
    EXPECT_EQ(Resources().Money(), 20);
    EXPECT_EQ(Amount("Credits"), "20");
    EXPECT_NE(Find("$TradeCannotAfford"), nullptr);

    Click(fuel.Type().Name());
    SlideToTheEnd();
    Click("Trade");
    EXPECT_EQ(Resources().Fuel(), 100);
    EXPECT_EQ(Resources().Money(), 20 - fuel.Price().Amount * 7);
    EXPECT_NE(Find("$TradeNoRoom"), nullptr);
    EXPECT_FALSE(CanPress("Trade"));

    Resources().SetMoney(price * 10);
    Click("ModuleFilter");
    Click(plates.Type().Name());
    for (int i = 0; i < 4; ++i) Click("Trade");
    EXPECT_EQ(Hold().Components[Component(Plate)], 5);
    EXPECT_EQ(Resources().Money(), price * 8);
}

TEST_F(MarketTest, GoodsStandKindByKindWhereKeysBeginAndSetTheQuantity) {
    const auto fuel = Items().CreateFuelItem();
    const auto gun = Items().CreateComponentItem(Component(Gatling)),
               plate = Items().CreateComponentItem(Component(Plate));
    Resources().SetMoney(1'000'000);
    Resources().SetFuel(0);
    OpenMarket(Inventories().CreateInventory({Offer(plate, 5), Offer(gun, 5), Offer(fuel, 50)}));
    EXPECT_GT(PlaceOf(fuel.Name()).Y, PlaceOf(gun.Name()).Y);
    EXPECT_GT(PlaceOf(gun.Name()).Y, PlaceOf(plate.Name()).Y);

    const auto isMarked = [this](std::string_view name) {
        const auto& mark = Get<Gui::KeyNavigator>().Mark();
        return mark && mark->Contains(PlaceOf(name));
    };
    Press(SDL_SCANCODE_DOWN);
    ASSERT_TRUE(isMarked(fuel.Name()));
    for (const auto key : {SDL_SCANCODE_RETURN, SDL_SCANCODE_RIGHT}) Press(key);
    ASSERT_TRUE(isMarked("QuantitySlider"));
    for (const auto key : {SDL_SCANCODE_RIGHT, SDL_SCANCODE_RIGHT, SDL_SCANCODE_LEFT}) Press(key);
    EXPECT_NE(Find("×2"), nullptr);
    SendKey(true, SDL_SCANCODE_RIGHT);
    Wait(4);
    SendKey(false, SDL_SCANCODE_RIGHT);
    EXPECT_NE(Find("×50"), nullptr);
    EXPECT_TRUE(isMarked("QuantitySlider")) << "A held key doesn't leave it";

    for (const auto key : {SDL_SCANCODE_DOWN, SDL_SCANCODE_RETURN}) Press(key);
    EXPECT_EQ(Resources().Fuel(), 50);
    Press(SDL_SCANCODE_DOWN);
    EXPECT_TRUE(isMarked(gun.Name())) << "When no more could be bought, it went back to the list";
    for (int i = 0; i < 2; ++i) Press(SDL_SCANCODE_RETURN);
    EXPECT_TRUE(isMarked("Trade"));
}

TEST_F(MarketTest, WhatFollowsTheLastOneOfAKindTakesItsPlaceUnderTheMark) {
    for (const int id : {Gatling, Plate, DoublePlate}) Hold().Components.Add(Component(id), 1);
    Click("ShowCargoHold");
    Press(SDL_SCANCODE_DOWN);
    for (int i = 0; i < 3; ++i) Press(SDL_SCANCODE_RETURN);
    EXPECT_EQ(Find(NameOf(Component(Gatling))), nullptr);
    const auto& mark = Get<Gui::KeyNavigator>().Mark();
    EXPECT_TRUE(mark && mark->Contains(PlaceOf(NameOf(Component(Plate)))));
}

TEST_F(MarketTest, SellingKeepsTheFilterAndJunkGoesAfterAQuestion) {
    Hold().Components.Add(Component(Plate), 4);
    Hold().Components.Add(Junk(Plate), 2);
    Hold().Components.Add(Junk(Gatling), 3);
    Resources().SetMoney(0);
    OpenMarket(Inventories().CreateInventory({Offer(Items().CreateFuelItem(), 10)}));
    Click("WeaponFilter");
    EXPECT_NE(Find("$TradeNoneOfKind"), nullptr);

    Click("SellTab");
    EXPECT_EQ(Find(NameOf(Component(Plate))), nullptr);
    Click(NameOf(Junk(Gatling)));
    const auto shown = Amount("Total");
    Click("Trade");
    EXPECT_EQ(Resources().Money().ToString(), shown);
    EXPECT_EQ(Hold().Components[Junk(Gatling)], 2);

    Click("SellJunk");
    Press(SDL_SCANCODE_ESCAPE);
    ASSERT_TRUE(IsOpen("MarketDialog")) << "Escape closes only the question";
    EXPECT_EQ(Hold().Components.Count(), 3);
    Click("SellJunk");
    Click("$Yes");
    EXPECT_EQ(Hold().Components.Count(), 1);
    EXPECT_EQ(Hold().Components[Component(Plate)], 4);
    EXPECT_FALSE(CanPress("SellJunk"));

    Click("BuyTab");
    EXPECT_NE(Find(Items().CreateFuelItem().Name()), nullptr);
    Click("Back");
    EXPECT_EQ(StateOf(*this), Game::StateType::StarMap);
}

TEST_F(MarketTest, ScrappingPaysWhatWasShownAndASecondClickSparesTheNextStack) {
    Hold().Components.Add(Component(Plate), 6);
    Hold().Components.Add(Component(Gatling), 6);
    const bool platesFirst =
        Items().CreateComponentItem(Component(Plate)).Id() < Items().CreateComponentItem(Component(Gatling)).Id();
    const auto first = Component(platesFirst ? Plate : Gatling), second = Component(platesFirst ? Gatling : Plate);
    Resources().SetMoney(0);
    Click("ShowCargoHold");

    Click(NameOf(first));
    Click("MoreInfo");
    EXPECT_TRUE(IsOpen("ItemInfoWindow"));
    Click("$Ok");
    SlideToTheEnd();
    EXPECT_EQ(Amount("Total"), (first.Price() / 5 * 6).ToString());
    Click("Trade");
    EXPECT_EQ(Resources().Money(), (first.Price() / 5 * 6).Amount);
    EXPECT_EQ(Hold().Components[first], 0);

    Click("Trade");
    EXPECT_EQ(Hold().Components[second], 6);
}

TEST_F(MarketTest, ADoubleClickBuysOneOfTwoEqualOffers) {
    Resources().SetMoney(1'000'000);
    const auto plate = Items().CreateComponentItem(Component(Plate));
    const Player::Products offers{Offer(plate, 1), Offer(plate, 1)};
    OpenMarket(std::make_shared<Player::Inventory>(Player::Inventory::Restock::Never, [=] { return offers; }));
    for (const auto key : {SDL_SCANCODE_DOWN, SDL_SCANCODE_RETURN}) Press(key); // the first of the two
    for (int i = 0; i < 2; ++i) Click("Trade");
    EXPECT_EQ(Hold().Components[Component(Plate)], 1);
}

TEST_F(MarketTest, ASteadyThumbBuysOneThingAfterTheOther) {
    Resources().SetMoney(1'000'000);
    Player::Products offers;
    for (const int id : {Gatling, Plate, DoublePlate})
        offers.push_back(Offer(Items().CreateComponentItem(Component(id)), 1));
    OpenMarket(std::make_shared<Player::Inventory>(Player::Inventory::Restock::Never, [=] { return offers; }));
    Press(SDL_SCANCODE_DOWN);
    for (int i = 0; i < 9; ++i) // Each takes three: to choose it, to go on to the button, and to buy.
        for (const bool isDown : {true, false}) {
            SendKey(isDown, SDL_SCANCODE_RETURN);
            Wait(0.1f);
        }
    for (const int id : {Gatling, Plate, DoublePlate}) EXPECT_EQ(Hold().Components[Component(id)], 1);
}

TEST_F(MarketTest, AShipIsOnlyScrappedAfterAQuestion) {
    for (const auto* name : {"Gnat 1", "Gnat 2"}) AddShip(Kestrel, name);
    const int count = Fleet().Ships.Count();
    Click("ShowCargoHold");
    Click("Gnat 1");
    for (const auto* answer : {"$No", "$Yes"}) {
        Click("Trade");
        EXPECT_EQ(Fleet().Ships.Count(), count);
        Click(answer);
    }
    EXPECT_EQ(Fleet().Ships.Count(), count - 1);
    EXPECT_EQ(Find("Gnat 1"), nullptr);
}

TEST_F(MarketTest, ADoubleClickBuysOneBlueprintAndNotTheNextOne) {
    Resources().SetSnowflakes(10'000);
    const auto store = Inventories().CreateSantaInventory(0);
    const auto count = store->Items().size();
    Open("SpecialStore", Gui::WindowArgs(store));
    const Common::Vector2 place{PlaceOf("Buy").X, PlaceOf(store->Items()[0].Type().Name()).Y};
    for (const bool isDown : {true, false, true, false}) {
        SendMouse(isDown, place);
        Frames(2);
    }
    EXPECT_EQ(store->Items().size(), count - 1);
}

TEST_F(MarketTest, WhatThePlayerCannotAffordCanBeLookedAt) {
    const auto offer = Offer(Items().CreateFuelItem(), 10);
    Resources().SetMoney(0);
    OpenMarket(Inventories().CreateInventory({offer}));
    Click(offer.Type().Name());
    EXPECT_NE(Find("SelectHint"), nullptr) << "the row is inert";
    Look("MarketTooExpensive");
    Click("Details");
    EXPECT_TRUE(IsOpen("ItemInfoWindow"));
}

TEST_F(MarketTest, ASpecialStoreSellsOneAtATimeForItsOwnCurrency) {
    const auto prize = Items().CreateComponentItem(Component(Gatling));
    Resources().SetTokens(25);
    Open("SpecialStore", Gui::WindowArgs(Inventories().CreateInventory(
                             {Get<Player::ProductFactory>().CreateSpecial(prize, Price::Tokens(10))})));
    for (const bool isDown : {true, false, true, false}) {
        SendMouse(isDown, PlaceOf("Buy"));
        Frames(2);
    }
    EXPECT_EQ(Hold().Components[Component(Gatling)], 1) << "The other half of a double click buys nothing";
    for (int i = 0; i < 2; ++i) Click("Buy");
    EXPECT_EQ(Hold().Components[Component(Gatling)], 2);
    EXPECT_EQ(Amount("Special"), "5");
    EXPECT_FALSE(CanPress("Buy"));
}

TEST_F(MarketTest, EnterSpendsNothingInAStoreThatHasJustOpened) {
    const auto prize =
        Get<Player::ProductFactory>().CreateSpecial(Items().CreateComponentItem(Component(Gatling)), Price::Tokens(10));
    Resources().SetTokens(25);
    Open("SpecialStore", Gui::WindowArgs(Inventories().CreateInventory(Player::Products(20, prize))));
    for (int i = 0; i < 3; ++i) Press(SDL_SCANCODE_RETURN);
    Press(SDL_SCANCODE_RIGHT);
    EXPECT_EQ(Resources().Tokens(), 25);

    dynamic_cast<Engine::ScrollView&>(*Find("ItemList")->Parent()).SetPosition(Engine::Axis::Vertical, 1000);
    Press(SDL_SCANCODE_RETURN);
    EXPECT_EQ(Resources().Tokens(), 25) << "What is out of sight comes back first";
    Press(SDL_SCANCODE_RETURN);
    EXPECT_EQ(Resources().Tokens(), 15);
}

TEST_F(MarketTest, AVideoIsRewardedOnlyWhileTheStoreIsOpen) {
    EXPECT_EQ(Find("ShowIapStore"), nullptr) << "A desktop has nothing to offer in July";
    Resources().SetStars(0);
    Get<Services::Advertisements>().OnShown(true);
    EXPECT_EQ(Resources().Stars(), 0);

    Open("IapStore");
    Get<Services::Advertisements>().OnShown(true);
    Wait(0.5f);
    EXPECT_EQ(Resources().Stars(), 1);
    EXPECT_TRUE(IsOpen("LootWindow"));
}

TEST_F(MarketTest, ShipsAreComparedByBarsOfOneScale) {
    const auto ship = [&](int build) {
        return Items().CreateMarketShipItem(Database().Find<GameDatabase::ShipBuild>(build));
    };
    const auto frigate = ship(Kestrel), titan = ship(Claymore), fuel = Items().CreateFuelItem();
    Resources().SetMoney(1'000'000);
    OpenMarket(Inventories().CreateInventory({Offer(frigate, 1), Offer(titan, 1), Offer(fuel, 1)}));
    const auto share = [&](const char* bar) {
        return dynamic_cast<Engine::ProgressBar&>(*Find(bar)->Children()[0]->Children()[1]).Value();
    };

    Click(frigate.Name());
    const float armor = share("ArmorBar"), speed = share("SpeedBar");
    Click(titan.Name());
    EXPECT_GT(share("ArmorBar"), armor);
    EXPECT_LT(share("SpeedBar"), speed);
    Click(fuel.Name());
    EXPECT_EQ(Find("ArmorBar"), nullptr);
}

TEST_F(MarketTest, AMilitaryBaseSellsLevelsUpToItsOwnAndTheShipKeepsItsProgress) {
    using Constructor::Experience;
    const auto ship = AddShip(Kestrel);
    ship->SetExperience(Experience::LevelToExp(2) + 150);
    Fleet().ActiveShipGroup.Clear();
    Fleet().ActiveShipGroup.Add(ship);
    Resources().SetStars(1);
    Open("MilitaryBase");
    Click("Upgrade");
    Click("Upgrade");
    EXPECT_EQ(ship->Experience(), Experience::LevelToExp(3) + 150);
    EXPECT_EQ(Amount("Stars"), "0");

    Click("Back");
    Resources().SetStars(10);
    Open("MilitaryBase");
    for (int i = 0; i < 3; ++i) Click("Upgrade");
    EXPECT_EQ(ship->Experience().Level(), 5);
    EXPECT_EQ(Resources().Stars(), 8);
    EXPECT_NE(Find("MaxLevel"), nullptr);

    const auto cruiser = AddShip(Lancer);
    cruiser->SetExperience(Experience::FromLevel(10));
    EXPECT_EQ(Screens::MilitaryBase::GetLevelUpPrice(*cruiser), Price::Premium(2));
}

TEST_F(MarketTest, AHullListsOnlyTheFeaturesThatItHas) {
    auto hull = *Database().Find<GameDatabase::ShipBuild>(Kestrel)->Ship;
    auto& features = hull.Features;
    features.KineticResistance = 0.5f;
    features.HeatResistance = -1; // Its percentage divides by zero.
    features.EnergyResistance = features.ShipWeightBonus = features.EquipmentWeightBonus = 0;
    features.TurnRateBonus = features.ArmorBonus = features.ShieldBonus = 0;
    features.VelocityBonus = 0.125f;
    features.EnergyBonus = -0.25f;
    features.Regeneration = true;
    const auto* drums = Database().Find<GameDatabase::Device>(Constructor::ModificationFactory::InfectionDevice);
    features.BuiltinDevices = GameDatabase::List(std::vector{drums});

    std::string text;
    for (const auto& line : Screens::GetShipDescription({hull, nullptr}, Get<Services::Localization>()))
        text += line.Key + " " + line.Value + ", ";
    const auto engines = std::ranges::count(hull.Layout.Data(), '5');
    EXPECT_EQ(text, "$CellCount " + std::to_string(hull.Layout.CellCount()) + ", $EngineSize " +
                        std::to_string(engines) +
                        ", $KineticDamageResistance 33%, $RepairRate 1%/s, $Velocity +12%, $Energy -25%, "
                        "$Device Unlabelled Drums, ");
}

} // namespace
