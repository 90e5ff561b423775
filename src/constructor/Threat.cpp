#include "constructor/Threat.h"

#include "constructor/ship/CommonShip.h"

namespace Constructor {

float Threat::GetShipPower(const CommonShip& ship) {
    int cells = ship.Model().Layout().CellCount();
    for (const auto& satellite : {ship.FirstSatellite(), ship.SecondSatellite()})
        if (satellite) cells += satellite->Information().Layout.CellCount();
    return ship.Experience().PowerMultiplier() * cells * (1 + 0.5f * static_cast<int>(ship.ExtraThreatLevel()));
}

Threat::Level Threat::GetLevel(float playerPower, float enemyPower) {
    const float share = enemyPower / (playerPower + enemyPower);
    if (share < 0.2f) return Level::VeryEasy;
    if (share < 0.4f) return Level::Easy;
    if (share < 0.6f) return Level::Average;
    if (share < 0.8f) return Level::Hard;
    return Level::VeryHard;
}

} // namespace Constructor
