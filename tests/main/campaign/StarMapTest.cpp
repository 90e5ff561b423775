#include "world/galaxy/stars/StarMap.h"
#include "common/math/Geometry.h"
#include "common/math/Random.h"
#include "database/Database.h"
#include "engine/controls/interactive/TextField.h"
#include "gui/windows/GuiManager.h"
#include "main/Campaign.h"
#include "services/scenes/SceneManager.h"
#include "session/SessionData.h"
#include "session/StarLayout.h"
#include "world/battle/fleets/Fleets.h"
#include "world/encounters/QuestEvent.h"
#include "world/galaxy/regions/Region.h"
#include "world/player/PlayerResources.h"
#include "world/starmap/camera/MapScaler.h"
#include "world/starmap/GalaxyMap.h"
#include "world/starmap/MapSignals.h"
#include "world/starmap/MapUnits.h"
#include "world/starmap/PlayerShipObject.h"
#include "world/starmap/ShipRange.h"
#include "world/starmap/stars/StarField.h"
#include "world/starmap/system/StarSystem.h"

#include <gmock/gmock.h>

using namespace Galaxy;
using Common::Distance;
using Common::Vector2;
using Player::ViewMode;
using Session::Occupant;

namespace {

class StarMapTest : public testing::Test, protected TestPlayer {
protected:
    StarMapTest() {
        StartCampaign(*this);
        Wait(0.5f);
        Click("GalaxyView");
        Wait(2);
    }

    template <class T> T& OfScene() {
        return Get<Services::SceneManager>().Find(Services::GameScene::StarMap)->Get<T>();
    }
    Player::MotherShip& Ship() { return Get<Player::MotherShip>(); }
    Session::StarMapData& Known() { return Get<Session::SessionData>()->StarMap; }
    Star StarOf(int id) { return Get<StarMap>().GetStarById(id); }
    MapView View() { return OfScene<GalaxyMap>().View(); }
    bool IsOpen(const char* window) { return Get<Gui::GuiManager>().FindWindow(window)->IsVisible(); }

    void Tap(Vector2 pointOnMap) {
        const auto point = View().ToScreen(pointOnMap);
        SendMotion(point);
        SendMouse(true, point);
        Frames(1);
        SendMouse(false, point);
        Frames(2);
    }

    // Every star below that id has been visited, and most have lost their guardians.
    void Explore(int count) {
        for (int id = 1; id < count; ++id) {
            Known().SetVisited(id);
            if (id % 7 != 0) Known().SetEnemy(id, Occupant::Empty);
        }
        Get<Services::MessengerContext>().Broadcast<Services::EventType::StarMapContentChanged>();
    }

