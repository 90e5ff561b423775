#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "database/Database.h"
#include "engine/audio/Sound.h"
#include "engine/controls/display/Text.h"
#include "main/TestPlayer.h"
#include "services/ResourceLocator.h"
#include "world/battle/CombatManager.h"
#include "world/battle/CombatTimer.h"
#include "world/battle/fleets/Fleets.h"
#include "world/battle/model/CombatModelBuilder.h"
#include "world/battle/scene/BattleSounds.h"
#include "world/player/PlayerResources.h"
#include "world/states/GameStates.h"

#include <gmock/gmock.h>

using namespace Game;

namespace {

struct BattleSceneTest : testing::Test, TestPlayer {
    BattleSceneTest() {
        Start();
        Rules.ShipSelection = GameDatabase::PlayerShipSelectionMode::ByOrder;
    }

    StateType State() { return Get<StateMachine>().ActiveState(); }
    template <class T> T& InBattle() {
        return Get<Services::SceneManager>().Find(Services::GameScene::Combat)->Get<T>();
    }

    // A battle of the campaign, which leads back to the main menu.
    void Fight(CombatSetup setup, CombatCompletedAction onCompleted = {}) {
        auto& states = Get<GameStateFactory>();
        setup.PlayerFleet = Galaxy::Fleets::Common(40, 1, Get<GameDatabase::Database>());
        setup.EnemyFleet = Galaxy::Fleets::Common(40, 2, Get<GameDatabase::Database>());
        setup.Rules = &Rules;
        Get<StateMachine>().LoadState(states.CreateCombatState(Get<CombatModelBuilder>().Build(setup), onCompleted,
                                                               [&] { return states.CreateMainMenuState(); }));
        Frames(5);
    }

