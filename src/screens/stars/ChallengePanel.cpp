#include "screens/stars/ChallengePanel.h"

#include "common/Trace.h"
#include "database/records/Builds.h"
#include "database/records/Ships.h"
#include "services/ResourceLocator.h"
#include "world/encounters/fights/Challenge.h"

namespace Screens {

ChallengePanel::ChallengePanel(Engine::Context& context) : StarPanel(context), _resources(context) {
    _start.OnClick = [this] {
        Common::Trace::Log("ChallengePanel.StartButtonClicked");
        Here<Galaxy::Challenge>().Attack();
    };
}

void ChallengePanel::Refresh() {
    const auto challenge = Here<Galaxy::Challenge>();
    _level.SetTotalCount(Galaxy::Challenge::MaxLevel);
    _level.SetEnabledCount(challenge.CurrentLevel());
    _completed.SetActive(challenge.IsCompleted());
    _notCompleted.SetActive(!challenge.IsCompleted());
    if (challenge.IsCompleted()) return;

    const auto pictureOf = [this](const GameDatabase::ShipBuild* build) {
        return build ? _resources.GetSprite(build->Ship->ModelImage) : Engine::Sprite();
    };
    const auto* lent = challenge.GetPlayerShip();
    const auto* enemy = challenge.GetEnemyShip();
    _playerShip.Set(pictureOf(lent));
    _enemyShip.Set(pictureOf(enemy));
    _start.SetInteractable(lent && enemy); // A mod may have no ships that suit.
}

} // namespace Screens
