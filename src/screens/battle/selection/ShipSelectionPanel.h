#pragma once

#include "gui/keys/KeyUser.h"
#include "gui/windows/Screen.h"
#include "screens/battle/selection/ShipComparison.h"
#include "screens/battle/selection/ShipList.h"
#include "services/Application.h"

namespace Engine {
class Input;
}
namespace Game {
class CombatManager;
class CombatModel;
} // namespace Game

namespace Screens {

// Shows both fleets while the player has no ship on the field, and calls in the one that is chosen. The arrow keys or
// the d-pad choose too, while the mark stays on the button that launches. The battle stands still meanwhile.
class ShipSelectionPanel : public Gui::Screen, public Gui::KeyUser {
public:
    explicit ShipSelectionPanel(Engine::Context& scene);

    bool UsesKey(std::string_view path) const override;

protected:
    void Opened(const Gui::WindowArgs&) override;
    void Activated(bool isActive) override;
    void Tick(float elapsedTime) override;

private:
    void ReadKeys();
    void Launch();

    Game::CombatManager& _manager;
    Game::CombatModel& _model;
    const Engine::Input& _input;
    Services::Application& _application;
    Services::Application::Pause _pause;
    ShipComparison _comparison{*this, "Comparison"};
    ShipList _enemyShips{*this, "EnemyShips"};
    ShipList _playerShips{*this, "PlayerShips"};
    Button _launch{*this, "Launch"};
    Common::Subscription _requested;
};

} // namespace Screens
