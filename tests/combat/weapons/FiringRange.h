#pragma once

#include "combat/Battlefield.h"
#include "combat/bullets/Bullet.h"
#include "combat/factories/WeaponFactory.h"
#include "support/TextDatabase.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

// Records for a firing range. The fields are JSON without the braces, and may use ' for ".
namespace Records {

inline std::string Record(GameDatabase::ItemType type, int id, std::string fields) {
    std::ranges::replace(fields, '\'', '"');
    return "{\"ItemType\": " + std::to_string(static_cast<int>(type)) + ", \"Id\": " + std::to_string(id) + ", " +
           fields + "}";
}
inline std::string Ammunition(int id, std::string fields) {
    return Record(GameDatabase::ItemType::Ammunition, id, std::move(fields));
}
inline std::string OlderAmmunition(int id, std::string fields) {
    return Record(GameDatabase::ItemType::AmmunitionObsolete, id, std::move(fields));
}
inline std::string Weapon(std::string fields) {
    return Record(GameDatabase::ItemType::Weapon, 1, std::move(fields));
}

// It adds visual effect 1, and a bullet prefab for each shape, whose id is 100 + the shape's number.
inline std::vector<std::string> WithLooks(std::vector<std::string> records) {
    records.push_back(Record(GameDatabase::ItemType::VisualEffect, 1, "'Elements': [{'Size': 1, 'Lifetime': 1}]"));
    for (int shape = 0; shape <= static_cast<int>(GameDatabase::BulletShape::PiercingLaser); ++shape) {
        records.push_back(
            Record(GameDatabase::ItemType::BulletPrefab, 100 + shape, "'Size': 1, 'Shape': " + std::to_string(shape)));
    }
    return records;
}

} // namespace Records

// With it a hull keeps whatever speed it is given.
struct NoBrakes : Combat::UnitEngine {
    void Update(float, Combat::Body&, const Orders&, const Combat::Modifications&) override {}
};

// It is a base class, so that the records outlive the battle.
struct RangeRecords {
    TextDatabase Database;
};

// A hull of the player's that faces right, with one fixed mount at its centre. Places are relative to it. All hulls
// are 2 wide, weigh 10, and have 1,000 points of armour and of energy, which don't come back.
struct FiringRange : RangeRecords, Battlefield {
    static constexpr Common::Vector2 Origin{10, 10};
    static constexpr float Points = 1000;

    explicit FiringRange(std::vector<std::string> records = {})
        : RangeRecords{TextDatabase(Records::WithLooks(std::move(records)))},
          Gunner(AddTarget({}, {Combat::UnitClass::Ship, Combat::UnitSide::Player})),
          Mount(Gunner->AddPlatform(std::make_unique<Combat::FixedPlatform>(
              *Gunner, std::make_shared<Combat::Body>(Combat::BodyOptions{.Parent = &Gunner->Body(), .Scale = 0.5f}),
              0.03f))) {
        Run(0.06f);
    }

    std::shared_ptr<Combat::Ship> AddTarget(Common::Vector2 place,
                                            Combat::UnitType type = {Combat::UnitClass::Ship, Combat::UnitSide::Enemy},
                                            Common::Vector2 velocity = {}) {
        auto ship = AddHull(type, {.Position = Origin + place, .Scale = 2, .Velocity = velocity, .Weight = 10});
        ship->SetEngine(std::make_unique<NoBrakes>());
        ship->Stats().Armor = Combat::ResourcePool::HitPoints(Points);
        ship->Stats().Energy = Combat::ResourcePool::Energy(Points, 0, 0);
        ship->Stats().Shield = Combat::ResourcePool::Empty();
        return ship;
    }

    template <class Data> Combat::Weapon& Arm(const Data& data) {
        auto weapon = Context.Get<Combat::WeaponFactory>().Create(data, Mount, 1);
        auto& armed = *weapon;
        Gunner->AddSystem(std::move(weapon));
        return armed;
    }
    // Both take weapon 1 and ammunition 1 of the range's records.
    Combat::Weapon& Arm(const Constructor::WeaponStatModifier& modifier = {}) {
        return Arm(Constructor::WeaponData{Database.Find<GameDatabase::Weapon>(1),
                                           Database.Find<GameDatabase::Ammunition>(1), modifier, 0});
    }
    Combat::Weapon& ArmWithOlderAmmunition() {
        return Arm(Constructor::WeaponDataObsolete{Database.Find<GameDatabase::Weapon>(1)->Stats,
                                                   Database.Find<GameDatabase::AmmunitionObsolete>(1)->Stats, 0});
    }

    void HoldTrigger(float seconds) {
        Gunner->Controls().SetSystem(0, true);
        Run(seconds);
        Gunner->Controls().SetSystem(0, false);
    }

    // One bullet without a weapon.
    std::shared_ptr<Combat::Bullet> Fire(int ammunition = 1, Combat::Ship* shooter = nullptr, float rotation = 0) {
        auto& ship = shooter ? *shooter : *Gunner;
        return Context.Get<Combat::WeaponFactory>()
            .CreateBulletSource(*Database.Find<GameDatabase::Ammunition>(ammunition), {}, ship)
            ->Create({ship, shooter ? ship.Body() : Mount.Body()}, {.Rotation = rotation});
    }

    std::vector<Combat::Bullet*> Bullets() {
        std::vector<Combat::Bullet*> bullets;
        for (const auto& unit : Scene().Units())
            if (auto* bullet = dynamic_cast<Combat::Bullet*>(unit.get())) bullets.push_back(bullet);
        return bullets;
    }

    static Common::Vector2 Place(const Combat::Unit& unit) { return unit.Body().WorldPosition() - Origin; }
    static float Spent(const Combat::ResourcePool& pool) { return pool.MaxValue() - pool.Value(); }
    static float Damage(const Combat::Ship& ship) { return Spent(ship.Stats().Armor); }

    std::shared_ptr<Combat::Ship> Gunner;
    Combat::WeaponPlatform& Mount;
};
