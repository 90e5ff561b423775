#include "world/game/MainMenuState.h"

#include "services/audio/MusicPlayer.h"
#include "world/game/battle/model/QuickBattle.h"
#include "world/game/GameStates.h"

namespace Game {

MainMenuState::MainMenuState(Engine::Context& context) : GameState(context), _states(context), _music(context) {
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
}

} // namespace Game
