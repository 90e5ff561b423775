#include "world/states/battle/BattleState.h"

#include "world/battle/model/CombatModel.h"
#include "world/battle/scene/CombatScene.h"
#include "world/game/DatabaseMusicPlaylist.h"

namespace Game {

BattleState::BattleState(Engine::Context& context, std::shared_ptr<CombatModel> model)
    : GameState(context),
      _playlist(context),
      _music(context),
      _model(std::move(model)) {
    _exit = context.Get<ExitSignal>().Subscribe([this] {
        if (!IsActive()) return;
        _exit.End();
        OnCombatCompleted(*_model);
    });
}

void BattleState::InstallBindings(Engine::Context& scene) {
    BindCombatModel(scene, _model);
}

void BattleState::OnLoad() {
    _playlist.SetCustomCombatPlaylist(_model->Rules.Rules->CustomSoundtrack);
    _music.Play(Services::AudioTrackType::Combat);
}

} // namespace Game
