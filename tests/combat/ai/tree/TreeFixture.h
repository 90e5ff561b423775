/*
 * Sets up a small battle and the tools to try a behavior tree in it: tests add ships, drones,
 * missiles, guns and devices, write a tree as JSON, and read what it did from the controls of
 * Self. Fly() turns the JSON into a record, Build() reads that into a database and has the builder
 * make a pilot, and Tick() updates the pilot with the shared Options and returns its last result.
 * Once() does all of this for Self in one call. The fixture owns the databases and pilots until
 * the test ends.
 */
#pragma once

#include "combat/ai/ProvingGround.h"
#include "combat/ai/tree/BehaviorTreeBuilder.h"
#include "combat/ai/tree/BehaviorTreeController.h"
#include "combat/ai/tree/TreeText.h"
#include "combat/bullets/Bullet.h"
#include "combat/devices/Device.h"
#include "combat/weapons/AutoAimingPlatform.h"
#include "support/TextDatabase.h"

#include <gtest/gtest.h>

#include <list>

// Two hulls of size 2: `Self` at the origin, heading along x, with a top speed of 10 and a propulsion of 5, and `Enemy`
// 20 ahead. Ticks evaluate the tree alone, so nothing moves and no weapon fires; the tests read the ship's controls.
struct TreeFixture : testing::Test {
    using Json = TreeText::Json;
    using Behavior = GameDatabase::AiBulletBehavior;
    using Pilot = Combat::BehaviorTreeController;
    using State = Combat::BehaviorTree::NodeState;

    // The defaults make an ordinary gun against enemies, so a test names only the properties it is
    // about.
    struct Gun {
        GameDatabase::WeaponClass Class = GameDatabase::WeaponClass::Common;
        Behavior Shot = Behavior::Projectile;
        Combat::WeaponCapability Capability = Combat::WeaponCapability::DamageEnemy;
        float Range = 30;
        float EnergyCost = 1;
        float Recoil = 0;
        float MountAngle = 0;
        float Arc = 0;
    };
    // Its charge and its guided bullet are plain fields, so a test can put the weapon in any state
    // without firing it. By default it is fully charged and has no bullet in flight.
    struct DummyWeapon : Combat::Weapon {
        using Weapon::Weapon;
        float PowerLevel() const override { return Charge; }
        Combat::Bullet* ActiveBullet() const override { return Guided.get(); }
        float Charge = 1;
        std::shared_ptr<Combat::Bullet> Guided;
    };

    std::shared_ptr<Combat::Ship> AddShip(Combat::UnitType type, Common::Vector2 position) {
        auto ship = Field.AddHull(type, {.Position = position, .Scale = 2, .Weight = 10});
        Constructor::EngineStats engine(1, 1, 1, 1, Content().Settings<GameDatabase::ShipSettings>());
        // Both values are set after construction, so the top speed of 10 and the propulsion of 5
        // hold whatever the constructor worked out from the settings.
        engine.Velocity = 10;
        engine.Propulsion = 5;
        ship->SetEngine(std::make_unique<Combat::ShipEngine>(engine, engine));
        ship->Stats().Armor = Combat::ResourcePool::HitPoints(100);
        ship->Stats().Energy = Combat::ResourcePool::Energy(100, 0, 0);
        // A tick of zero seconds lets the battle take note of the new ship without any time
        // passing.
        Field.Context.Tick(0);
        return ship;
    }
    std::shared_ptr<Combat::Ship> AddShip(Combat::UnitSide side, Common::Vector2 position) {
        return AddShip({Combat::UnitClass::Ship, side}, position);
    }
    std::shared_ptr<Combat::Ship> AddDrone(Combat::Ship& owner, Common::Vector2 position) {
        // A drone gets no side of its own here, only its owner.
        return AddShip({Combat::UnitClass::Drone, Combat::UnitSide::Undefined, &owner}, position);
    }
    std::shared_ptr<Combat::Bullet> AddBullet(Combat::UnitSide side, Common::Vector2 position,
                                              Common::Vector2 velocity) {
        auto body = std::make_shared<Combat::Body>(Combat::BodyOptions{.Position = position, .Velocity = velocity});
        auto bullet =
            std::make_shared<Combat::Bullet>(Field.Scene(), Combat::UnitType(Combat::UnitClass::Missile, side), body,
                                             nullptr, Combat::Bullet::Options{.Lifetime = 100});
        Field.Scene().AddUnit(bullet);
        Field.Context.Tick(0);
        return bullet;
    }

