#include "combat/ai/AiManager.h"
#include "combat/ai/ControllerFactory.h"
#include "database/Database.h"
#include "engine/audio/Sound.h"
#include "engine/platform/Files.h"
#include "main/battle/Flight.h"
#include "world/battle/CombatManager.h"
#include "world/battle/fleets/Fleets.h"
#include "world/battle/model/CombatModelBuilder.h"
#include "world/states/GameStates.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace Game;

namespace {

// A battle that is heard as fast as it is played. Both sides are strong, and nobody steers the player's ship but the
// autopilot.
struct LoudBattle : Flight {
    explicit LoudBattle(int level) {
        Start();
        Card().Disconnect();
        const auto& database = Get<GameDatabase::Database>();
        auto& states = Get<GameStateFactory>();
        Rules.ShipSelection = GameDatabase::PlayerShipSelectionMode::ByOrder;
        const auto model = Get<CombatModelBuilder>().Build({.PlayerFleet = Galaxy::Fleets::Common(level, 1, database),
                                                            .EnemyFleet = Galaxy::Fleets::Common(level, 2, database),
                                                            .Rules = &Rules});
        Get<StateMachine>().LoadState(
            states.CreateCombatState(model, {}, [&states] { return states.CreateMainMenuState(); }));
        Wait(1);
        InScene<Combat::AiManager>().Add(InScene<Combat::ControllerFactory>().CreateAutopilotController()(Ship()));
        Ship().Stats().Armor = Combat::ResourcePool::HitPoints(1e9f);
        for (int i = 0; i < 4; ++i) InScene<CombatManager>().CallNextEnemy();

        const auto piece = Get<Engine::Assets>().List("Music/Combat").front();
        Music = std::make_shared<Engine::SoundClip>("music", *Engine::ReadFile(piece));
        EXPECT_TRUE(Card().Decode(*Music));
    }

    Engine::SoundCard& Card() { return Get<Engine::SoundCard>(); }

    // The samples of one frame, left and right in turn.
    std::vector<std::int16_t> Listen() {
        Frames(1);
        const auto music = Music->Samples(0).subspan(MusicPlace, 2 * Engine::Mixer::Frequency / 60);
        std::vector<std::int16_t> heard(music.begin(), music.end());
        MusicPlace += heard.size();
        Card().Mixer().Mix(heard);
        return heard;
    }

    GameDatabase::CombatRules Rules = GameDatabase::CombatRules::Plain();
    std::shared_ptr<Engine::SoundClip> Music;
    std::size_t MusicPlace = 0;
};

TEST(BattleSound, ABusyBattleNeverReachesFullScale) {
    LoudBattle battle(150);
    int peak = 0, loudFrames = 0;
    constexpr int Frames = 30 * 60;
    for (int i = 0; i < Frames; ++i) {
        int loudest = 0;
        for (const int sample : battle.Listen()) loudest = std::max(loudest, std::abs(sample));
        peak = std::max(peak, loudest);
        loudFrames += loudest > 0.98f * Engine::Limiter::Ceiling;
    }
    EXPECT_LE(peak, Engine::Limiter::Ceiling + 1);
    EXPECT_GT(peak, 8000);
    EXPECT_LT(loudFrames, Frames / 50) << "The limiter is there for rare moments";
}

} // namespace
