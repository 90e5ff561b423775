#pragma once

#include "world/states/StateMachine.h"

#include <memory>

namespace Services {
class MusicPlayer;
class SoundPlayer;
} // namespace Services

namespace Game {

class CombatModel;
class DatabaseMusicPlaylist;

// What the states that play a battle share: the combat scene with the battle's model, its music, and one call when it
// has ended.
class BattleState : public GameState {
public:
    BattleState(Engine::Context& context, std::shared_ptr<CombatModel> model);

    std::vector<Services::GameScene> RequiredScenes() const override { return {Services::GameScene::Combat}; }
    void InstallBindings(Engine::Context& scene) override;

protected:
    void OnLoad() override;
    virtual void OnCombatCompleted(CombatModel& model) = 0; // It must leave the state.
    CombatModel& Model() const { return *_model; }

private:
    void AnnounceResult();

    DatabaseMusicPlaylist& _playlist;
    Services::MusicPlayer& _music;
    Services::SoundPlayer& _sounds;
    std::shared_ptr<CombatModel> _model;
    Common::Subscription _exit;
};

} // namespace Game