    // It fires once a second, without spread, and its shots fly at 20.
    static DummyWeapon& Arm(Combat::Ship& ship, Gun gun) {
        // With the default arc of 0 the mount can't turn away from its angle.
        const Combat::AutoAimingPlatform::Options mount{.Rotation = gun.MountAngle, .MaxAngle = gun.Arc};
        auto& platform = ship.AddPlatform(std::make_unique<Combat::AutoAimingPlatform>(ship, ship, mount));
        const auto shots = std::make_shared<ProvingGround::Blanks>();
        shots->BehaviorType = gun.Shot;
        shots->Capability = gun.Capability;
        shots->Range = gun.Range;
        shots->EnergyCost = gun.EnergyCost;
        shots->Kick = gun.Recoil;
        shots->BulletSpeed = 20;
        GameDatabase::WeaponStats stats;
        stats.WeaponClass = gun.Class;
        stats.FireRate = 1;
        return Install<DummyWeapon>(ship, platform, stats, shots, 0);
    }
    template <class Kind = Combat::Device>
    static Kind& Equip(Combat::Ship& ship, GameDatabase::DeviceClass deviceClass, int key = 0, auto... more) {
        Constructor::DeviceData data{.KeyBinding = key};
        data.Device.DeviceClass = deviceClass;
        // This range limits what a device can do in the tests: a warp drive is used for a distance
        // of 20 but not for 35.
        data.Device.Range = 30;
        data.Device.Lifetime = 2;
        return Install<Kind>(ship, ship, data, more...);
    }
    template <class Kind> static Kind& Install(Combat::Ship& ship, auto&&... arguments) {
        ship.AddSystem(std::make_unique<Kind>(arguments...));
        // The new system is the last in the list, so this must directly follow AddSystem(). The
        // cast is not checked and relies on that.
        return static_cast<Kind&>(*ship.Systems().All().back());
    }

    // The pilot flies by the tree with the id 1. It is null if that can't be built.
    Pilot* Build(Combat::Ship& ship, std::vector<std::string> records, Combat::AiSettings settings = {}) {
        // The records must include one with the id 1, because the result of the search is
        // dereferenced without a check.
        const auto* tree = Databases.emplace_back(std::move(records)).Find<GameDatabase::BehaviorTreeModel>(1);
        // The pointer stays valid when more pilots are added: the vector may move its unique
        // pointers, but not the pilots they own.
        return Pilots.emplace_back(Field.Context.Get<Combat::BehaviorTreeBuilder>().Build(ship, *tree, settings)).get();
    }
    Pilot& Fly(Combat::Ship& ship, const Json& root, Combat::AiSettings settings = {}) {
        // Only for trees that can be built, since a null pilot would be dereferenced. A test that
        // expects a refusal calls Build() itself.
        return *Build(ship, {TreeText::TreeRecord(1, root)}, settings);
    }
    State Tick(Pilot& pilot, float seconds = 0.02f) {
        pilot.Update(seconds, Options);
        return pilot.LastResult();
    }
    // The pilot is new each time, so no cooldown, flag or target survives from an earlier call.
    // The ship and its controls are the same.
    State Once(const Json& root, Combat::AiSettings settings = {}) { return Tick(Fly(*Self, root, settings)); }

    // The node, behind one that makes the nearest enemy the main target.
    static Json Targeted(const Json& node) {
        using namespace TreeText;
        return Group(Kind::Sequence, {Leaf(Kind::FindEnemy), node});
    }

    static void SetVelocity(Combat::Ship& ship, Common::Vector2 velocity) {
        // The difference to the present velocity is applied, so the result is exact whatever the
        // ship did before. The update makes it count at once, as no tick of a pilot would do it.
        ship.Body().ApplyAcceleration(velocity - ship.Body().Velocity());
        ship.Body().UpdatePhysics();
    }
    static void SetLevel(Combat::ResourcePool& pool, float share) { ProvingGround::SetFraction(pool, share); }
    bool IsOn(int system) const { return Self->Controls().Systems().GetState(system); }
    float Throttle() const { return Self->Controls().Throttle(); }
    // The angle is measured from 0 and keeps its sign, so a course to the right of the x axis
    // reads as -90 and not as 270. It throws if the ship has no course.
    float Course() const { return Combat::DeltaAngle(0, Self->Controls().Course().value()); }

    // A list never moves its elements, so a tree found in one database stays where it is when
    // further ones are added.
    std::list<TextDatabase> Databases;
    // It must stand above the ships: members are initialized in the order of their declaration,
    // and AddShip() already uses the field.
    Battlefield Field;
    std::vector<std::unique_ptr<Pilot>> Pilots;
    Combat::AiOptions Options;
    std::shared_ptr<Combat::Ship> Self = AddShip(Combat::UnitSide::Ally, {});
    std::shared_ptr<Combat::Ship> Enemy = AddShip(Combat::UnitSide::Enemy, {20, 0});
};
