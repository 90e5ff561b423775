/*
 * Gives tests of pilots and their helpers a field where they decide what exists and where it
 * stands. Ships are added with a fixed size and weight and an engine that leaves them in place,
 * and then get weapons and devices one by one; the first one added has index 0. Fly plays the part
 * of the game loop for a single pilot that the test holds itself. Blanks keep what was fired, so a
 * test can count shots and look at the bullets.
 */
#pragma once

#include "combat/ai/Controller.h"
#include "combat/Battlefield.h"
#include "combat/bullets/Bullet.h"
#include "combat/devices/Device.h"
#include "combat/motion/EntityBody.h"
#include "combat/weapons/Cannons.h"
#include "database/records/Equipment.h"

#include <memory>
#include <utility>
#include <vector>

// A battlefield with ships that are equipped by hand. Their weapons are real, but fire blanks.
struct ProvingGround : Battlefield {
    // Callers name these fields in designated initializers, which must follow the order of
    // declaration, so reordering them breaks the tests.
    struct Gun {
        GameDatabase::WeaponClass Class = GameDatabase::WeaponClass::Common;
        GameDatabase::AiBulletBehavior Bullet = GameDatabase::AiBulletBehavior::Projectile;
        Combat::BulletEffectType Effect = Combat::BulletEffectType::Common;
        float Range = 10;
        float MountAngle = 0;
        float EnergyCost = 0;
        int Key = 0;
    };

    struct Blanks : Combat::BulletSource, Combat::ShotStats {
        // The source is its own table of stats, so what Arm writes into it is what the weapon
        // reads.
        Combat::ShotStats& Stats() override { return *this; }
        float FlashSize() const override { return 0; }
        float FlashTime() const override { return 0; }
        float BulletHitRange() const override { return Range; }
        float Recoil() const override { return Kick; }

        std::shared_ptr<Combat::Bullet> Create(const Combat::Launcher& launcher, const Combat::Shot&) override {
            using namespace Combat;
            auto& scene = launcher.Owner.Scene();
            // The bullet leaves along the mount's heading at BulletSpeed, and the speed of the
            // ship isn't added.
            const BodyOptions body{.Position = launcher.Body.WorldPosition(),
                                   .Velocity = Direction(launcher.Body.WorldRotation()) * BulletSpeed};
            scene.AddUnit(Fired.emplace_back(std::make_shared<Bullet>(
                scene, UnitType(UnitClass::Missile, launcher.Owner.Side()), std::make_shared<EntityBody>(scene, body),
                nullptr, Bullet::Options{.Lifetime = 5})));
            return Fired.back();
        }

        float Range = 0;
        float Kick = 0;
        // It shares ownership, so a bullet can still be asked for its state after the scene has
        // dropped it.
        std::vector<std::shared_ptr<Combat::Bullet>> Fired;
    };

    // It has a top speed but doesn't move its ship, so that a test decides every pose.
    struct BenchEngine : Combat::UnitEngine {
        explicit BenchEngine(float topSpeed) { _data.Velocity = topSpeed; }
        void Update(float, Combat::Body&, const Orders&, const Combat::Modifications&) override {}
    };

    // The ship is 2 wide and has a top speed of 10.
    Combat::Ship& AddShip(Combat::UnitType type, Combat::BodyOptions body = {}) {
        // These two values replace whatever the caller has put into the options.
        body.Scale = 2;
        body.Weight = 10;
        auto& ship = *_kept.emplace_back(AddHull(std::move(type), body));
        ship.SetEngine(std::make_unique<BenchEngine>(10));
        Context.Tick(0);
        return ship;
    }
    Combat::Ship& AddAlly(Combat::BodyOptions body = {}) {
        return AddShip({Combat::UnitClass::Ship, Combat::UnitSide::Ally}, body);
    }
    Combat::Ship& AddEnemy(Combat::BodyOptions body) {
        return AddShip({Combat::UnitClass::Ship, Combat::UnitSide::Enemy}, body);
    }
    Combat::Ship& AddDrone(Combat::Ship& mothership, Combat::BodyOptions body) {
        // The side is left open because the drone takes it from its mothership.
        return AddShip({Combat::UnitClass::Drone, Combat::UnitSide::Undefined, &mothership}, body);
    }

    // An enemy's shot that is 1 wide and touches nothing.
    Combat::Unit& AddShot(Combat::BodyOptions body, Combat::UnitClass kind = Combat::UnitClass::EnergyBolt) {
        const auto shot = std::make_shared<Combat::Unit>(Scene(), Combat::UnitType(kind, Combat::UnitSide::Enemy),
                                                         std::make_shared<Combat::EntityBody>(Scene(), body), nullptr);
        // The shot isn't put into _kept, so the reference holds just as long as the scene keeps
        // the unit.
        Scene().AddUnit(shot);
        Context.Tick(0);
        return *shot;
    }

    // The weapon is ready. It fires once a second, and its bullets fly at a speed of 20.
    static Blanks& Arm(Combat::Ship& ship, const Gun& gun) {
        const auto blanks = std::make_shared<Blanks>();
        blanks->BehaviorType = gun.Bullet;
        blanks->EffectType = gun.Effect;
        blanks->Range = gun.Range;
        blanks->EnergyCost = gun.EnergyCost;
        blanks->BulletSpeed = 20;
        auto mount =
            std::make_shared<Combat::Body>(Combat::BodyOptions{.Parent = &ship.Body(), .Rotation = gun.MountAngle});
        auto& platform = ship.AddPlatform(std::make_unique<Combat::FixedPlatform>(ship, mount, 0));
        platform.UpdatePhysics(1);
        GameDatabase::WeaponStats stats;
        stats.WeaponClass = gun.Class;
        stats.FireRate = 1;
        ship.AddSystem(Combat::CreateCannon(platform, stats, blanks, gun.Key));
        return *blanks;
    }

    // The device does nothing.
    static void Install(Combat::Ship& ship, GameDatabase::DeviceClass deviceClass, int key = 0) {
        Constructor::DeviceData data{.KeyBinding = key};
        data.Device.DeviceClass = deviceClass;
        ship.AddSystem(std::make_unique<Combat::Device>(ship, data));
    }

    static void SetFraction(Combat::ResourcePool& pool, float fraction) {
        // A full pool of 100 loses 70 for a fraction of 0.3. A fraction of -1 takes 200, more than
        // the pool can hold.
        pool.Take(pool.Value() - fraction * pool.MaxValue());
    }

    void Fly(Combat::Controller& pilot, float seconds) {
        // The quotient is rounded because a float division may end just below a whole number: 0.9
        // / 0.02 must give 45 steps, not 44.
        for (auto steps = std::lround(seconds / Combat::Scene::StepLength); steps > 0; --steps) {
            // The pilot goes first, so that its orders act within the same step.
            pilot.Update(Combat::Scene::StepLength, {});
            Run(Combat::Scene::StepLength);
        }
    }

private:
    std::vector<std::shared_ptr<Combat::Ship>> _kept; // A test may still read a ship that has left.
};
