#include "world/states/startup/MainMenuState.h"

#include "gui/windows/GuiManager.h"
#include "services/audio/MusicPlayer.h"
#include "session/SessionData.h"
#include "world/battle/model/QuickBattle.h"
#include "world/player/loot/DailyReward.h"
#include "world/states/CampaignSignals.h"
#include "world/states/GameStates.h"

#include <utility>

namespace Game {

MainMenuState::MainMenuState(Engine::Context& context)
    : GameState(context),
      _states(context),
      _windows(context),
      _music(context),
      _session(context),
      _dailyReward(context) {
    _subscriptions += context.Get<StartGameSignal>().Subscribe([this] { OnStartGame(); });
    _subscriptions += context.Get<ConfigureControlsSignal>().Subscribe([this] { OnConfigureControls(); });
    _subscriptions += context.Get<Player::DailyRewardAvailableSignal>().Subscribe([this] { CheckDailyReward(); });
    _subscriptions +=
        context.Get<OpenStarloreSignal>().Subscribe([this] { LoadStateAdditive(_states.CreateStarloreState()); });
    _subscriptions += context.Get<OpenGameSettingsSignal>().Subscribe(
        [this] { LoadStateAdditive(_states.CreateGameSettingsState()); });
    _subscriptions += context.Get<OpenShipEditorSignal>().Subscribe([this](const auto& ship) {
        LoadState(_states.CreateShipEditorState(ship, EditorMode::Database, shared_from_this()));
    });
    _subscriptions +=
        context.Get<StartQuickBattleSignal>().Subscribe([this](bool isEasy, const std::string& testShips) {
            LoadState(_states.CreateQuickCombatState({.TestShipId = testShips, .EasyMode = isEasy}));
        });
    _subscriptions += context.Get<ReloadUiSignal>().Subscribe([this] { Reload(); });
    _subscriptions += context.Get<ExitSignal>().Subscribe([this] { Unload(); });
}

void MainMenuState::OnLoad() {
    _music.Play(Services::AudioTrackType::Menu);
    CheckDailyReward();
}

void MainMenuState::OnResume() {
    if (_loadOnResume) LoadState(std::exchange(_loadOnResume, nullptr));
}

void MainMenuState::Update(float) {
    if (_isRewardPostponed && IsActive()) CheckDailyReward();
}

// The reward waits while the player answers a dialog, because its window could not open over that.
void MainMenuState::CheckDailyReward() {
    const bool isDue = IsActive() && _dailyReward.IsRewardExists();
    _isRewardPostponed = isDue && _windows.IsDialogOpen();
    if (isDue && !_isRewardPostponed) LoadStateAdditive(_states.CreateDailyRewardState());
}

void MainMenuState::OnStartGame() {
    const bool isStarted = _session->Game.GameStartTime() != 0;
    LoadState(isStarted ? _states.CreateStarMapState() : _states.CreateStartingNewGameState());
}

// The command comes from the settings, which cover the menu until they have closed.
void MainMenuState::OnConfigureControls() {
    if (IsActive())
        LoadState(_states.CreateTestingState());
    else
        _loadOnResume = _states.CreateTestingState();
}

} // namespace Game
