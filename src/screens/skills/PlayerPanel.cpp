#include "screens/skills/PlayerPanel.h"

#include "services/scenes/Messenger.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/states/CampaignSignals.h"

namespace Screens {

PlayerPanel::PlayerPanel(Engine::Context& context) : Screen(context), _playerSkills(context) {
    _button.OnClick = [&open = context.Get<Game::OpenSkillTreeSignal>()] { open.Fire(); };
    _gainedExperience = context.Get<Services::Messenger>().AddListener<Services::EventType::PlayerGainedExperience>(
        [this] { Refresh(); });
}

void PlayerPanel::Refresh() {
    const int points = _playerSkills.AvailablePoints();
    _points.Set("+" + std::to_string(points));
    _points.SetActive(points > 0);

    const auto experience = _playerSkills.Experience();
    _experience.SetActive(experience < _playerSkills.MaxExperience());
    _experience.Set(float(experience.ExpFromLastLevel()) / float(experience.NextLevelCost()));
}

} // namespace Screens
