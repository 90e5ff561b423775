#include "engine/graphics/Primitives.h"

#include "common/math/Random.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace Engine;

namespace {

TEST(Primitives, HaveTheirCornersAndPictures) {
    const auto rectangle = Primitives::CreateRectangle(4, 2, 2);
    EXPECT_EQ(rectangle.Vertices()[0].Position, (Common::Vector3{-2, 1, 0}));
    EXPECT_EQ(rectangle.Vertices()[0].Texture, (Common::Vector2{0.25f, 0.75f}));

    const auto plane = Primitives::CreatePlane(2, 2, 3);
    EXPECT_EQ(plane.Vertices().size(), 4u * 9);
    EXPECT_EQ(plane.Triangles().size(), 6u * 9);

    EXPECT_EQ(Primitives::CreateLine(5, 1, 1).Triangles().size(), 18u);
    const auto line = Primitives::CreateLine(1, 1, 1);
    EXPECT_EQ(line.Triangles().size(), 12u) << "too short for a middle";
    EXPECT_EQ(line.Vertices()[2].Position.X, 0.5f);

    const auto circle = Primitives::CreateCircle(5, 1, 8, 1);
    EXPECT_EQ(circle.Vertices().size(), 18u);
    EXPECT_FLOAT_EQ(circle.Vertices()[0].Position.X, 1);
    EXPECT_FLOAT_EQ(circle.Vertices()[1].Position.X, 0.8f);
    EXPECT_FLOAT_EQ(circle.Vertices().back().Texture.X, 31) << "as often as the picture fits around it";
}

TEST(Primitives, DentsMakeABallARock) {
    Common::Random random(1);
    const auto span = [&](float power) {
        const auto mesh = Primitives::CreateSphere(2, 6, 5, power, random);
        EXPECT_EQ(mesh.Vertices().size(), 6u * 49);
        EXPECT_EQ(mesh.Triangles().size(), 36u * 36);
        const auto length = [](const Mesh::Vertex& vertex) { return vertex.Position.Length(); };
        const auto [low, high] = std::ranges::minmax(mesh.Vertices(), {}, length);
        return std::pair(length(low), length(high));
    };
    EXPECT_NEAR(span(0).first, 2, 1e-4);
    EXPECT_NEAR(span(0).second, 2, 1e-4);
    EXPECT_LT(span(0.2f).first, 1.9f);
    EXPECT_GT(span(0.2f).second, 2.1f);
    EXPECT_GT(span(0.2f).first, 1);
}

} // namespace
