#include "main/battle/Flight.h"
#include "main/Campaign.h"

#include "combat/collision/Impact.h"
#include "constructor/ship/CommonShip.h"
#include "services/scenes/Messenger.h"
#include "services/text/Localization.h"
#include "world/exploration/ExplorationData.h"
#include "world/exploration/ExplorationSceneManager.h"
#include "world/game/messages/DebugConsoleLogger.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <memory>
#include <string>
#include <vector>

using namespace Galaxy;
using Common::Vector2;
using Game::StateType;
using Services::EventType;

namespace {

struct Explorer : Flight {
    explicit Explorer(const Display& display = Displays[0], const char* language = "English") : Flight(display) {
        Scene = Services::GameScene::Exploration;
        StartCampaign(*this);
        Get<Services::Localization>().Initialize(language, nullptr, true);
        Resources().SetFuel(100);
        // A veteran outlasts whatever it meets while it lies still.
        Get<Player::PlayerFleet>().ExplorationShip()->SetExperience(Constructor::Experience::FromLevel(400));
    }

    Player::PlayerResources& Resources() { return Get<Player::PlayerResources>(); }
    const auto& Pending() { return InScene<ExplorationSceneManager>().PendingObjectives(); }
    Vector2 PlaceOfObjective(int id) { return Pending().at(id)->Body().Position(); }

    float DistanceToNextFind(int besides) {
        float nearest = std::numeric_limits<float>::max();
        for (const auto& [id, unit] : Pending())
            if (id != besides)
                nearest = std::min(nearest, (unit->Body().Position() - Ship().Body().Position()).Length());
        return nearest;
    }
    std::ptrdiff_t CountShown(const char* list) {
        return std::ranges::count_if(Find(list)->Children(), [](const auto* mark) { return mark->IsShown(); });
    }

    // It goes to the first such planet from that level on, and opens its window.
    Planet Visit(PlanetType type, int level) {
        for (int star = 1;; ++star) {
            const auto planet =
                Get<Planet::Factory>().Create(star, type == PlanetType::Infected ? Planet::InfectedPlanetId : 0);
            if (planet.Type != type || planet.Level < level) continue;
            JumpTo(*this, star);
            Select(planet);
            return planet;
        }
    }
    void Select(const Planet& planet) {
        Get<Services::MessengerContext>().Broadcast<EventType::ArrivedToPlanet>(planet.Index);
        Wait(0.4f);
    }
    void Land() {
        Click("Explore");
        WaitFor(*this, StateType::Exploration);
    }
    void Leave() {
        Press(SDL_SCANCODE_ESCAPE);
        Click("Leave");
        WaitFor(*this, StateType::StarMap);
    }

    // It holds the ship at a place against all pushes.
    void Hover(Vector2 place, float seconds) {
        for (float time = 0; time < seconds; time += 0.1f) {
            Ship().Body().Move(place);
            Ship().Body().ApplyAcceleration(-Ship().Body().Velocity());
            Wait(0.1f);
        }
    }

