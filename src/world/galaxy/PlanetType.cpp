#include "world/galaxy/PlanetType.h"

#include <array>
#include <cstdlib>
#include <stdexcept>

namespace Galaxy {
namespace {

constexpr int GasPictures = 4;
constexpr int BarrenPictures = 4;
constexpr int TerranPictures = 3;

std::string PictureName(PlanetType type, int seed) {
    const auto oneOf = [=](int count) { return std::to_string(std::abs(seed % count) + 1); };
    switch (type) {
    case PlanetType::Gas: return "gas_" + oneOf(GasPictures);
    case PlanetType::Barren: return "barren_" + oneOf(BarrenPictures);
    case PlanetType::Terran: return "terran_" + oneOf(TerranPictures);
    case PlanetType::Asteroids: return "asteroid_belt";
    case PlanetType::Infected: return "infected";
    }
    throw std::invalid_argument("There is no such type of planet");
}

} // namespace

const char* GetNameKey(PlanetType type) {
    constexpr std::array keys{"$PlanetTypeGas", "$PlanetTypeBarren", "$PlanetTypeTerran", "$PlanetTypeAsteroids",
                              "$PlanetTypeInfected"};
    return keys.at(static_cast<std::size_t>(type));
}

Common::SpriteId GetPlanetImage(PlanetType type, int seed) {
    return {"Textures/Planets/" + PictureName(type, seed)};
}

} // namespace Galaxy
