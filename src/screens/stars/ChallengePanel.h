#pragma once

#include "engine/controls/display/Indicators.h"
#include "engine/controls/layout/Groups.h"
#include "screens/stars/StarPanel.h"

namespace Services {
class ResourceLocator;
}

namespace Screens {

// Shows the two ships of the next duel, and how many duels the player has won.
class ChallengePanel : public StarPanel {
public:
    explicit ChallengePanel(Engine::Context& context);

private:
    void Refresh() override;

    Services::ResourceLocator& _resources;

    Text _completed{*this, "Completed"};
    Engine::Column _notCompleted{*this, "NotCompleted"};
    Picture _playerShip{*this, "PlayerShip"};
    Picture _enemyShip{*this, "EnemyShip"};
    Engine::Indicators _level{*this, "Level"};
    Button _start{*this, "Start"};
};

} // namespace Screens
