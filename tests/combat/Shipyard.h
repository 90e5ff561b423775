#pragma once

#include "combat/Battlefield.h"
#include "combat/factories/ShipFactory.h"
#include "combat/motion/EntityBody.h"
#include "constructor/ship/CommonShip.h"
#include "database/records/Builds.h"
#include "database/records/Components.h"
#include "database/records/Settings.h"

#include <algorithm>
#include <stdexcept>

inline GameDatabase::DeviceStats ContentDevice(GameDatabase::DeviceClass deviceClass) {
    for (const auto* device : Content().All<GameDatabase::Device>())
        if (device->Stats.DeviceClass == deviceClass) return device->Stats;
    throw std::logic_error("The content has no such device");
}

// A mount with one weapon of the content, of this class.
inline Constructor::WeaponPlatform Mount(GameDatabase::WeaponClass weaponClass) {
    for (const auto* component : Content().All<GameDatabase::Component>()) {
        if (!component->Weapon || !component->Ammunition || component->Weapon->Stats.WeaponClass != weaponClass)
            continue;
        Constructor::WeaponPlatform platform{GameDatabase::Barrel()};
        platform.Weapons.push_back({component->Weapon, component->Ammunition, {}, 0});
        return platform;
    }
    throw std::logic_error("The content has no such weapon");
}

// A battlefield whose ships come from the factory. They have no pilot unless a test gives them one.
struct Shipyard : Battlefield {
    using Battlefield::Battlefield;
    using Specification = Constructor::ShipSpecification;

    static Specification Specify(const GameDatabase::ShipBuild& build, GameDatabase::Database& database = Content()) {
        auto builder = Constructor::CommonShip::CreateEnemy(build, database)->CreateBuilder();
        return builder.Build(database.Settings<GameDatabase::ShipSettings>());
    }

    // The first of the content's builds that passes the test.
    template <class Test> static Specification FindSpecification(Test test) {
        for (const auto* build : Content().All<GameDatabase::ShipBuild>())
            if (auto spec = Specify(*build); test(spec)) return spec;
        throw std::logic_error("The content has no such build");
    }

    // A hull of middle size with engines and nothing else: 100 points of armour, 100 of energy, and no recharge.
    static Specification BareHull() {
        static const auto hull = [] {
            auto spec = FindSpecification([](const Specification& candidate) {
                const auto& model = candidate.Stats.ShipModel();
                const auto& own = model.Features;
                const bool isPlain =
                    !own.Regeneration && !own.KineticResistance && !own.EnergyResistance && !own.HeatResistance;
                return isPlain && model.ModelScale > 1.5f && model.ModelScale < 3 && candidate.Stats.EnginePower() > 0;
            });
            auto& stats = spec.Stats;
            stats.Bonuses = {};
            stats.BaseStats.ArmorMultiplier = stats.BaseStats.EnergyMultiplier = stats.BaseStats.ShieldMultiplier = {};
            const auto installed = std::exchange(stats.EquipmentStats, {});
            stats.EquipmentStats.EnginePower = installed.EnginePower;
            stats.EquipmentStats.TurnRate = installed.TurnRate;
            stats.EquipmentStats.ArmorPoints = 100 - stats.ArmorPoints();
            stats.EquipmentStats.EnergyPoints = 100 - stats.EnergyPoints();
            stats.EquipmentStats.EnergyConsumption = stats.EnergyRechargeRate();
            return Specification{spec.Info, stats};
        }();
        return hull;
    }

    Combat::ShipFactory& Ships() { return Context.Get<Combat::ShipFactory>(); }

    std::shared_ptr<Combat::Ship> Launch(Specification spec, Combat::UnitSide side = Combat::UnitSide::Player,
                                         Common::Vector2 position = Start, float rotation = 0) {
        const auto nobody = [](Combat::Ship& ship) { return std::make_unique<Combat::EmptyController>(ship); };
        auto ship =
            Ships().CreateShip(std::make_shared<Specification>(std::move(spec)), nobody, side, position, rotation);
        Context.Tick(0);
        return ship;
    }

    // The active units of the scene that are of this kind.
    template <class Kind> std::vector<std::shared_ptr<Kind>> All() {
        std::vector<std::shared_ptr<Kind>> found;
        for (const auto& unit : Scene().Units())
            if (auto kind = std::dynamic_pointer_cast<Kind>(unit); IsActive(kind)) found.push_back(kind);
        return found;
    }

    // An enemy's shot that flies straight, delivers its impact to the first thing that it touches, and ends.
    class Bolt : public Combat::Unit {
    public:
        using Unit::Unit;
        void OnCollision(Combat::Impact& impact, Unit&, const Combat::CollisionData&) override {
            if (impact.Effects != Combat::CollisionEffect::None) Vanish();
        }
    };
    std::shared_ptr<Bolt> Shoot(Common::Vector2 position, Common::Vector2 velocity, const Combat::Impact& impact) {
        using namespace Combat;
        auto body = std::make_shared<EntityBody>(
            Scene(), BodyOptions{.Position = position, .Scale = 0.2f, .Velocity = velocity});
        auto bolt = std::make_shared<Bolt>(Scene(), UnitType(UnitClass::EnergyBolt, UnitSide::Enemy), body, nullptr);
        bolt->AddCollider<CommonCollider>();
        bolt->SetCollisionBehaviour({[impact](Collision& collision) {
            collision.TargetImpact = impact;
            collision.SelfImpact.Effects = CollisionEffect::Destroy;
        }});
        Scene().AddUnit(bolt);
        return bolt;
    }

    // Delivers an impact at once, as a shot that touches this very unit would.
    void Hit(Combat::Unit& target, const Combat::Impact& impact) {
        const auto bolt = Shoot({1000, 1000}, {}, impact);
        ProcessCollision(*bolt, target, {.IsNew = true});
        bolt->Vanish();
    }

    static constexpr Common::Vector2 Start{10, 10};
};
