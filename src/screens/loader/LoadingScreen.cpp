#include "screens/loader/LoadingScreen.h"

#include "database/Database.h"
#include "database/records/Builds.h"
#include "database/records/Ships.h"
#include "database/ShipBuildQuery.h"
#include "engine/controls/ControlTree.h"
#include "engine/FrameLoop.h"
#include "gui/HullIcon.h"
#include "services/ResourceLocator.h"
#include "services/scenes/LoadingProgressSignal.h"
#include "services/scenes/SceneManager.h"
#include "services/text/Localization.h"
#include "world/states/StateMachine.h"

#include <algorithm>
#include <chrono>
#include <utility>

using Engine::WallClock;
using Services::SceneManagerState;

namespace Screens {
namespace {

constexpr float Delay = 0.1f; // seconds

// The device may set its clock during a load. The cover must not stay for as long as that leaps.
float SecondsSince(WallClock::TimePoint time) {
    constexpr float LongestLoad = 10;
    return std::clamp(std::chrono::duration<float>(WallClock::Now() - time).count(), 0.0f, LongestLoad);
}

} // namespace

LoadingScreen::LoadingScreen(Engine::Context& context)
    : Screen(context),
      _frames(context),
      _scenes(context),
      _states(context),
      _database(context),
      _resources(context),
      _localization(context) {
    _subscriptions += context.Get<Services::SceneManagerStateChangedSignal>().Subscribe(
        [this](SceneManagerState) { OnScenesStateChanged(); });
    _subscriptions += context.Get<Services::LoadingProgressSignal>().Subscribe([this] { OnProgress(); });
}

bool LoadingScreen::IsBusy() const {
    return _scenes.State() == SceneManagerState::Loading || _states.ActiveState() == Game::StateType::Initialization;
}

void LoadingScreen::Tick(float elapsedTime) {
    Screen::Tick(elapsedTime);
    _idleTime = _cover.IsActive() && !IsBusy() ? _idleTime + elapsedTime : 0;
    if (_idleTime > Delay) _cover.SetActive(false);
}

// A cover that has only just come stays a little, because it would look like a flash. Any other makes way at once.
void LoadingScreen::OnScenesStateChanged() {
    if (_scenes.State() == SceneManagerState::Loading) {
        _loadingSince = WallClock::Now();
    } else if (const auto shownSince = std::exchange(_shownSince, std::nullopt)) {
        _cover.SetActive(SecondsSince(*shownSince) < Delay);
        _idleTime = -SecondsSince(_loadingSince); // The next tick brings the time of the load, which must not count.
    }
}

void LoadingScreen::OnProgress() {
    if (_cover.IsActive() || _scenes.State() != SceneManagerState::Loading) return;
    if (SecondsSince(_loadingSince) <= Delay) return;
    _frames.ShowAtOnce([this](Engine::Canvas& canvas) {
        ShowRandomShip();
        _cover.SetActive(true);
        _shownSince = WallClock::Now();
        Tree()->Draw(canvas, *this);
    });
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