    GameDatabase::CombatRules Rules = GameDatabase::CombatRules::Plain();
};

TEST_F(BattleSceneTest, TheMenuStartsAQuickBattleOfTheChosenDifficultyAndGetsItsPlaceBack) {
    Click("QuickBattle");
    Click("$Cancel");
    EXPECT_EQ(State(), StateType::MainMenu);

    for (const auto& [difficulty, aiLevel] : {std::pair{"$DifficultyEasy", 0}, {"$DifficultyNormal", 100}}) {
        Click("QuickBattle");
        Click(difficulty);
        ASSERT_EQ(State(), StateType::QuickCombat);
        EXPECT_EQ(InBattle<CombatModel>().EnemyFleet.AiLevel(), aiLevel);
        const std::weak_ptr enemy = Combat::Share(InBattle<Combat::Scene>().EnemyShip());
        EXPECT_FALSE(enemy.expired());

        InBattle<CombatManager>().Surrender();
        Wait(1);
        EXPECT_EQ(State(), StateType::MainMenu);
        EXPECT_TRUE(enemy.expired()) << "Nothing of a battle stays in memory";
    }
    Click("QuickBattle"); // The program may end while the dialog is open.
}

TEST_F(BattleSceneTest, TheRulesCanTakeTheNextEnemyButtonOutOfTheMenu) {
    Fight({});
    ASSERT_TRUE(InBattle<CombatManager>().CanCallNextEnemy());
    for (const bool isOffered : {true, false}) {
        Rules.NextEnemyButton = isOffered;
        Click("Pause");
        EXPECT_EQ(Find("NextEnemy") != nullptr, isOffered);
        Click("Resume");
    }
}

TEST_F(BattleSceneTest, TheCameraHoldsThePlayerAndNoFrameLoadsAFile) {
    Rules.TimeOutMode = GameDatabase::TimeOutMode::DrainPlayerHp;
    Fight({});
    const auto files = Get<Services::ResourceLocator>().Count();
    auto& scene = InBattle<Combat::Scene>();

    for (const float time : {0.0f, 3.0f}) {
        Wait(time);
        ASSERT_NE(scene.PlayerShip(), nullptr);
        const auto onScreen = scene.Camera.ToScreen(scene.PlayerShip()->Body().Position(), {1600, 900});
        EXPECT_TRUE((Common::Rect{0, 0, 1600, 900}.Contains(onScreen))) << "after " << time << " s";
    }

    scene.PlayerShip()->Stats().Armor = Combat::ResourcePool::HitPoints(1e9f); // It must live to see the alarm.
    scene.EnemyShip()->Body().Move(scene.PlayerShip()->Body().Position() + Common::Vector2{18, 6});
    for (int i = 0; i < 3; ++i) {
        Wait(1.5f);
        Look("Battle" + std::to_string(i));
    }
    auto& timer = InBattle<CombatTimer>();
    timer.Tick(static_cast<float>(timer.TimeLeft()));
    InBattle<CombatManager>().ChangeShip();
    Wait(1);
    EXPECT_TRUE(timer.IsOutOfTime());
    Look("BattleAlarm");
    EXPECT_EQ(Get<Services::ResourceLocator>().Count(), files);
}

TEST_F(BattleSceneTest, AShipThatHasJustLeftIsNotTheNextOneToBeCalled) {
    Rules.ShipSelection = GameDatabase::PlayerShipSelectionMode::Default;
    Fight({});
    const auto launch = [this] {
        Wait(1);
        Click("Launch");
        return InBattle<CombatModel>().PlayerFleet.LastActivated();
    };
    const auto* first = launch();
    InBattle<Combat::Scene>().PlayerShip()->Stats().Armor = Combat::ResourcePool::HitPoints(1e9f);
    InBattle<CombatManager>().ChangeShip();
    Wait(11);
    EXPECT_EQ(first->Status(), ShipStatus::Ready);
    EXPECT_NE(launch(), first);
}

TEST_F(BattleSceneTest, AVictoryIsPaidOnceBeforeAnybodyHearsOfIt) {
    auto& resources = Get<Player::PlayerResources>();
    const auto before = resources.Money();
    std::vector<std::string> heard;
    const auto listener = Get<CombatCompletedSignal>().Subscribe([&](auto&) { heard.push_back("signal"); });
    Fight({}, [&](const CombatModel& model) {
        EXPECT_TRUE(model.IsVictory());
        EXPECT_GT(resources.Money(), before);
        heard.push_back("action");
    });

    Get<Engine::SoundCard>().Disconnect(); // The fanfare would be over too soon on a busy machine.
    const auto fanfare = Get<Services::ResourceLocator>().GetAudioClip(BattleSounds::Victory);
    const auto users = fanfare.use_count();
    InBattle<CombatManager>().KillAllEnemies();
    Wait(4);
    const auto paid = resources.Money();
    ASSERT_EQ(State(), StateType::CombatReward);
    EXPECT_EQ(fanfare.use_count(), users + 2) << "It is played once, and held by the player and the mixer";
    Get<ExitSignal>().Fire();
    EXPECT_THAT(heard, testing::ElementsAre("action", "signal"));
    EXPECT_EQ(resources.Money(), paid);

    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_EQ(State(), StateType::MainMenu);
}

TEST_F(BattleSceneTest, ADefeatIsExplainedAndAVictoryThatEarnsNothingLeadsStraightOn) {
    Rules.LootCondition = Rules.ExpCondition = GameDatabase::RewardCondition::Never;
    for (const bool isWon : {false, true}) {
        Fight({}, [=](const CombatModel& model) { EXPECT_EQ(model.IsVictory(), isWon); });
        isWon ? InBattle<CombatManager>().KillAllEnemies() : InBattle<CombatManager>().Surrender();
        Wait(4);
        if (!isWon) {
            ASSERT_EQ(State(), StateType::CombatReward);
            EXPECT_NE(Find("DEFEAT"), nullptr);
            EXPECT_NE(dynamic_cast<Engine::Text&>(*Find("Advice")).Get(), "");
            Proofread("Defeat");
            Click("CloseReward");
        }
        EXPECT_EQ(State(), StateType::MainMenu);
    }
}

} // namespace
