#include "world/player/loot/Reward.h"

#include "constructor/ship/CommonShip.h"
#include "world/player/skills/PlayerSkills.h"

#include <algorithm>

using Common::Money;

namespace Player {

ExperienceData::ExperienceData(SharedShip ship, std::int64_t gained) : ExperienceData(ship->Experience(), gained) {
    ShipName = ship->Name();
    Ship = std::move(ship);
}

ExperienceData::ExperienceData(std::int64_t before, std::int64_t gained)
    : ExperienceBefore(before),
      ExperienceAfter(Money::SafeAdd(before, gained)) {}

void Reward::Give(PlayerSkills& skills) const {
    Player::Give(Items);
    for (const auto& earned : Experience)
        earned.Ship->SetExperience(
            std::min(Money::SafeAdd(earned.Ship->Experience(), earned.Gain()), skills.MaxShipExperience()));
    skills.SetExperience(Money::SafeAdd(skills.Experience(), PlayerExperience.Gain()));
}

} // namespace Player