    int FindStar(const std::function<bool(Star)>& matches) {
        int id = 1;
        while (!matches(StarOf(id))) ++id;
        return id;
    }
};

TEST_F(StarMapTest, ADragMovesTheMapWithTheFingerAndItGlidesBackAfterAPause) {
    const auto home = PositionOnMap(StarOf(0));
    const Vector2 from{1100, 300}, to{100, 700};
    const auto grabbed = View().ToWorld(from);
    const auto pressed = from - Vector2{20, 0}; // The first few units only tell a drag from a tap.
    SendMotion(pressed);
    SendMouse(true, pressed);
    Frames(1);
    SendMotion(from);
    Frames(1);
    SendMotion(to);
    Wait(3);
    EXPECT_LT(Distance(View().ToWorld(to), grabbed), 0.1f) << "also while the finger rests";
    EXPECT_NE(Find("HomePanel"), nullptr);
    Look("MapDragged");

    SendMouse(false, to);
    Wait(1.5f);
    EXPECT_GT(Distance(View().Center, home), 20);
    Wait(3);
    EXPECT_LT(Distance(View().Center, home), 0.05f);
    EXPECT_EQ(Find("HomePanel"), nullptr);
    EXPECT_EQ(Ship().Position(), 0) << "a drag is no tap";
}

TEST_F(StarMapTest, ATapFliesToAStarInReachAndShowsTheRangeForOneBeyond) {
    Tap(PositionOnMap(StarOf(0)));
    EXPECT_EQ(StateOf(*this), Game::StateType::StarMap);

    const int distant = Session::StarLayout::PositionToId(-3, 0);
    Tap(PositionOnMap(StarOf(distant)));
    EXPECT_GT(OfScene<ShipRange>().Opacity(), 0.9f);
    EXPECT_EQ(Ship().RouteTo(distant).size(), 3u);
    EXPECT_EQ(Ship().FuelTo(distant), 3);
    EXPECT_FALSE(*OfScene<StarField>().Find(distant)->IsInReach);
    EXPECT_EQ(StateOf(*this), Game::StateType::StarMap);
    Look("MapRange");

    const int neighbour = Session::StarLayout::PositionToId(1, 0);
    Known().SetEnemy(neighbour, Occupant::Empty);
    Tap(PositionOnMap(StarOf(neighbour)));
    Wait(0.4f);
    EXPECT_EQ(OfScene<ShipRange>().Opacity(), 0);
    Look("MapFlight");
    Wait(4);
    EXPECT_EQ(Ship().Position(), neighbour);
    EXPECT_NEAR(Distance(OfScene<PlayerShipObject>().Position(), PositionOnMap(StarOf(neighbour))), 1.5f, 0.05f);
    EXPECT_NE(Find("99 / 100"), nullptr);
}

TEST_F(StarMapTest, ALongFlightAsksFirstAndNeedsItsFuel) {
    Explore(100);
    const int distant = Session::StarLayout::PositionToId(-4, 0);
    const int fuel = Ship().CalculateRequiredFuel(0, distant);
    for (const int held : {fuel, fuel - 1, 0}) {
        SCOPED_TRACE(held);
        Get<Player::PlayerResources>().SetFuel(held);
        OfScene<GalaxyMap>().OnClick(PositionOnMap(StarOf(distant)));
        Wait(2);
        ASSERT_TRUE(IsOpen("FlightConfirmationDialog"));
        EXPECT_EQ(Find("Confirm")->IsInteractable(), held == fuel);
        EXPECT_EQ(IsOpen("NoFuelBalloon"), held == 0);
        EXPECT_EQ(Find("OutOfFuelLabel") != nullptr, held == 0);
        EXPECT_LT(Distance(View().Center, PositionOnMap(StarOf(distant))), 0.1f);
        if (held == 0) Look("MapFlightConfirmation");

        Click("$Cancel");
        Wait(2);
        EXPECT_LT(Distance(View().Center, PositionOnMap(StarOf(0))), 0.1f);
    }
}

TEST_F(StarMapTest, OnlyAStrongPushAgainstTheLimitLeadsToTheGalaxyWhoseFiltersAddStars) {
    Explore(2500);
    const int boss = FindStar([](Star star) { return star.Objects().Contain(StarObjectType::Boss); });
    const int base = FindStar([](Star star) { return star.HasStarBase(); });
    auto& scaler = OfScene<MapScaler>();
    const auto& stars = OfScene<StarField>();

    for (int step = 0; step < 50; ++step) scaler.OnZoom(1.04f);
    Wait(2);
    EXPECT_EQ(Ship().ViewMode(), ViewMode::StarMap);
    EXPECT_EQ(Known().MapScaleFactor(), 25);
    Look("MapFromAfar");

    scaler.OnZoom(1.1f);
    Wait(2);
    EXPECT_EQ(Ship().ViewMode(), ViewMode::GalaxyMap);
    EXPECT_EQ(Find("XmasFilter"), nullptr);
    EXPECT_NE(stars.Find(base), nullptr);
    EXPECT_EQ(stars.Find(boss), nullptr);

    Click("BossFilter");
    ASSERT_NE(stars.Find(boss), nullptr);
    EXPECT_EQ(stars.Find(boss)->Marks().GalaxyIcon->Name, "boss");
    Look("MapGalaxy");

    scaler.OnZoom(0.9f);
    Wait(2);
    EXPECT_EQ(Ship().ViewMode(), ViewMode::StarMap);
    EXPECT_EQ(Find("BossFilter"), nullptr);
}

TEST_F(StarMapTest, TheGalaxyOfANewGameSaysHowItFillsAndWhatIsNotFoundYet) {
    Ship().SetViewMode(ViewMode::GalaxyMap);
    Wait(1);
    EXPECT_NE(Find("$MapGalaxyFills"), nullptr);
    Click("BossFilter");
    Click("BookmarkFilter");
    EXPECT_NE(Find("None known yet: Bookmarks, Flagships"), nullptr);
    StarOf(0).SetBookmark("Where it began");
    EXPECT_NE(Find("None known yet: Flagships"), nullptr);
}

TEST_F(StarMapTest, InASystemATapSendsTheShipAndRousesTheGuardiansThere) {
    Explore(400);
    const int base = FindStar([&](Star star) {
        return star.HasStarBase() && star.Region().Size() > 0 &&
               Fleets::Capital(star.Region(), Get<GameDatabase::Database>()).Ships.size() > 12 &&
               Get<Planet::Factory>().CreatePlanets(star.Id()).size() > 2;
    });
    Known().SetEnemy(base, Occupant::Passive);
    Ship().SetPosition(base);
    Wait(2);
    Look("MapRegion");

    Click("StarView");
    Wait(2);
    const auto& system = OfScene<StarSystem>();
    ASSERT_EQ(Ship().ViewMode(), ViewMode::StarSystem);
    ASSERT_FALSE(system.Guardians().Ships().empty());
    const auto& escorts = system.Objects().Escorts().Ships();
    ASSERT_GT(escorts.size(), 10) << "They need two orbits";
    for (const auto& ship : escorts)
        for (const auto& other : escorts) {
            if (&ship == &other) continue;
            EXPECT_GT(Distance(ship.Position(), other.Position()), 1.7f);
        }
    const auto place = escorts.front().Position();
    Get<Services::MessengerContext>().Broadcast<Services::EventType::StarContentChanged>(base);
    EXPECT_LT(Distance(place, escorts.front().Position()), 0.1f) << "They don't jump when the star changes";
    EXPECT_EQ(OfScene<StarField>().Find(0), nullptr);
    const auto& planet = system.Objects().Planets().back();
    SendMotion(View().ToScreen(system.Frame().ToWorld(planet.Position)));
    Frames(2);
    ASSERT_TRUE(system.Pointed());
    EXPECT_EQ(system.Pointed()->Planet, planet.Index);
    Wait(0.5f);
    Look("MapSystem");

    const auto anchorage = system.PlayerShip()->Position();
    EXPECT_LT(Distance(View().Center, system.Frame().Origin), 0.02f);
    const float orbits = system.Objects().NextOrbitRadius() * SystemFrame::Scale / View().UnitsPerScreenUnit();
    EXPECT_LT(orbits, 450 - 72) << "all of them are in sight";
    Tap(system.Frame().Origin);
    EXPECT_EQ(system.PlayerShip()->Position(), anchorage) << "nothing lies there";

    int encounters = 0;
    const auto listener = Get<Quests::QuestEventSignal>().Subscribe([&](const auto&) { ++encounters; });
    const auto guarded = system.Guardians().Ships().front().Point();
    for (int tap = 0; tap < 2; ++tap) EXPECT_TRUE(OfScene<GalaxyMap>().OnClick(system.Frame().ToWorld(guarded)));
    EXPECT_EQ(system.PlayerShip()->Point(), guarded);
    EXPECT_FALSE(system.Guardians().AreEnemiesNearby(guarded));
    EXPECT_EQ(encounters, 1);

    Get<StarMap>().GetStarById(base).Region().SetCaptured(true);
    EXPECT_TRUE(escorts.empty()) << "Those who defended the base are gone at once";
}

TEST_F(StarMapTest, AShipThatRestsAboveTheStarLiesBelowTheButtons) {
    const auto comesFromAbove = [](Star star) { return std::abs(Common::Random(star.Id()).Next(360) - 270) < 5; };
    const int star = FindStar(comesFromAbove);
    Known().SetEnemy(star, Occupant::Empty);
    Ship().SetPosition(star);
    Wait(0.5f);
    Click("StarView");
    Wait(2);
    ASSERT_EQ(Ship().ViewMode(), ViewMode::StarSystem);
    const auto& system = OfScene<StarSystem>();
    const auto place = View().ToScreen(system.Frame().ToWorld(system.PlayerShip()->Position()));
    EXPECT_LT(place.Y, View().ScreenSize.Y - MapView::Buttons - 20);
}

TEST_F(StarMapTest, TheInformationPanelKeepsABookmarkAndOffersObjectsOnlyInPeace) {
    const int ruins = FindStar([](Star star) { return star.Objects().Contain(StarObjectType::Ruins); });
    JumpTo(*this, ruins);
    int arrivals = 0;
    const auto listener = Get<Services::MessengerContext>().AddListener<Services::EventType::ArrivedToObject>(
        Services::GameScene::StarMap, [&](StarObjectType type) { arrivals += type == StarObjectType::Ruins; });

    dynamic_cast<Engine::TextField&>(*Find("Bookmark")).OnChanged("Old gate");
    EXPECT_EQ(Known().GetBookmark(ruins), "Old gate");
    EXPECT_EQ(OfScene<StarField>().Find(ruins)->Marks().Name.Text, "Old gate");

    Known().SetEnemy(ruins, Occupant::Aggressive);
    Click("Object");
    EXPECT_EQ(arrivals, 0);
    Click("Planet");
    EXPECT_FALSE(IsOpen("Planet"));
    Known().SetEnemy(ruins, Occupant::Empty);
    Click("Planet");
    EXPECT_TRUE(IsOpen("Planet"));
    Click("ClosePanel");
    Click("Object");
    EXPECT_EQ(arrivals, 1);

    Get<Gui::GuiManager>().FindWindow("Information")->Close(Gui::WindowExitCode::Ok);
    Tap(OfScene<StarSystem>().Frame().Origin);
    EXPECT_TRUE(IsOpen("Information")) << "a tap on empty space brings it back";
}

} // namespace
