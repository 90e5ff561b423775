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

// After a reset of skills a ship may be above the limit. It gains no more, but loses nothing.
void Reward::Give(PlayerSkills& skills) const {
    Player::Give(Items);
    for (const auto& earned : Experience) {
        const std::int64_t before = earned.Ship->Experience();
        const auto after = std::min(Money::SafeAdd(before, earned.Gain()), skills.MaxShipExperience());
        earned.Ship->SetExperience(std::max(before, after));
    }
    skills.SetExperience(Money::SafeAdd(skills.Experience(), PlayerExperience.Gain()));
}

} // namespace Player
