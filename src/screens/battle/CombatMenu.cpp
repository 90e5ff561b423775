#include "screens/battle/CombatMenu.h"

#include "database/records/Factions.h"
#include "gui/windows/GuiManager.h"
#include "services/scenes/Messenger.h"
#include "services/text/Localization.h"
#include "world/battle/CombatManager.h"
#include "world/battle/model/CombatModel.h"

namespace Screens {

CombatMenu::CombatMenu(Engine::Context& scene)
    : Screen(scene),
      _manager(scene),
      _model(scene),
      _application(scene),
      _windows(scene),
      _localization(scene) {
    _nextEnemy.OnClick = [this] { _manager.CallNextEnemy(); }; // The menu stays, so that several can be called.
    CloseWith(_changeShip, [this] { _manager.ChangeShip(); });
    CloseWith(_killAll, [this] { _manager.KillAllEnemies(); });
    CloseWith(_surrender, [this] { AskToSurrender(); });

    _subscriptions += scene.Get<Services::Messenger>().AddListener<Services::EventType::EnemyShipCountChanged>(
        [this](int) { _nextEnemy.SetInteractable(_manager.CanCallNextEnemy()); });
    _subscriptions += scene.Get<Gui::EscapeKeyPressedSignal>().Subscribe([this] {
        if (Tree() && !_manager.IsOver()) Open({});
    });
}

void CombatMenu::CloseWith(Button& button, std::function<void()> command) {
    button.OnClick = [this, command] {
        Close(Gui::WindowExitCode::Ok);
        command();
    };
}

// The battle stands still until there is an answer.
void CombatMenu::AskToSurrender() {
    auto pause = std::make_shared<Services::Application::Pause>(_application.RequestPause());
    const auto* question =
        _model.IsLootAllowed() || _model.IsPractice() ? "$SurrenderAndKeep" : "$SurrenderConfirmation";
    _windows.ShowConfirmationDialog(_localization.GetString(question),
                                    [this, pause = std::move(pause)] { _manager.Surrender(); });
}

void CombatMenu::Opened(const Gui::WindowArgs&) {
    _nextEnemy.SetActive(_model.Rules.Rules->NextEnemyButton && _manager.CanCallNextEnemy());
    _nextEnemy.SetInteractable(true);
    _changeShip.SetActive(_manager.CanChangeShip());
    _killAll.SetActive(_manager.CanKillAllEnemies());
}

void CombatMenu::Activated(bool isActive) {
    _pause = isActive ? _application.RequestPause() : Services::Application::Pause();
}

} // namespace Screens