    std::vector<std::shared_ptr<Combat::Ship>> EnemiesAround(Vector2 place, float radius) {
        auto ships = InScene<Combat::Scene>().Ships();
        std::erase_if(ships, [&](const auto& ship) {
            return ship->Class() != Combat::UnitClass::Ship || ship->Side() != Combat::UnitSide::Enemy ||
                   (ship->Body().Position() - place).Length() > radius;
        });
        return ships;
    }
};

void Destroy(Combat::Ship& ship) {
    ship.Affect({.Effects = Combat::CollisionEffect::Destroy}, nullptr);
}

TEST(ExplorationTest, TheArrowsAndTheGamepadFlyTheShipAndOpenNoMenu) {
    Explorer player;
    player.Visit(PlanetType::Barren, 5);
    player.Land();
    player.Press(SDL_SCANCODE_UP);
    player.Press(SDL_SCANCODE_RETURN);
    player.PressPad(SDL_CONTROLLER_BUTTON_A);
    EXPECT_FALSE(player.Find("Resume"));
    player.PressPad(SDL_CONTROLLER_BUTTON_B);
    EXPECT_FALSE(player.Find("Resume"));
    player.PressPad(SDL_CONTROLLER_BUTTON_START);
    EXPECT_TRUE(player.Find("Resume"));
}

TEST(ExplorationTest, ALandingCostsFuelAScanGivesLootAndWhatWasExploredStaysExplored) {
    Explorer player;
    const auto planet = player.Visit(PlanetType::Barren, 5);
    EXPECT_TRUE(player.Find("$NotExplored"));
    EXPECT_FALSE(player.Find("LandingPrice"));
    player.Look("PlanetWindow");
    const int fuel = player.Resources().Fuel();
    player.Land();
    EXPECT_EQ(player.Resources().Fuel(), fuel) << "Whoever closes the game now has lost nothing";
    EXPECT_FALSE(planet.WasExplored());
    ASSERT_EQ(std::ssize(player.Pending()), planet.TotalObjectives);

    const auto& data = player.InScene<ExplorationData>();
    const auto target = *std::ranges::find(data.Objectives(), ObjectiveType::Minerals, &ObjectiveInfo::Type);
    const auto find = data.GetLoot(target).at(0);
    const int owned = find.Type().MaxItemsToTake();
    const auto place = player.PlaceOfObjective(target.Id);

    player.Hover(place, 4);
    EXPECT_TRUE(player.Find("ScanProgress"));
    player.Look("ExplorationScan");
    EXPECT_EQ(player.CountShown("Rings"), 3);
    EXPECT_EQ(player.CountShown("Dots"), planet.TotalObjectives - 4);
    EXPECT_TRUE(player.Find(std::to_string(std::lrint(player.DistanceToNextFind(target.Id))) + " m"));
    for (const auto* name : {"PlayerStats", "Keys"})
        for (const auto* marks : {"Rings", "Dots"})
            for (const auto* mark : player.Find(marks)->Children())
                EXPECT_FALSE(player.Find(name)->ScreenArea().Contains(mark->ScreenArea().Center()))
                    << "A mark lies under " << name;
    player.Hover(place + Vector2{30, 0}, 0.6f);
    EXPECT_FALSE(player.Find("ScanProgress"));
    player.Hover(place, 4);
    player.Click("Pause");
    player.Wait(3);
    EXPECT_EQ(planet.ObjectivesExplored(), 0) << "a scan begins anew, and stands still under the menu";
    player.Look("ExplorationMenu");
    EXPECT_EQ(player.Find("KillAll"), nullptr) << "only those who try out a mod destroy everything at once";
    player.Click("Resume");
    player.Hover(place, 2.5f);
    EXPECT_EQ(planet.ObjectivesExplored(), 1);
    EXPECT_EQ(player.Resources().Fuel(), fuel - 10);
    EXPECT_EQ(find.Type().MaxItemsToTake(), owned + find.Quantity());
    EXPECT_TRUE(player.Find(find.Type().Name()));
    player.Look("ExplorationLoot");
    player.Hover(place + Vector2{30, 0}, 0.6f);
    player.Hover(place, 5);
    EXPECT_FALSE(player.Find("Loot"));
    EXPECT_FALSE(player.Find("ScanProgress")) << "nothing is scanned twice";
    player.Leave();
    EXPECT_EQ(player.Resources().Fuel(), fuel - 10);

    // A second landing costs stars too.
    player.Resources().SetStars(1);
    player.Select(planet);
    EXPECT_TRUE(player.Find(std::to_string(100 / planet.TotalObjectives) + "% explored"));
    EXPECT_FALSE(player.Find("Explore")->IsInteractable());
    player.Resources().SetStars(2);
    player.Select(planet);
    player.Land();
    EXPECT_EQ(std::ssize(player.Pending()), planet.TotalObjectives - 1);
    EXPECT_FALSE(player.Pending().contains(target.Id));

    Destroy(player.Ship());
    player.Wait(4);
    EXPECT_EQ(StateOf(player), StateType::Exploration);
    player.Wait(2);
    EXPECT_EQ(StateOf(player), StateType::StarMap);
    EXPECT_EQ(player.Resources().Stars(), 0);
}

TEST(ExplorationTest, ALandingThatTheClosedGameCutOffGoesOnForFree) {
    Explorer player;
    const int index = player.Visit(PlanetType::Barren, 5).Index;
    player.Land();
    const auto& objectives = player.InScene<ExplorationData>().Objectives();
    const int id = std::ranges::find(objectives, ObjectiveType::Minerals, &ObjectiveInfo::Type)->Id;
    player.Hover(player.PlaceOfObjective(id), 7);
    player.Quit();

    player.Start();
    player.Click("ContinueGame");
    WaitFor(player, StateType::StarMap);
    const auto planet = player.Get<Planet::Factory>().Create(player.Get<Player::MotherShip>().Position(), index);
    EXPECT_TRUE(planet.IsObjectiveCompleted(id));
    player.Resources().SetFuel(9);
    player.Resources().SetStars(0);
    player.Select(planet);
    player.Land();
    Destroy(player.Ship());
    player.Wait(1);
    EXPECT_FALSE(planet.IsLandingOpen()) << "Closing the game now brings no new ship down";
    WaitFor(player, StateType::StarMap);
    EXPECT_EQ(player.Resources().Fuel(), 9);
}

TEST(ExplorationTest, AWeakFrigateMeetsTheEnemiesOfTheBestOne) {
    Explorer player;
    player.Visit(PlanetType::Barren, 100);
    auto& fleet = player.Get<Player::PlayerFleet>();
    const auto weak = std::ranges::find_if(fleet.Ships, [&](const auto& ship) {
        return ship != fleet.ExplorationShip() && ship->Model().SizeClass() == GameDatabase::SizeClass::Frigate;
    });
    ASSERT_NE(weak, fleet.Ships.end());
    fleet.SetExplorationShip(*weak);
    player.Land();
    EXPECT_EQ(player.InScene<ExplorationData>().EnemyShips().size(), 50u);
}

TEST(ExplorationTest, OnlyAChosenFrigateWithEnoughFuelLands) {
    Explorer player(TestPlayer::Displays[2], "German");
    auto& fleet = player.Get<Player::PlayerFleet>();
    fleet.SetExplorationShip(nullptr);
    const auto planet = player.Visit(PlanetType::Gas, 3);
    EXPECT_FALSE(player.Find("Explore")->IsInteractable());
    player.Click("Select");
    ASSERT_TRUE(fleet.ExplorationShip());
    EXPECT_EQ(fleet.ExplorationShip()->Model().SizeClass(), GameDatabase::SizeClass::Frigate);
    EXPECT_TRUE(player.Find("Explore")->IsInteractable());

    // Any landing makes the next one cost stars, also one that found nothing.
    EXPECT_FALSE(player.Find("LandedBefore"));
    planet.OnExplorationStarted();
    planet.OnExplorationEnded();
    player.Resources().SetStars(10);
    player.Resources().SetFuel(9);
    player.Select(planet);
    EXPECT_TRUE(player.Find("LandedBefore"));
    EXPECT_TRUE(player.Find("NotEnoughFuel"));
    EXPECT_FALSE(player.Find("Explore")->IsInteractable());
    player.Look("PlanetWindowNoFuel");

    player.Resources().SetFuel(10);
    player.Resources().SetStars(0);
    player.Select(planet);
    EXPECT_TRUE(player.Find("NotEnoughStars"));
    EXPECT_FALSE(player.Find("Explore")->IsInteractable());

    player.Resources().SetStars(10);
    player.Select(planet);
    player.Land();
    player.Hover(player.PlaceOfObjective(1) + Vector2{12, 4}, 3);
    player.Look("ExplorationGas");
}

TEST(ExplorationTest, AFrigateWithoutEnginesDoesNotLand) {
    Explorer player;
    player.Get<Player::PlayerFleet>().ExplorationShip()->Components.Clear();
    player.Visit(PlanetType::Barren, 5);
    EXPECT_TRUE(player.Find("NoEngine"));
    EXPECT_FALSE(player.Find("Explore")->IsInteractable());
}

TEST(ExplorationTest, TheBriefingHidesNoHintAndGoesByItself) {
    Explorer player;
    auto& parts = player.Get<Player::PlayerFleet>().ExplorationShip()->Components;
    for (int i = parts.Count() - 1; i >= 0; --i) // Without weapons there are no action keys between the two.
        if (parts[i]->Info.Data().Weapon) parts.RemoveAt(i);
    player.Visit(PlanetType::Barren, 5);
    player.Land();
    player.Wait(1);
    EXPECT_GE(player.Find("HowToFly")->ScreenArea().Y, player.Find("Briefing")->ScreenArea().Top());
    player.Wait(15);
    EXPECT_FALSE(player.Find("Briefing"));
}

TEST(ExplorationTest, AMarkOverTheShipTurnsPale) {
    Explorer player;
    player.Visit(PlanetType::Barren, 5);
    player.Land();
    player.Wait(1);
    const auto& screen = player.Get<Gui::Interface>().Controls();
    const auto& mark = *player.Find("Rings")->Children().front();
    EXPECT_EQ(mark.Opacity(), 1);
    for (int frame = 0; frame < 10; ++frame) { // The ship stays ahead of the camera.
        const auto& camera = player.InScene<Combat::Scene>().Camera;
        player.Ship().Body().Move(camera.ToWorld(mark.ScreenArea().Center(), {screen.Width(), screen.Height()}));
        player.Frames(1);
    }
    EXPECT_LT(mark.Opacity(), 0.6f);
}

TEST(ExplorationTest, AnOutpostKeepsItsDamageAndItsFallEndsTheLastLanding) {
    Explorer player;
    const auto planet = player.Visit(PlanetType::Terran, 11);
    for (int id = 1; id < planet.TotalObjectives; ++id) planet.CompleteObjective(id);
    player.Resources().SetStars(10);
    player.Select(planet);
    player.Get<Game::DebugConsoleLogger>().SetEnabled(true); // It brings the button that destroys all enemies.
    player.Land();

    const auto place = player.PlaceOfObjective(0);
    player.Hover(place + Vector2{80, 0}, 1);
    EXPECT_TRUE(player.EnemiesAround(place, 1).empty());
    player.Hover(place + Vector2{20, 0}, 3);
    player.Look("ExplorationOutpost");
    const auto outpost = player.EnemiesAround(place, 1).at(0);
    outpost->Stats().Armor.Take(outpost->Stats().Armor.Value() / 2);

    player.Hover(place + Vector2{120, 0}, 0.5f);
    EXPECT_TRUE(player.EnemiesAround(place, 11).empty());
    player.Hover(place + Vector2{60, 0}, 0.3f);
    EXPECT_NEAR(player.EnemiesAround(place, 1).at(0)->Stats().Armor.Percentage(), 0.5f, 0.05f);

    player.Click("Pause");
    player.Click("KillAll");
    EXPECT_TRUE(planet.IsFullyExplored());
    player.Look("ExplorationOutpostLoot");
    Destroy(player.Ship()); // Two exits are due now, and the second must not leave the star map.
    player.Wait(7);
    EXPECT_EQ(StateOf(player), StateType::StarMap);
    player.Select(planet);
    EXPECT_TRUE(player.Find("100% explored"));
    EXPECT_FALSE(player.Find("Explore"));
}

TEST(ExplorationTest, ThePlayerIsToldWhatALostShipMeans) {
    Explorer player;
    player.Visit(PlanetType::Barren, 5);
    player.Land();
    Destroy(player.Ship());
    player.Wait(7);
    player.Look("ExplorationShipLost");
    EXPECT_TRUE(player.Find("$ExplorationShipLost"));
}

TEST(ExplorationTest, AHivesGuardiansComeBackForAsLongAsItStands) {
    Explorer player(TestPlayer::Displays[1], "Russian");
    const auto planet = player.Visit(PlanetType::Infected, 5);
    player.Look("PlanetWindowHive");
    player.Land();
    const auto place = player.PlaceOfObjective(0);
    const auto lookout = place + Vector2{60, 0};
    int arrivals = 0;
    std::shared_ptr<Combat::Ship> hive;
    const auto listener = player.Get<Combat::ShipCreatedSignal>().Subscribe([&](Combat::Ship& ship) {
        const float distance = (ship.Body().Position() - place).Length();
        if (ship.Class() != Combat::UnitClass::Ship || distance > 11) return;
        if (distance < 1) hive = Combat::Share(&ship);
        ++arrivals;
    });
    const auto destroyGuardiansAndWait = [&](float seconds) {
        for (const auto& ship : player.InScene<Combat::Scene>().Ships()) // with their drones, which would go berserk
            if (ship != hive && ship->Side() == Combat::UnitSide::Enemy) Destroy(*ship);
        arrivals = 0;
        player.Hover(lookout, seconds);
    };

    player.Hover(lookout, 2);
    player.Look("ExplorationHive");
    ASSERT_TRUE(hive);
    const int guardians = arrivals - 1;
    ASSERT_GT(guardians, 0);
    hive->Body().ApplyAcceleration({2, 0});
    destroyGuardiansAndWait(28);
    EXPECT_EQ(arrivals, 0);
    player.Hover(lookout, 3);
    EXPECT_LT((hive->Body().Position() - place).Length(), 20) << "it stays near its beacon";
    EXPECT_EQ(arrivals, guardians);

    Destroy(*hive);
    destroyGuardiansAndWait(32);
    EXPECT_EQ(arrivals, 0);
    EXPECT_TRUE(planet.IsObjectiveCompleted(0));
}

} // namespace
