#include "world/galaxy/Planet.h"

#include "world/TestWorld.h"

#include <gmock/gmock.h>

#include <set>

using namespace Galaxy;

namespace {

// The numbers for the default seed were worked out apart from the game. They are part of every saved game.
TEST(PlanetTest, APlanetGrowsFromTheSeed) {
    const struct {
        int Star, Index;
        PlanetType Type;
        float Size;
        int Objectives;
        Common::Color Color;
    } cases[] = {
        {0, 1, PlanetType::Gas, 0.6795f, 9, {0.6690f, 0.4121f, 0.7760f}},
        {1, 1, PlanetType::Barren, 0.3016f, 13, {0.8386f, 0.3353f, 0.6375f}},
        {17, 666, PlanetType::Infected, 1.0000f, 14, {0.7507f, 0.8163f, 0.4111f}},
    };
    TestWorld world;
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.Index);
        const auto planet = world.Get<Planet::Factory>().Create(expected.Star, expected.Index);
        EXPECT_EQ(planet.Type, expected.Type);
        EXPECT_NEAR(planet.Size, expected.Size, 1e-4);
        EXPECT_EQ(planet.TotalObjectives, expected.Objectives);
        EXPECT_NEAR(planet.Color.R, expected.Color.R, 1e-4);
        EXPECT_NEAR(planet.Color.G, expected.Color.G, 1e-4);
        EXPECT_NEAR(planet.Color.B, expected.Color.B, 1e-4);
    }
}

TEST(PlanetTest, AHivesPlanetHasNoNumber) {
    TestWorld world;
    const auto& planets = world.Get<Planet::Factory>();
    EXPECT_EQ(planets.Create(0, 1).Name(), "TF9-HMM II");
    EXPECT_EQ(planets.Create(0, Planet::InfectedPlanetId).Name(), "TF9-HMM");
}

TEST(PlanetTest, EveryStarHasOneToFourAndTheFirstIsNoBelt) {
    TestWorld world;
    std::set<std::size_t> counts;
    for (int star = 0; star < 200; ++star) {
        const auto planets = world.Get<Planet::Factory>().CreatePlanets(star);
        counts.insert(planets.size());
        EXPECT_NE(planets.at(0).Type, PlanetType::Asteroids) << star;
    }
    EXPECT_THAT(counts, testing::ElementsAre(1, 2, 3, 4));
}

TEST(PlanetTest, ALandingCountsAsExploredButAsNoObjective) {
    TestWorld world;
    const auto planet = world.Get<Planet::Factory>().Create(17, 0);
    EXPECT_FALSE(planet.WasExplored());

    world.Session->StarMap.SetPlanetData(17, 0, 0b101u | 1u << planet.TotalObjectives);
    planet.OnExplorationStarted();
    world.SaveAndLoad();
    EXPECT_EQ(planet.ObjectivesExplored(), 2);

    const auto other = world.Get<Planet::Factory>().Create(17, 1);
    other.OnExplorationStarted();
    EXPECT_TRUE(other.WasExplored());
    EXPECT_EQ(other.ObjectivesExplored(), 0);
}

} // namespace
