#pragma once

namespace Constructor {

class CommonShip;

// How dangerous ships are, before a shot is fired.
namespace Threat {

enum class Level { VeryEasy, Easy, Average, Hard, VeryHard };

float GetShipPower(const CommonShip& ship);

// Of any list of pointers to ships.
template <class Ships> float GetShipsPower(const Ships& ships) {
    float power = 0;
    for (const auto& ship : ships) power += GetShipPower(*ship);
    return power;
}

Level GetLevel(float playerPower, float enemyPower);

} // namespace Threat
} // namespace Constructor
