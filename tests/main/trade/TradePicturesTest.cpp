#include "main/trade/Trader.h"
#include "world/galaxy/stars/Star.h"

#include <gtest/gtest.h>

namespace {

// Each shape of screen has another language. `tools/pictures` saves what this walk sees.
TEST(TradePicturesTest, TheMainButtonOfEveryWindowIsInSight) {
    const char* languages[] = {"English", "Russian", "German"};
    for (std::size_t i = 0; i < std::size(languages); ++i) {
        const auto& display = TestPlayer::Displays[i];
        Trader player(display);
        const auto look = [&](const char* name, const char* button) {
            player.Look(name);
            const Common::Rect screen{0, 0, float(display.Width), float(display.Height)};
            EXPECT_TRUE(screen.Contains(player.PlaceOf(button))) << name << " on " << display.Name;
        };
        player.Get<Services::Localization>().Initialize(languages[i], nullptr, true);
        player.Resources().SetMoney(i == 0 ? 48'250 : 123'456'789'012);
        player.Resources().SetStars(12);
        player.Resources().SetTokens(40);
        for (const int component : {Trader::Plate, Trader::Gatling})
            player.Hold().Components.Add(player.Junk(component), 12);
        player.AddShip(Trader::Kestrel)->SetExperience(7'000);
        player.Fleet().GetAllHangarShips().front()->SetExperience(1'500);
        const auto veteran = player.AddShip(Trader::Lancer, "Old Reliable");
        veteran->SetExperience(300'000);
        Constructor::ModificationFactory modifications(player.Database());
        for (const auto type : {Constructor::ModificationType::HeatDefense, Constructor::ModificationType::LightWeight})
            veteran->Model().Modifications.Add(modifications.Create(type, 1));
        player.AddShip(Trader::Claymore);

        player.OpenMarket(player.Inventories().CreateMerchantInventory(7, 40));
        look("Market", "Trade");
        player.Click("SellTab");
        player.Click("ShipFilter");
        player.Click("Old Reliable");
        look("MarketSell", "Trade");
        player.Click("MoreInfo");
        look("ItemInfo", "Item");
        player.Press(SDL_SCANCODE_ESCAPE);
        player.Click("Back");

        player.Click("ShowCargoHold");
        player.Click(player.Items().CreateComponentItem(player.Junk(Trader::Gatling)).Name());
        look("CargoHold", "Trade");
        player.Click("Back");

        player.Click("ShowFleet");
        look("Fleet", "Equip");
        player.Click("Old Reliable");
        const auto hangar = player.PlaceOf("HangarScroll");
        player.DragTo(player.PlaceOf("ShipList") + Common::Vector2{-400, 0}, hangar);
        look("FleetDrag", "Install");
        player.SendMouse(false, hangar);
        player.Click("Back");

        player.Open("MilitaryBase");
        look("MilitaryBase", "Back");
        player.Click("Back");

        const auto star = player.Get<Player::MotherShip>().CurrentStar();
        player.Open("SpecialStore", Gui::WindowArgs(player.Inventories().CreateArenaInventory(star)));
        look("SpecialStore", "Back");
    }
}

} // namespace
