#include "world/states/battle/BattleState.h"

#include "services/audio/SoundPlayer.h"
#include "world/battle/model/BattleSummary.h"
#include "world/battle/model/CombatModel.h"
#include "world/battle/scene/BattleSounds.h"
#include "world/battle/scene/CombatScene.h"
#include "world/game/DatabaseMusicPlaylist.h"

namespace Game {
namespace {

constexpr float FanfareTime = 4; // seconds

} // namespace

BattleState::BattleState(Engine::Context& context, std::shared_ptr<CombatModel> model)
    : GameState(context),
      _playlist(context),
      _music(context),
      _sounds(context),
      _model(std::move(model)) {
    _exit = context.Get<ExitSignal>().Subscribe([this] {
        if (!IsActive()) return;
        _exit.End();
        AnnounceResult();
        OnCombatCompleted(*_model);
    });
}

// What nobody has won or lost ends without a fanfare.
void BattleState::AnnounceResult() {
    const auto ending = EndingOf(*_model);
    if (ending != BattleEnding::Victory && ending != BattleEnding::Defeat) return;
    _sounds.Announce(ending == BattleEnding::Victory ? BattleSounds::Victory : BattleSounds::Defeat);
    _music.MakeRoomFor(FanfareTime);
}

void BattleState::InstallBindings(Engine::Context& scene) {
    BindCombatModel(scene, _model);
}

void BattleState::OnLoad() {
    _playlist.SetCustomCombatPlaylist(_model->Rules.Rules->CustomSoundtrack);
    _music.Play(Services::AudioTrackType::Combat);
}

} // namespace Game
