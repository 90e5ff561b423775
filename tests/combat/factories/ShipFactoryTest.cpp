/*
 * Checks that specifications turn into the right units in the scene, and that these go away again.
 * The first two tests walk through the whole content: each build is launched and its systems are
 * counted, and each hull's outline is laid over its picture. The others cover a construction that
 * fails halfway and the two kinds of immobile ships. The loop over builds shares one yard, so
 * every pass has to leave the scene empty for the next.
 */
#include "combat/devices/Device.h"
#include "combat/devices/DroneBay.h"
#include "combat/objects/companions/Satellite.h"
#include "combat/Shipyard.h"
#include "combat/views/Templates.h"
#include "combat/weapons/Weapon.h"

#include <gtest/gtest.h>

using namespace Combat;
using Specification = Shipyard::Specification;

namespace {

template <class Kind> std::size_t CountSystems(const Ship& ship) {
    // The predicate accepts every system, so the type alone decides what is counted.
    return ship.Systems().FindAll<Kind>([](const Kind&) { return true; }).size();
}

TEST(ShipFactory, EveryBuildOfTheContentBecomesAShipThatUsesAllItHasAndLeavesNothingBehind) {
    Shipyard yard;
    for (const auto* build : Content().All<GameDatabase::ShipBuild>()) {
        SCOPED_TRACE("build " + std::to_string(build->Id.Value));
        const auto spec = Shipyard::Specify(*build);
        std::size_t weapons = 0, satellites = 0;
        for (const auto& platform : spec.Platforms) {
            weapons += platform.Weapons.size() + platform.WeaponsObsolete.size();
            satellites += platform.Companion.has_value();
        }

        auto ship = yard.Launch(spec);
        EXPECT_EQ(CountSystems<Weapon>(*ship), weapons);
        // Cloning centres have their own list in the specification but become devices like the
        // rest.
        EXPECT_EQ(CountSystems<Device>(*ship), spec.Devices.size() + spec.CloningCenters.size());
        EXPECT_EQ(CountSystems<DroneBay>(*ship), spec.DroneBays.size());
        // This counts over the whole yard, not over one ship, and is right only because the
        // previous pass cleared the scene.
        EXPECT_EQ(yard.All<Satellite>().size(), satellites);

        ship->Controls().SetThrottle(1);
        for (int i = 0; i < ship->Systems().Count(); ++i) ship->Controls().SetSystem(i, true);
        yard.Run(0.5f);
        EXPECT_TRUE(ship->IsActive());
        EXPECT_TRUE(IsFinite(ship->Body().Position()));

        // Weak pointers keep nothing alive, so a unit that hasn't expired after the clear is still
        // held by someone. The ship is the exception, since the test holds it itself.
        const std::vector<std::weak_ptr<Unit>> units(yard.Scene().Units().begin(), yard.Scene().Units().end());
        yard.Scene().Clear();
        yard.Run(Scene::StepLength); // The pilots let go in their next pass.
        for (const auto& unit : units) EXPECT_TRUE(unit.expired() || unit.lock() == ship);
    }
}

TEST(ShipFactory, EveryHullCollidesWhereItsPictureIs) {
    Shipyard yard;
    for (const auto* model : Content().All<GameDatabase::Ship>()) {
        SCOPED_TRACE(model->ModelImage.Id);
        const auto& outline = yard.Ships().Outline(*model);
        EXPECT_EQ(outline.IsCircle(), model->SizeClass == GameDatabase::SizeClass::Undefined);
        if (outline.IsCircle()) continue;

        const auto picture = yard.Context.Get<Templates>().Picture(model->ModelImage);
        const auto& mask = picture.Texture->Coverage();
        int seen = 0, missed = 0, added = 0;
        for (int y = 0; y < mask.Height; y += 3)
            for (int x = 0; x < mask.Width; x += 3) {
                // The centre of a pixel goes from the mask to the hull's frame, where the width is
                // 1. In a mask 100 pixels wide, column 0 lands at -0.495 and column 99 at 0.495.
                const Vector2 point{(x + 0.5f) / mask.Width - 0.5f, ((y + 0.5f) / mask.Height - 0.5f) * picture.Size.Y};
                const bool isNear = Distance(outline.ClosestPoint(point), point) < model->ColliderTolerance;
                seen += mask.IsCovered(x, y);
                missed += mask.IsCovered(x, y) && !isNear;
                // A point that is its own closest point lies inside the outline.
                added += !mask.IsCovered(x, y) && outline.ClosestPoint(point) == point;
            }
        // The division is of whole numbers: with 95 covered samples, 9 may lie outside the
        // tolerance.
        EXPECT_LE(missed, seen / 10);
        EXPECT_LE(added, seen) << "The outline is more than twice as large as the hull";
        EXPECT_LE(outline.Pieces().size(), 40u);
    }
}

TEST(ShipFactory, AShipThatFailsToBeBuiltTakesItsCompanionsWithIt) {
    Shipyard yard;
    auto spec = Shipyard::FindSpecification([](const Specification& candidate) {
        return std::ranges::any_of(candidate.Platforms,
                                   [](const auto& platform) { return platform.Companion.has_value(); });
    });
    for (const auto* device : Content().All<GameDatabase::Device>()) spec.Devices.push_back({device->Stats, 0});

    // The pilot is asked for with a reference to the ship, so the ship exists by the time this
    // throws.
    const auto brokenPilot = [](Ship&) -> std::unique_ptr<Controller> { throw std::runtime_error("No pilot"); };
    EXPECT_THROW(
        yard.Ships().CreateShip(std::make_shared<Specification>(spec), brokenPilot, UnitSide::Enemy, {5, 5}, 0),
        std::runtime_error);

    yard.Run(2 * Scene::StepLength);
    EXPECT_TRUE(yard.Scene().Units().empty());
}

TEST(ShipFactory, AStarbaseSpinsAndATurretStandsStill) {
    Shipyard yard;
    const auto spec = std::make_shared<Specification>(Shipyard::BareHull());
    const auto starbase = yard.Ships().CreateStarbase(spec, {10, 0}, 0, UnitSide::Ally);
    const auto turret = yard.Ships().CreateTurret(spec, {-10, 0}, 45, UnitSide::Enemy);
    yard.Run(10);

    EXPECT_NEAR(starbase->Body().AngularVelocity(), 10, 1);
    EXPECT_EQ(starbase->Side(), UnitSide::Ally);
    EXPECT_NEAR(turret->Body().Rotation(), 45, 0.01);
    EXPECT_EQ(turret->Body().Position(), (Vector2{-10, 0}));
}

} // namespace
