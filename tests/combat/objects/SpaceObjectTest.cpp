/*
 * Puts asteroids, planets, gas clouds, loot, platforms and the camera near a player's ship, and
 * checks what contact does to either side. Space supplies the yard, the factory and the ship,
 * whose armor starts at 100. Reactions are mostly observed through triggers, which write to a
 * counter or a string. The docking messages are tested without a battlefield, by feeding the
 * triggers their events and steps by hand.
 */
#include "combat/objects/space/SpaceObject.h"

#include "combat/collision/CollisionBehaviours.h"
#include "combat/factories/SpaceObjectFactory.h"
#include "combat/objects/space/Asteroid.h"
#include "combat/objects/space/Loot.h"
#include "combat/objects/space/ObjectiveActions.h"
#include "combat/objects/space/StaticPlatform.h"
#include "combat/Shipyard.h"
#include "services/scenes/Messenger.h"

#include <gtest/gtest.h>

using namespace Combat;
using Services::EventType;

namespace {

struct Space : Shipyard {
    SpaceObjectFactory& Objects = Context.Get<SpaceObjectFactory>();
    // The base class and its context are ready before these members are set, which is why Launch
    // can be called here.
    std::shared_ptr<Ship> Player = Launch(BareHull());

    float Armor() const { return Player->Stats().Armor.Value(); }
};

TEST(Asteroid, RamsOnlyInCombatModeAndBreaksBelowZero) {
    for (const bool isInCombat : {true, false}) {
        Space space;
        const auto rock = space.Objects.CreateAsteroid(space.Start + Vector2{5, 0}, {-30, 0}, 2, 5, 1000, 4);
        rock->SetCombatMode(isInCombat);
        space.Run(0.3f);
        // The rock pushes the ship in either mode, and only the damage depends on combat.
        EXPECT_LT(space.Player->Body().Velocity().X, -1);
        EXPECT_EQ(space.Armor() < 99, isInCombat);
    }

    Space space;
    const auto rock = space.Objects.CreateAsteroid({30, 30}, {}, 2, 5, 10, 1);
    // The rock has 10 hit points. This hit leaves exactly zero, which it survives, and the next
    // one goes below.
    space.Hit(*rock, {.HeatDamage = 10});
    EXPECT_TRUE(rock->IsActive());
    space.Hit(*rock, {.HeatDamage = 0.1f});
    EXPECT_EQ(rock->State(), UnitState::Destroyed);
}

TEST(SpaceObject, ThePlayerDocksAtSceneryAndCorrodesInAGasCloud) {
    Space space;
    space.Objects.CreatePlanet(space.Start, 20, {});
    for (int kind = 0; kind <= static_cast<int>(PlanetaryObject::GasCloud); ++kind) {
        int contacts = 0;
        const auto object =
            space.Objects.CreatePlanetaryObject(PlanetaryObject{kind}, {.Position = space.Start, .Size = 3});
        object->Triggers().AddAction(ConditionType::OnActivate, [&] { ++contacts; });
        space.Run(0.1f);
        // Contact is reported in every step, which makes five calls in 0.1 s.
        EXPECT_EQ(contacts, 5) << kind;
        object->Vanish();
    }
    EXPECT_NEAR(space.Armor(), 100, 0.01);
    EXPECT_EQ(space.Player->Body().Position(), space.Start);

    space.Objects.CreatePlanetaryGasCloud({.Position = space.Start, .Size = 8}, 10);
    space.Run(2);
    // The cloud takes 10 points a second, and two seconds take 20 of the 100.
    EXPECT_NEAR(space.Armor(), 80, 0.5);
}

TEST(ObjectiveActions, AShipStaysDockedThroughFourStepsWithoutContact) {
    ServicesContext program;
    Services::SceneId scene{Services::GameScene::Exploration};
    program.Refer(scene);
    program.Add<Services::MessengerContext>();
    program.Add<Services::Messenger>();
    program.Initialize();

    std::string events;
    auto& messenger = program.Get<Services::Messenger>();
    // Declared after the string that the listeners write to, so they are unsubscribed before it is
    // destroyed.
    Common::Subscriptions subscriptions;
    subscriptions +=
        messenger.AddListener<EventType::PlayerShipDocked>([&](int id) { events += '+' + std::to_string(id); });
    subscriptions +=
        messenger.AddListener<EventType::PlayerShipUndocked>([&](int id) { events += '-' + std::to_string(id); });
    subscriptions +=
        messenger.AddListener<EventType::ObjectiveDestroyed>([&](int id) { events += 'x' + std::to_string(id); });

    UnitTriggers triggers;
    triggers.AddAction(PlayerDockingAction(messenger, 7));
    triggers.AddAction(UnitDestroyedAction(messenger, 8));
    // The first contact docks, and four steps aren't enough to undock. The second contact
    // therefore sends nothing, and its fifth step undocks. The third one docks again, and the end
    // of the unit sends only the destruction, with no undocking before it.
    for (const int steps : {4, 5, 1}) {
        triggers.Invoke(ConditionType::OnActivate);
        for (int i = 0; i < steps; ++i) triggers.UpdatePhysics(Scene::StepLength);
        events += ' ';
    }
    triggers.Invoke(ConditionType::OnDestroy);
    EXPECT_EQ(events, "+7 -7 +7 x8");
}

TEST(Loot, FliesToThePlayerFromNearbyAndOtherwiseFades) {
    Space space;
    std::string events;
    for (const float distance : {4.0f, 20.0f}) {
        auto body =
            std::make_shared<EntityBody>(space.Scene(), BodyOptions{.Position = space.Start + Vector2{0, distance}});
        const auto loot = std::make_shared<Loot>(space.Scene(), body, nullptr, 2, 5);
        loot->AddCollider<CommonCollider>();
        loot->SetCollisionBehaviour(LootCollisionBehaviour());
        loot->Triggers().AddAction(ConditionType::OnActivate, [&] { events += "collected "; });
        loot->Triggers().AddAction(ConditionType::OnDestroy, [&] { events += "lost "; });
        space.Scene().AddUnit(loot);
    }
    // The loot at a distance of 4 is drawn in and collected. The one at 20 is out of reach and is
    // lost when its 2 seconds are over. A collected one doesn't report a loss as well.
    space.Run(2.2f);
    EXPECT_EQ(events, "collected lost ");
}

TEST(StaticPlatform, RamsItsEnemies) {
    Space space;
    auto body = std::make_shared<RigidBodyAdapter>(
        space.Scene(), BodyOptions{.Position = space.Start + Vector2{4, 0}, .Scale = 2, .Weight = 1000});
    const auto platform = std::make_shared<StaticPlatform>(space.Scene(), UnitSide::Enemy, body, nullptr);
    platform->AddCollider<CommonCollider>(ColliderOptions{.IsSolid = true});
    space.Scene().AddUnit(platform);

    // The platform doesn't come to the ship, so the ship is thrown at it.
    space.Player->Body().ApplyAcceleration({30, 0});
    space.Run(0.3f);
    EXPECT_LT(space.Armor(), 99);
    EXPECT_TRUE(platform->IsActive());
}

TEST(CameraUnit, CirclesInSeventyTwoSecondsAndNeverLeaves) {
    Space space;
    const auto camera = space.Objects.CreateCamera({0, 0}, 10);
    // The camera ignores this and goes on circling, as the check below shows.
    camera->Vanish();
    space.Run(18);
    // A quarter of 72 seconds is a quarter of the circle, which ends straight above the centre at
    // half of the given 10.
    EXPECT_NEAR(Distance(camera->Body().Position(), {0, 5}), 0, 0.05);
}

} // namespace
