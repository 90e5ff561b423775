#include "world/player/workshop/Shipyard.h"
#include "constructor/ship/CommonShip.h"
#include "engine/controls/interactive/Slider.h"
#include "gui/Interface.h"
#include "main/looks/Proofreading.h"
#include "main/workshop/WorkshopFixture.h"
#include "screens/shipyard/ShipLayoutPanel.h"
#include "support/RecordingLog.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/fleet/PlayerInventory.h"
#include "world/starmap/MapSignals.h"
#include "world/states/CampaignSignals.h"

using Constructor::CellType;
using Constructor::ModificationType;
using Player::CraftingPrice;
using ShipEditor::Cell;

namespace {

constexpr CraftingPrice Wealth{1'000'000, 100, 100};

class ShipyardTest : public WorkshopFixture {
protected:
    void SetUp() override {
        WorkshopFixture::SetUp();
        _ship = Get<Player::PlayerFleet>().Ships[1];
        _ship->Model().Faction = &Neutral();
        _ship->SetName("Old Faithful");
        GiveFunds(Neutral(), Wealth);
    }

    const GameDatabase::Faction& Foreigners(int index = 1) {
        return *Get<GameDatabase::Database>().FactionsWithEmpty().at(index);
    }
    Player::Shipyard& Shipyard() { return Get<Player::Shipyard>(); }
    const Constructor::ShipLayout& Layout() { return _ship->Model().Layout(); }
    void SetLevel(int level) { _ship->SetExperience(Constructor::Experience::FromLevel(level)); }

    void Open(const GameDatabase::Faction& faction, const char* tab) {
        Get<Game::OpenShipyardSignal>().Fire(faction, 200);
        Wait(1);
        EXPECT_FALSE(CanPress({tab})) << "no ship is chosen";
        Click("Old Faithful");
        Click(tab);
    }

    Cell FreePlaceFor(CellType type) {
        const auto rect = Layout().Rect();
        for (int i = 0; i < rect.Square(); ++i) {
            const int x = rect.X(i), y = rect.Y(i);
            if (Layout()(x, y) == Constructor::ShipLayout::Customizable && Layout().IsCellValid(x, y, type))
                return {x, y};
        }
        throw std::logic_error("The hull has no such place");
    }

    void ClickCell(Cell cell) {
        const auto& grid = dynamic_cast<Screens::ShipLayoutPanel&>(*Find("Grid"));
        const auto area = grid.ScreenArea();
        ClickAt(area.Center() + grid.CenterOf(cell) * (area.Width / grid.Width()));
    }

