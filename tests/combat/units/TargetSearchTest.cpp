/*
 * Places units around a player's ship at the origin and checks which one the searches for ships,
 * turrets and missiles choose, and what a range query collects. Add lets a frame pass after each
 * unit, because a unit can be found only once it has joined the scene. No physics step runs, so
 * positions stay exactly as given. Units arrive one by one, and each expectation shows what the
 * newest one changes.
 */
#include "combat/units/TargetSearch.h"
#include "combat/Battlefield.h"

#include <gtest/gtest.h>

using namespace Combat;

namespace {

struct TargetSearchTest : testing::Test {
    Ship* Add(UnitClass unitClass, Vector2 position, float scale = 1) {
        auto ship = Field.AddHull({unitClass, UnitSide::Enemy}, {.Position = position, .Scale = scale});
        Field.Context.Tick(0);
        return ship.get();
    }

    Battlefield Field;
    // Members are initialized in the order of declaration, so Field has to stand above this one.
    // The player joins the scene with the first Tick that Add makes.
    std::shared_ptr<Ship> Player = Field.AddHull(UnitSide::Player, {});
};

TEST_F(TargetSearchTest, PriorityOutweighsDistanceAndADroneHuntsAroundItsMother) {
    auto* drone = Add(UnitClass::Drone, {50, 0});
    auto* far = Add(UnitClass::Ship, {100, 0});
    Add(UnitClass::Decoy, {5, 0});
    // Here 0 sets no limit, and the ship at 100 beats the drone at 50. A range of 60 leaves the
    // drone, and one of 40 only the decoy, which is not taken.
    EXPECT_EQ(GetEnemy(*Player, EnemyMatchingOptions::EnemyForShip(0)), far);
    EXPECT_EQ(GetEnemy(*Player, EnemyMatchingOptions::EnemyForShip(60)), drone);
    EXPECT_EQ(GetEnemy(*Player, EnemyMatchingOptions::EnemyForShip(40)), nullptr);

    const auto own = Field.AddHull({UnitClass::Drone, UnitSide::Undefined, Player.get()}, {.Position = {99, 0}});
    // The range counts from the mother at the origin, not from the drone at 99. The enemy ship is
    // just 1 away from the drone and still out of the question.
    EXPECT_EQ(GetEnemy(*own, EnemyMatchingOptions::EnemyForShip(60)), drone);
}

TEST_F(TargetSearchTest, ATurretPrefersWhatItCanReach) {
    Add(UnitClass::Ship, {25, 0});
    EXPECT_EQ(GetEnemyForTurret(*Player, {}, 0, 30, 10, false), nullptr);
    auto* early = Add(UnitClass::Ship, {15, 0});
    // 15 is beyond the range of 10, but it is accepted while the last argument is false; 25 is too
    // far even then.
    EXPECT_EQ(GetEnemyForTurret(*Player, {}, 0, 30, 10, false), early);
    EXPECT_EQ(GetEnemyForTurret(*Player, {}, 0, 30, 10, true), nullptr);
    auto* drone = Add(UnitClass::Drone, {8, 0});
    auto* behind = Add(UnitClass::Ship, {-3, 0});
    // The drone at 8 is within reach and so beats the ship at 15. The ship behind counts only when
    // the angle grows from 30 to 180, and then it beats the drone.
    EXPECT_EQ(GetEnemyForTurret(*Player, {}, 0, 30, 10, false), drone);
    EXPECT_EQ(GetEnemyForTurret(*Player, {}, 0, 180, 10, false), behind);
}

TEST_F(TargetSearchTest, AMissileTakesTheMostImportantInItsConeOrElseTheOneMostAhead) {
    auto* beside = Add(UnitClass::Ship, {0, 20});
    Add(UnitClass::Ship, {-5, 0});
    // Neither ship is in the cone of 30 degrees, so the one 90 degrees off wins over the one
    // straight behind, although that one is closer.
    EXPECT_EQ(GetEnemyForMissile(*Player, 0, 50, 30, false, false), beside);
    auto* drone = Add(UnitClass::Drone, {10, 0});
    EXPECT_EQ(GetEnemyForMissile(*Player, 0, 50, 30, false, false), drone);
    EXPECT_EQ(GetEnemyForMissile(*Player, 0, 50, 30, false, true), beside);
    auto* ship = Add(UnitClass::Ship, {40, 10});
    // The ship is 14 degrees off the course and 41 away, so it is inside the cone and the range of
    // 50, and it outranks the closer drone.
    EXPECT_EQ(GetEnemyForMissile(*Player, 0, 50, 30, false, false), ship);
}

TEST_F(TargetSearchTest, FreeAndAttachedUnitsAreFoundWithinARadiusOfTheirOwn) {
    auto* near = Add(UnitClass::Ship, {109, 0});
    auto* onTheRim = Add(UnitClass::Ship, {110, 0});
    const auto attached = Field.AddHull({UnitClass::Shield, UnitSide::Enemy}, {.Parent = &onTheRim->Body()});
    Field.Context.Tick(0);

    // The player is put in beforehand to show that the query empties the list first.
    std::vector<Unit*> free{Player.get()}, parented;
    // The distance of 109 from 100 is 9 and fits into 10, while 110 is exactly on the rim and is
    // left out. The shield sits on that same spot but is measured against its own radius of 11.
    GetObjectsInRange(Field.Scene(), free, {100, 0}, 10, &parented, 11);
    EXPECT_EQ(free, std::vector<Unit*>{near});
    EXPECT_EQ(parented, std::vector<Unit*>{attached.get()});
}

} // namespace
