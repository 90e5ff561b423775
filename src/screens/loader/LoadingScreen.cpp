#include "screens/loader/LoadingScreen.h"

#include "database/Database.h"
#include "database/records/Builds.h"
#include "database/records/Ships.h"
#include "database/ShipBuildQuery.h"
#include "gui/HullIcon.h"
#include "services/ResourceLocator.h"
#include "services/scenes/SceneManager.h"
#include "services/text/Localization.h"
#include "world/game/StateMachine.h"

namespace Screens {
namespace {

constexpr float Delay = 0.1f; // seconds

} // namespace

LoadingScreen::LoadingScreen(Engine::Context& context)
    : Screen(context),
      _scenes(context),
      _states(context),
      _database(context),
      _resources(context),
      _localization(context) {}

bool LoadingScreen::IsBusy() const {
    return _scenes.State() == Services::SceneManagerState::Loading ||
           _states.ActiveState() == Game::StateType::Initialization;
}

void LoadingScreen::Tick(float elapsedTime) {
    Screen::Tick(elapsedTime);
    _waited = IsBusy() == _cover.IsActive() ? 0 : _waited + elapsedTime;
    if (_waited <= Delay) return;
    if (IsBusy()) ShowRandomShip();
    _cover.SetActive(IsBusy());
}

void LoadingScreen::ShowRandomShip() {
    const auto* build = GameDatabase::ShipBuildQuery::PlayerShips(_database).CommonAndRare().Random(_random);
    if (!build) return;
    _title.SetActive(false);
    _ship.SetActive(true);
    _caption.SetActive(true);
    _ship.Set(_resources.GetSprite(build->Ship->ModelImage));
    _shipIcon.Set(Gui::HullIcon(*build->Ship, _resources));
    _shipName.Set(_localization.GetString(build->Ship->Name));
}

} // namespace Screens
