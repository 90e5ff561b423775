#include "common/math/Geometry.h"
#include "common/values/StatMultiplier.h"

#include <gtest/gtest.h>

#include <limits>

using namespace Common;

namespace {

void ExpectNear(Vector2 actual, Vector2 expected) {
    EXPECT_NEAR(actual.X, expected.X, 1e-4f);
    EXPECT_NEAR(actual.Y, expected.Y, 1e-4f);
}

TEST(Rotation, TurnsInStepsOfAFifthOfADegree) {
    using namespace RotationHelpers;
    EXPECT_EQ(Direction(0.1f), Direction(0));
    EXPECT_EQ(Direction(0.3f), Direction(0.4f));
    EXPECT_EQ(Direction(-90), Direction(270));
    ExpectNear(Direction(360), {1, 0});
    ExpectNear(Transform({1, 2}, 90), {-2, 1});
    EXPECT_EQ(Direction(std::numeric_limits<float>::quiet_NaN()), Direction(0));
    EXPECT_NEAR(Angle({0, -1}), 270, 1e-3f);
    EXPECT_FALSE(Equals(359.9f, 0));
    EXPECT_TRUE(Equals(10, 370));
    EXPECT_TRUE(IsRotationInArc(5, 350, 10));
    EXPECT_FALSE(IsRotationInArc(180, 350, 10));
    EXPECT_EQ(NormalizeAngle(-30), 330);
}

TEST(Geometry, LeadsATarget) {
    const Vector2 gun = {0, 0}, still = {0, 0};
    const struct {
        Vector2 Enemy, Velocity;
        float Speed;
        std::optional<float> Time;
    } cases[] = {
        {{10, 0}, still, 5, 2.0f},   {{10, 0}, {10, 0}, 5, {}}, // faster than the bullet, and away
        {{10, 0}, {-5, 0}, 5, 1.0f},                            // equal speeds meet half way
        {{10, 0}, {5, 0}, 5, {}},                               // or never
        {{10, 0}, still, 0, {}},                                // nothing moves
        {{10, 0}, {0, 3}, 5, 2.5f},
    };
    for (const auto& [enemy, velocity, speed, time] : cases) {
        const auto hit = Geometry::GetTargetPosition(enemy, velocity, gun, speed);
        ASSERT_EQ(hit.has_value(), time.has_value());
        if (!hit) continue;
        EXPECT_FLOAT_EQ(hit->TimeInterval, *time);
        ExpectNear(hit->Position, enemy + velocity * *time);
    }
    EXPECT_FLOAT_EQ(Geometry::GetTargetPosition({10, 0}, still, gun, 5, 5)->TimeInterval, 1);
    EXPECT_EQ(Geometry::GetTargetPosition({10, 0}, {3, 0}, gun, 5, 11)->TimeInterval, 0);
    EXPECT_EQ(Geometry::GetTargetPosition({10, 0}, {-1, 0}, gun, 0, 1)->TimeInterval, 0); // it runs into the gun
}

TEST(Geometry, MeasuresSegmentsAndCollisions) {
    EXPECT_FLOAT_EQ(Geometry::Point2VectorDistance({5, 3}, {10, 0}), 3);
    EXPECT_FLOAT_EQ(Geometry::Point2VectorDistance({13, 4}, {10, 0}), 5);
    EXPECT_FLOAT_EQ(Geometry::Point2VectorDistance({-3, 4}, {10, 0}), 5);
    ExpectNear(Geometry::VectorSphereIntersection({10, 0}, {6, 0}, 2), {4, 0});
    ExpectNear(Geometry::VectorSphereIntersection({10, 0}, {0, 0}, 2), {2, 0}); // from inside
    ExpectNear(Geometry::VectorSphereIntersection({10, 0}, {6, 3}, 2), {0, 0});
    ExpectNear(Geometry::Bezier({0, 0}, {1, 2}, {2, 0}, 0.5f), {1, 1});

    const auto [first, second] = Geometry::ElasticCollision({0, 0}, {1, 0}, 1, {1, 0}, {-1, 0}, 1);
    ExpectNear(first, {-2, 0});
    ExpectNear(second, {2, 0});
    EXPECT_EQ(Geometry::ElasticCollision({0, 0}, {-1, 0}, 1, {1, 0}, {1, 0}, 1).first, Vector2()); // moving apart

    EXPECT_EQ(Lerp({0, 0}, {1, 0}, 0.1f, 2), (Vector2{1, 0}));
    ExpectNear(Lerp({0, 0}, {10, 0}, 0.1f, 2), {2, 0});
}

TEST(StatMultiplier, AddsBonusesAndMultipliesValues) {
    const auto twice = StatMultiplier::FromValue(2), threefold = StatMultiplier::FromValue(3);
    EXPECT_EQ((twice * threefold).Value(), 6);
    EXPECT_EQ((twice + threefold).Value(), 4);
    EXPECT_FALSE(StatMultiplier().HasValue());
    EXPECT_TRUE(StatMultiplier(1e-6f).HasValue());
    EXPECT_EQ(StatMultiplier::FromValue(1.5f).ToString(), "+50%");
    EXPECT_EQ(StatMultiplier(-0.1f).ToString(), "-10%");
}

} // namespace
