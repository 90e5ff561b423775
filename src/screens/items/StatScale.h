#pragma once

namespace Screens {

// The bars that compare ships have one scale in every window: these values fill half of them.
constexpr float TypicalArmor = 2500;
constexpr float TypicalShield = 400;
constexpr float TypicalEnergy = 600;
constexpr float TypicalSpeed = 8;
constexpr float TypicalDamage = 300;
constexpr float TypicalRamming = 1;

// A bar grows ever more slowly and is never full, so that one scale serves frigates, titans and the ships of any mod.
constexpr float ShareOfBar(float value, float typical) {
    return value > 0 ? 1 - typical / (value + typical) : 0;
}

} // namespace Screens
