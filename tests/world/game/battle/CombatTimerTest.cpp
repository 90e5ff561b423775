#include "world/game/battle/TestBattle.h"

#include <gtest/gtest.h>

using namespace Game;

namespace {

std::string Limit(int seconds, GameDatabase::TimeOutMode mode) {
    return R"("ShipSelection": 2, "TimeLimit": ")" + std::to_string(seconds) + R"(", "TimeOutMode": )" +
           std::to_string(static_cast<int>(mode));
}

TEST(CombatTimer, CallsTheNextEnemyAndShowsNoNumberOnceThereIsNone) {
    TestBattle battle(Limit(5, GameDatabase::TimeOutMode::CallNextEnemy));
    battle.Begin(1, 3);
    battle.Run(4.5f);
    EXPECT_EQ(battle.Timer().ShownTime(), 1);
    EXPECT_EQ(battle.Enemy(1).Status(), ShipStatus::Ready);
    battle.Run(1);
    EXPECT_EQ(battle.Timer().ShownTime(), 5);
    EXPECT_EQ(battle.Enemy(1).Status(), ShipStatus::Active);

    battle.Run(5);
    EXPECT_TRUE(battle.Timer().IsRunning());
    EXPECT_EQ(battle.Timer().ShownTime(), 0);
    battle.Damage(battle.Own(0), 1);
    EXPECT_FALSE(battle.Timer().IsRunning());
}

TEST(CombatTimer, WithoutALimitNobodyIsCalled) {
    TestBattle battle(Limit(0, GameDatabase::TimeOutMode::CallNextEnemyOrDraw));
    battle.Begin(1, 2);
    battle.Run(1);
    EXPECT_TRUE(battle.Timer().IsRunning());
    EXPECT_FALSE(battle.Manager().CanCallNextEnemy());
    EXPECT_EQ(battle.Model->EnemyFleet.Count(ShipStatus::Active), 1);
}

TEST(CombatTimer, DrainsOneMorePercentForEachSecondOverTime) {
    TestBattle battle(Limit(3, GameDatabase::TimeOutMode::DrainPlayerHp));
    battle.Begin(2, 2);
    battle.Run(3.9f);
    EXPECT_TRUE(battle.Timer().IsOutOfTime());
    EXPECT_EQ(battle.Own(0).Condition(), 1);
    battle.Run(3.1f);
    EXPECT_NEAR(battle.Own(0).Condition(), 1 - 0.01f - 0.02f - 0.03f, 0.003f);
    EXPECT_FALSE(battle.Manager().CanCallNextEnemy());

    battle.Damage(battle.Own(0), 1);
    EXPECT_FALSE(battle.Timer().IsOutOfTime());
    EXPECT_EQ(battle.Timer().TimeLeft(), 3);
}

TEST(CombatTimer, TheLastEnemyBringsAnExtensionThatEndsInOneDraw) {
    TestBattle battle(Limit(6, GameDatabase::TimeOutMode::CallNextEnemyOrDraw));
    battle.Begin(2, 2);
    battle.Run(6.5f);
    EXPECT_EQ(battle.Timer().ShownTime(), 18);

    battle.Run(3);
    battle.Damage(battle.Enemy(0), 1);
    EXPECT_EQ(battle.Timer().ShownTime(), 15);
    EXPECT_FALSE(battle.Timer().IsOutOfTime());
    battle.Run(1);
    EXPECT_TRUE(battle.Timer().IsOutOfTime());

    battle.Run(18);
    EXPECT_EQ(battle.Exits, 1);
    EXPECT_FALSE(battle.Model->IsCompleted());
    EXPECT_FALSE(battle.Timer().IsOutOfTime());
    EXPECT_EQ(battle.Own(1).Status(), ShipStatus::Ready);
}

TEST(CombatTimer, TheMusicPlaysAgainAfterTheAlarm) {
    struct Playlist : Services::IMusicPlaylist {
        std::shared_ptr<Engine::SoundClip> GetAudioClip(Services::AudioTrackType) override {
            ++Pieces;
            return nullptr; // The game's own music plays.
        }
        int Pieces = 0;
    } playlist;
    TestBattle battle(Limit(3, GameDatabase::TimeOutMode::DrainPlayerHp));
    auto& context = battle.World.Context();
    context.Add<Services::PackagedPlaylist>();
    context.Add<Services::MusicPlayer>();
    auto& music = context.Get<Services::MusicPlayer>();
    music.SetVolume(1);
    music.SetPlaylist(&playlist);
    const auto listen = [&] {
        for (int frame = 0; frame < 20; ++frame) {
            context.Get<Engine::Time>().Advance(0.1f);
            music.Tick(0);
        }
        return playlist.Pieces;
    };

    music.Play(Services::AudioTrackType::Combat);
    battle.Begin(2, 2);
    EXPECT_EQ(listen(), 1);
    battle.Run(3.9f);
    ASSERT_TRUE(battle.Timer().IsOutOfTime());
    EXPECT_EQ(listen(), 1);
    battle.Damage(battle.Own(0), 1);
    ASSERT_FALSE(battle.Timer().IsOutOfTime());
    battle.Manager().CreateShip(battle.Own(1));
    battle.Run(0.1f);
    EXPECT_EQ(listen(), 2);
}

} // namespace
