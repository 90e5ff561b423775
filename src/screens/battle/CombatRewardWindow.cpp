#include "screens/battle/CombatRewardWindow.h"

#include "engine/Context.h"
#include "world/player/loot/Reward.h"
#include "world/player/skills/PlayerSkills.h"

#include <algorithm>
#include <array>

using Player::ExperienceData;

namespace Screens {

CombatRewardWindow::CombatRewardWindow(Engine::Context& context) : Screen(context), _skills(context) {}

void CombatRewardWindow::Opened(const Gui::WindowArgs& args) {
    const auto& reward = args.Get<Player::Reward>(0);
    _description.Set("");
    _playerExperience.Show(std::array{reward.PlayerExperience}, [this](RewardTile& tile, const ExperienceData& data) {
        tile.ShowPlayerExperience(data, _skills.MaxExperience());
        tile.DescribeIn(_description);
    });
    _items.Show(reward.Items, [this](RewardTile& tile, const Player::Product& product) {
        tile.Show(product);
        tile.DescribeIn(_description);
    });

    const auto limit = _skills.MaxShipExperience();
    auto learners = reward.Experience;
    std::erase_if(learners, [limit](const ExperienceData& data) { return data.ExperienceBefore >= limit; });
    _shipExperience.Show(learners, [&](RewardTile& tile, const ExperienceData& data) {
        tile.ShowShipExperience(data, limit);
        tile.DescribeIn(_description);
    });

    _scroll.Rewind();
}

} // namespace Screens
