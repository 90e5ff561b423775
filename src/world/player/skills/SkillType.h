#pragma once

#include "common/values/ResourceIds.h"
#include "database/records/Forward.h"

#include <string>

namespace Services {
class Localization;
}

namespace Player {

// What a node of the skill graph improves. The graph's file holds these numbers.
enum class SkillType {
    Undefined, // the root of the graph
    MainFuelCapacity,
    MainEnginePower,
    MainRescueUnit,
    ShipAttack,
    ShipDefense,
    ShipExperience,
    HeatDefense,
    EnergyDefense,
    KineticDefense,
    Trading,
    MasterTrader,
    PlanetaryScanner,
    SpaceScanner,
    RequirementMaxLevel,
    HangarSlot1, // one more berth
    HangarSlot2, // These enlarge a berth, for a destroyer, a cruiser, a battleship and a titan.
    HangarSlot3,
    HangarSlot4,
    HangarSlot5,
    CraftingPrice,
    CraftingLevel,
    ShieldStrength,
    ShieldRecharge,
    RequirementBeatAllEnemies,
    ExceedTheLimits,
};

// A common skill is bought with a skill point. The root and the two conditions are not.
bool IsCommonSkill(SkillType type);
bool IsEnabled(SkillType type, const GameDatabase::SkillSettings& settings);

// The texts are empty for the root and for unknown types. A description says what `level` levels give.
std::string GetName(SkillType type, const Services::Localization& localization);
std::string GetDescription(SkillType type, const Services::Localization& localization,
                           const GameDatabase::SkillSettings& settings, int level);
Common::SpriteId SkillIcon(SkillType type);

int ToPercentage(float value); // 0.25 is 25

} // namespace Player
