#include "world/arena/RatingCalculator.h"

#include "constructor/ship/CommonShip.h"
#include "database/records/Components.h"
#include "database/records/Ships.h"

#include <cstdint>
#include <limits>

namespace Game::RatingCalculator {
namespace {

constexpr int PowerPerHullCell = 10;
constexpr int LevelsPerPower = 5; // of each cell of a component

// A mod's components may have any level.
int Saturate(std::int64_t power) {
    return static_cast<int>(std::min<std::int64_t>(power, std::numeric_limits<int>::max()));
}

std::int64_t PowerOf(const Constructor::ComponentCollection& components) {
    std::int64_t power = 0;
    for (const auto& component : components) power += CalculateComponentPower(component->Info);
    return power;
}

} // namespace

int CalculateFleetPower(std::span<const Player::SharedShip> ships) {
    std::int64_t power = 0;
    for (const auto& ship : ships) {
        power += PowerPerHullCell * ship->Model().Layout().CellCount() + PowerOf(ship->Components);
        for (const auto& satellite : {ship->FirstSatellite(), ship->SecondSatellite()})
            if (satellite) power += satellite->Information().Layout.CellCount() + PowerOf(satellite->Components);
    }
    return Saturate(power);
}

int CalculateComponentPower(const Constructor::ComponentInfo& component) {
    return Saturate(std::int64_t{component.Data().Level} * component.Data().Layout.CellCount() / LevelsPerPower);
}

} // namespace Game::RatingCalculator