    Player::SharedShip _ship;
};

TEST_F(ShipyardTest, ALongListOfShipsStaysInItsPanel) {
    auto& ships = Get<Player::PlayerFleet>().Ships;
    while (ships.Count() < 20) ships.Add(_ship);
    Get<Game::OpenShipyardSignal>().Fire(Foreigners(), 200);
    Wait(1);
    ExpectWholeTexts(*Find("ShipList"), "the list");
}

TEST_F(ShipyardTest, ACellIsAddedWhereThePlayerPointsAndRemovedForStars) {
    SetLevel(9);
    Open(Foreigners(), "LayoutTab");
    EXPECT_FALSE(CanPress({"AddCell"}));
    EXPECT_FALSE(CanPress({"ResetCells"}));

    const auto engine = FreePlaceFor(CellType::Engine);
    ClickCell(engine);
    Click("Engine");
    EXPECT_EQ(TextAt({"CellCredits", "Amount"}), "1,000");
    EXPECT_EQ(TextAt({"CellStars", "Amount"}), "1");
    Click("AddCell");
    Click("AddCell");
    EXPECT_EQ(Layout()(engine.X, engine.Y), CellType::Engine);
    EXPECT_EQ(Funds(Neutral()), (Wealth - CraftingPrice{1000, 1, 0}));

    const auto outer = FreePlaceFor(CellType::Outer);
    ClickCell(outer);
    Click("AddCell");
    EXPECT_EQ(Layout()(outer.X, outer.Y), CellType::Outer) << "each place begins with an outer cell";

    ClickCell(FreePlaceFor(CellType::Outer));
    EXPECT_THAT(TextAt({"WarningText"}), testing::StartsWith("The ship must reach level"));
    EXPECT_FALSE(CanPress({"AddCell"}));

    EXPECT_EQ(TextAt({"ResetPrice"}), "2");
    Click("ResetCells");
    Click("$Yes");
    EXPECT_EQ(Layout().ExtraCells(), 0);
    EXPECT_EQ(Funds(Neutral()), (Wealth - CraftingPrice{3000, 4, 0}));
}

TEST_F(ShipyardTest, AllFreePlacesAreInSightOnEveryShapeOfScreen) {
    Open(Neutral(), "LayoutTab");
    for (const auto& display : Displays) {
        Get<Gui::Interface>().Controls().Resize({float(display.Width), float(display.Height)});
        Frames(2);
        const auto grid = Find("Grid")->ScreenArea(), room = Find("Zoom")->ScreenArea();
        EXPECT_GE(grid.Y, room.Y) << display.Name;
        EXPECT_LE(grid.Top(), room.Top()) << display.Name;
    }
}

TEST_F(ShipyardTest, EachCellAsksForMoreAndARefusedOneIsFree) {
    SetLevel(100);
    const auto add = [&](const Player::Facility& shipyard, CellType type = CellType::Outer) {
        const auto cell = FreePlaceFor(CellType::Outer);
        return Shipyard().TryAddCell(*_ship, shipyard, cell.X, cell.Y, type);
    };
    _ship->Model().Faction = &Foreigners(1);
    EXPECT_FALSE(add({&Foreigners(2), 200})) << "another faction's design";
    EXPECT_FALSE(add({&Foreigners(1), 4}));
    EXPECT_FALSE(add({&Foreigners(1), 5}, CellType::Empty));
    EXPECT_EQ(Funds(Neutral()), Wealth);

    for (int level = 5; level <= 20; level += 5) EXPECT_TRUE(add({&Foreigners(1), level}));
    EXPECT_EQ(Funds(Neutral()), (Wealth - CraftingPrice{10'000, 6, 0}));
    const auto fifth = Shipyard().GetCellOffer(*_ship, {});
    EXPECT_EQ(fifth.Price, (CraftingPrice{5000, 3, 0}));
    EXPECT_EQ(fifth.RequiredShipyardLevel, 25);
}

TEST_F(ShipyardTest, APartOnARemovedCellReturnsToTheHold) {
    const auto components = Get<GameDatabase::Database>().All<GameDatabase::Component>();
    const Constructor::ComponentInfo plate(
        **std::ranges::find(components, "$Component_hull_plate", &GameDatabase::Component::Name));
    const auto cell = FreePlaceFor(CellType::Outer);
    _ship->Model().TryAddCell(cell.X, cell.Y, CellType::Outer);
    const int installed = _ship->Components.Count();
    _ship->Components.Add(
        std::make_shared<Constructor::IntegratedComponent>(Constructor::IntegratedComponent{plate, cell.X, cell.Y}));
    const auto& hold = Get<Player::PlayerInventory>().Components;
    const int spare = hold[plate];

    EXPECT_TRUE(Shipyard().TryResetLayout(*_ship));
    EXPECT_EQ(_ship->Components.Count(), installed);
    EXPECT_EQ(hold[plate], spare + 1);
}

TEST_F(ShipyardTest, ASlotCostsLevelsAndAModificationTenStars) {
    SetLevel(60);
    Open(Foreigners(), "ModificationsTab");
    EXPECT_EQ(TextAt({"Header", "TechsText"}), "100") << "the points that a slot costs";
    const auto price = PriceIn("UnlockPrice");
    Resources().SetMoney(price.Credits - 1);
    Click("UnlockSlot");
    EXPECT_EQ(_ship->Model().Modifications.Count(), 0) << "the credits were gone when the button was pressed";

    GiveFunds(Neutral(), Wealth);
    Click("UnlockSlot");
    ASSERT_EQ(_ship->Model().Modifications.Count(), 1);
    EXPECT_EQ(_ship->Experience().Level(), 50);
    EXPECT_EQ(Funds(Neutral()), Wealth - price);

    const auto* heatDefense = "$Ship_HeatDefense";
    Click(heatDefense);
    Click("Confirm");
    EXPECT_EQ(_ship->Model().Modifications[0].Type(), ModificationType::HeatDefense);
    EXPECT_FALSE(CanPress({heatDefense}));
    Click("$Ship_EmptySlot");
    Click("$Yes");
    EXPECT_EQ(_ship->Model().Modifications[0].Type(), ModificationType::Empty);
    EXPECT_EQ(Funds(Neutral()), (Wealth - price - CraftingPrice{0, 10, 0}));

    Click("$ShipyardLockedSlot");
    EXPECT_EQ(TextAt({"RequirementsText"}), "Needs a ship of level 75");
    EXPECT_FALSE(CanPress({"UnlockSlot"}));
}

TEST_F(ShipyardTest, RoomForLargerSatellitesIsSoldOnlyWhereThereAreAny) {
    const auto& database = Get<GameDatabase::Database>();
    using enum GameDatabase::SizeClass;
    for (const auto& [size, isSold] : {std::pair(Cruiser, true), {Battleship, false}}) {
        const auto* hull = *std::ranges::find(database.All<GameDatabase::Ship>(), size, &GameDatabase::Ship::SizeClass);
        Constructor::CommonShip ship(std::make_shared<Constructor::ShipModel>(*hull, &database), {});
        ship.Model().Modifications.Add({});
        EXPECT_EQ(Shipyard().CanInstall(ship, 0, ModificationType::SatelliteSize), isSold) << hull->Name;
    }
}

TEST_F(ShipyardTest, PaintCostsOnePointOfTheShipyardsFaction) {
    GiveFunds(Foreigners(), {0, 0, 1});
    Open(Foreigners(), "PaintTab");
    auto& hue = dynamic_cast<Engine::Slider&>(*Find("ColorSlider"));
    hue.Set(0.005f);
    EXPECT_FALSE(CanPress({"PaintButton"})) << "nobody would see that";

    Click("ColorSlider");
    Click("ContrastSlider");
    Click("PaintButton");
    EXPECT_NEAR(_ship->ColorScheme.Hue(), 0.5f, 0.01f);
    EXPECT_NEAR(_ship->ColorScheme.Saturation(), 0.5f, 0.01f);
    EXPECT_EQ(_ship->ColorScheme.Type(), Constructor::ShipColorScheme::SchemeType::Hsv);
    EXPECT_EQ(Funds(Foreigners()).Techs, 0);
    EXPECT_EQ(Funds(Neutral()).Techs, Wealth.Techs);

    hue.Set(0.8f);
    EXPECT_FALSE(CanPress({"PaintButton"}));
    EXPECT_NE(Find("NotEnough"), nullptr);
}

TEST_F(ShipyardTest, TheHomeBaseHasAWorkshopAndAShipyardOfAtLeastLevelFive) {
    for (const auto& [button, content] : {std::pair("Craft", "TechnologyList"), {"Shipyard", "ShipList"}}) {
        Get<Services::MessengerContext>().Broadcast<Services::EventType::ArrivedToObject>(
            Galaxy::StarObjectType::StarBase);
        Wait(0.5f);
        Click(button);
        EXPECT_NE(Find(content), nullptr);
        EXPECT_EQ(TextAt({"Header", "LevelText"}), "Level 5");
        Press(SDL_SCANCODE_ESCAPE);
        EXPECT_EQ(Find(content), nullptr);
        EXPECT_EQ(StateOf(*this), Game::StateType::StarMap);
    }
}

} // namespace
