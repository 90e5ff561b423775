#include "screens/battle/reward/ExperienceCard.h"

#include "common/values/Money.h"
#include "constructor/ship/CommonShip.h"
#include "gui/UiTheme.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/player/loot/Reward.h"
#include "world/player/skills/Experience.h"

#include <algorithm>

using Common::Money;

namespace Screens {

template <class Experience> ExperienceCard::Standing ExperienceCard::StandingAt(std::int64_t points) {
    const Experience experience = points;
    const auto gained = static_cast<float>(experience.ExpFromLastLevel());
    return {experience.Level(), gained / static_cast<float>(experience.NextLevelCost())};
}

void ExperienceCard::ShowShip(const Player::ExperienceData& data, std::int64_t limit) {
    _standingAt = StandingAt<Constructor::Experience>;
    _before = data.ExperienceBefore;
    _after = std::min(data.ExperienceAfter, limit);
    _levelPrefix = Texts().GetString("$Level") + " ";
    _icon.Set(Resources().GetSprite(data.Ship->Model().OriginalShip().ModelImage));
    _name.Set(Texts().GetString(data.ShipName));
    Describe(Texts().GetString("$ShipExperience", _name.Get(), Money(_after - _before).ToString()),
             Theme().GetColor("Window"));
}

void ExperienceCard::ShowPlayer(const Player::ExperienceData& data, std::int64_t limit) {
    _standingAt = StandingAt<Player::Experience>;
    _before = data.ExperienceBefore;
    _after = std::min(data.ExperienceAfter, limit);
    _levelPrefix = "";
    _name.Set(Texts().GetString("$YourLevel"));
    SetActive(_after > _before);
    Describe(Texts().GetString("$PlayerExperience", Money(_after - _before).ToString()),
             Theme().GetColor("HeaderText"));
}

void ExperienceCard::CountUp(float share) {
    const auto gained = static_cast<std::int64_t>(static_cast<double>(share) * static_cast<double>(_after - _before));
    const auto old = _standingAt(_before), now = _standingAt(_before + gained);
    const float oldProgress = now.Level > old.Level ? 0 : old.Progress;
    _level.Set(_levelPrefix + std::to_string(now.Level));
    _rank.Set(std::to_string(now.Level - old.Level));
    _rankPanel.SetActive(now.Level > old.Level);
    _oldShare.Set(oldProgress);
    _newShare.SetFilled(oldProgress, now.Progress, 0, 1);
    _gain.Set("+" + Money(gained).ToString());
}

} // namespace Screens
