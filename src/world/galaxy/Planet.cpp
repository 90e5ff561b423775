#include "world/galaxy/Planet.h"

#include "common/math/Wrap.h"
#include "database/Database.h"
#include "database/records/Settings.h"
#include "session/SessionData.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/StarNames.h"
#include "world/galaxy/stars/Star.h"
#include "world/game/RandomGenerator.h"

#include <algorithm>
#include <array>
#include <bit>

namespace Galaxy {
namespace {

constexpr std::uint32_t ExplorationStarted = 1u << 31;
constexpr std::uint32_t LandingOpen = 1u << 30;
constexpr int MinObjectives = 8;
constexpr int MaxObjectives = 16;
constexpr int MaxPlanets = 4;

std::uint32_t BitOf(int objectiveId) {
    return 1u << (objectiveId & 31);
}

// Saved progress refers to objectives by their index, so none of the draws in this file may ever change.

PlanetType DrawType(int index, int firstGasGiant, Common::Random& random) {
    if (index == Planet::InfectedPlanetId) return PlanetType::Infected;
    if (index >= firstGasGiant) return PlanetType::Gas;
    const int percent = random.Next(100);
    if (percent < 20) return index >= 1 ? PlanetType::Asteroids : PlanetType::Barren;
    return percent < 30 ? PlanetType::Terran : PlanetType::Barren;
}

float DrawSize(PlanetType type, Common::Random& random) {
    const float share = random.NextFloat();
    if (type == PlanetType::Asteroids || type == PlanetType::Infected) return 1;
    return type == PlanetType::Gas ? 0.6f + 0.4f * share : 0.7f * share;
}

std::array<float, 3> DrawThree(Common::Random& random) {
    std::array<float, 3> numbers;
    for (auto& number : numbers) number = random.NextFloat();
    return numbers;
}

Common::Color DrawColor(PlanetType type, Common::Random& random) {
    auto first = DrawThree(random);
    if (type == PlanetType::Infected) return {0.6f + 0.3f * first[0], 0.8f + 0.2f * first[1], 0.4f + 0.4f * first[2]};

    std::ranges::sort(first);
    const float red = 0.2f + 0.8f * first[0];
    const float green = 0.2f + 0.8f * (first[1] - first[0]);
    const auto second = DrawThree(random);
    return {red + second[0] * (1 - red), green + second[1] * (1 - green), 0.5f + 0.5f * second[2]};
}

} // namespace

Planet::Planet(Star star, int index, Session::SessionData& session, const Game::RandomGenerator& random,
               const GameDatabase::Database& database)
    : Index(index),
      StarId(star.Id()),
      Level(star.Level()),
      Seed(Common::Wrap(std::int64_t{random.Seed()} + star.Id() + std::int64_t{13} * index)),
      _session(&session) {
    auto generator = random.CreateRandom(Seed);
    Type = DrawType(index, random.RandomInt(StarId, 5), generator);
    Size = DrawSize(Type, generator);
    Faction = Type == PlanetType::Infected
                  ? database.Settings<GameDatabase::ExplorationSettings>().InfectedPlanetFaction
                  : &star.Region().Faction();
    TotalObjectives = generator.Next(MinObjectives, MaxObjectives + 1);
    Color = DrawColor(Type, generator);
}

// A hive's planet bears its star's name, because its index is no place among the others.
std::string Planet::Name() const {
    if (Index == InfectedPlanetId) return NameGenerator::GetStarName(StarId);
    return NameGenerator::GetPlanetName(StarId, Index);
}

Common::Price Planet::LandingPrice() const {
    constexpr int LevelsPerStar = 5, HighestPrice = 10; // stars
    const bool isFree = !WasExplored() || IsLandingOpen();
    return Common::Price::Premium(isFree ? 0 : std::min(Level / LevelsPerStar + 1, HighestPrice));
}

bool Planet::IsLandingOpen() const {
    return (Progress() & LandingOpen) != 0;
}

int Planet::ObjectivesExplored() const {
    return std::popcount(Progress() & ((1u << TotalObjectives) - 1));
}

bool Planet::IsObjectiveCompleted(int id) const {
    return (Progress() & BitOf(id)) != 0;
}

void Planet::CompleteObjective(int id) const {
    (*_session)->StarMap.SetPlanetData(StarId, Index, Progress() | BitOf(id));
}

void Planet::OnExplorationStarted() const {
    (*_session)->StarMap.SetPlanetData(StarId, Index, Progress() | ExplorationStarted | LandingOpen);
}

void Planet::OnExplorationEnded() const {
    (*_session)->StarMap.SetPlanetData(StarId, Index, Progress() & ~LandingOpen);
}

std::uint32_t Planet::Progress() const {
    return (*_session)->StarMap.GetPlanetData(StarId, Index);
}

Planet::Factory::Factory(Engine::Context& context)
    : _stars(context),
      _session(context),
      _random(context),
      _database(context) {}

Planet Planet::Factory::Create(int starId, int index) const {
    return {Star(starId, _stars), index, _session, _random, _database};
}

std::vector<Planet> Planet::Factory::CreatePlanets(int starId) const {
    const int count = _random.RandomInt(Common::Wrap(std::int64_t{starId} + 32), 1, MaxPlanets);
    std::vector<Planet> planets;
    for (int index = 0; index < count; ++index) planets.push_back(Create(starId, index));
    return planets;
}

} // namespace Galaxy
