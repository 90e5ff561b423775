#include "world/states/ExplorationState.h"

#include "gui/windows/GuiManager.h"
#include "services/audio/MusicPlayer.h"
#include "world/exploration/ExplorationScene.h"
#include "world/states/GameStates.h"

namespace Game {

ExplorationState::ExplorationState(Engine::Context& context, const Galaxy::Planet& planet)
    : GameState(context),
      _music(context),
      _planet(planet) {
    _subscriptions +=
        context.Get<Gui::EscapeKeyPressedSignal>().Subscribe([this, &windows = context.Get<Gui::GuiManager>()] {
            if (IsActive()) windows.OpenWindow("CombatMenu");
        });
    _subscriptions += context.Get<ExitSignal>().Subscribe(
        [this, &states = context.Get<GameStateFactory>()] { LoadState(states.CreateStarMapState()); });
}

void ExplorationState::InstallBindings(Engine::Context& scene) {
    Galaxy::BindPlanet(scene, _planet);
}

void ExplorationState::OnLoad() {
    _music.Play(Services::AudioTrackType::Exploration);
}

} // namespace Game
