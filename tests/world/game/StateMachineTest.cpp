#include "world/states/StateMachine.h"

#include <gtest/gtest.h>

using namespace Game;
using Services::GameScene;

namespace {

std::string events;

class TestState : public GameState {
public:
    TestState(Engine::Context& context, StateType type, GameScene scene)
        : GameState(context),
          _type(type),
          _scene(scene) {}

    StateType Type() const override { return _type; }
    std::vector<GameScene> RequiredScenes() const override { return {_scene}; }

    using GameState::LoadState, GameState::LoadStateAdditive, GameState::Unload, GameState::Reload;
    std::function<void()> Loaded;

protected:
    void OnLoad() override {
        Note("Load");
        if (Loaded) Loaded();
    }
    void OnUnload() override { Note("Unload"); }
    void OnSuspend() override { Note("Suspend"); }
    void OnResume() override { Note("Resume"); }
    void OnActivate() override { Note("Activate"); }
    void OnDeactivate() override { Note("Deactivate"); }
    void OnBeginReload() override { Note("BeginReload"); }
    void OnReloaded() override { Note("Reloaded"); }

private:
    void Note(const char* what) { events.append(ToString(_type)).append(".").append(what).append(" "); }

    StateType _type;
    GameScene _scene;
};

struct GameContext : Engine::Context {
    GameContext() {
        Add<Services::SceneBeforeUnloadSignal>();
        Add<Services::SceneLoadedSignal>();
        Add<Services::ScenesChangedSignal>();
        Add<Services::SceneManagerStateChangedSignal>();
        Add<Services::SceneManager>();
        Add<GameStateChangedSignal>();
        Add<QuitSignal>();
        Add<StateMachine>();
    }
};

class StateMachineTest : public testing::Test {
protected:
    StateMachineTest() {
        for (const auto scene : {GameScene::MainMenu, GameScene::StarMap, GameScene::Settings})
            _scenes.SetRecipe(scene, [](Engine::Context&) {});
        _quit = _context.Get<QuitSignal>().Subscribe([] { events += "quit "; });
        events.clear();
    }

    std::shared_ptr<TestState> Make(StateType type, GameScene scene) {
        return std::make_shared<TestState>(_context, type, scene);
    }
    std::string Frame() {
        _machine.Tick(0.1f);
        _scenes.BetweenFrames();
        return std::exchange(events, "");
    }

    GameContext _context;
    Services::SceneManager& _scenes = _context.Get<Services::SceneManager>();
    StateMachine& _machine = _context.Get<StateMachine>();
    std::shared_ptr<TestState> _menu = Make(StateType::MainMenu, GameScene::MainMenu);
    std::shared_ptr<TestState> _map = Make(StateType::StarMap, GameScene::StarMap);
    Common::Subscription _quit;
};

TEST_F(StateMachineTest, StatesCoverAndUncoverEachOther) {
    _machine.LoadState(_menu);
    EXPECT_THROW(_machine.LoadState(_map), BadGameStateException);
    EXPECT_THROW(_machine.ReloadState(), std::invalid_argument);
    EXPECT_EQ(Frame(), "MainMenu.Load MainMenu.Activate ");

    _menu->LoadStateAdditive(_map);
    EXPECT_EQ(Frame(), "MainMenu.Deactivate MainMenu.Suspend StarMap.Load StarMap.Activate ");
    _menu->Unload(); // covered: refused and logged
    EXPECT_EQ(_machine.ActiveState(), StateType::StarMap);

    _map->Unload(); // no scene is missing, so the menu comes back within the call
    EXPECT_EQ(Frame(), "StarMap.Deactivate StarMap.Unload MainMenu.Resume MainMenu.Activate ");
    _menu->Unload();
    EXPECT_EQ(Frame(), "MainMenu.Deactivate MainMenu.Unload quit ");
}

TEST_F(StateMachineTest, AStateMayPushTheNextWhileItLoads) {
    _menu->Loaded = [this] { _menu->LoadStateAdditive(_map); };
    _machine.LoadState(_menu);
    Frame();
    Frame();
    EXPECT_EQ(_machine.ActiveState(), StateType::StarMap);
    EXPECT_EQ(_map->Condition(), GameStateCondition::Active);
    EXPECT_EQ(_menu->Condition(), GameStateCondition::Suspended);
}

TEST_F(StateMachineTest, AReloadOfACoveredStateWaitsForIt) {
    _machine.LoadState(_menu);
    Frame();
    _menu->LoadStateAdditive(_map);
    Frame();
    _menu->Reload();
    EXPECT_EQ(Frame(), "");
    _map->Unload();
    EXPECT_EQ(Frame(), "StarMap.Deactivate StarMap.Unload MainMenu.Deactivate MainMenu.BeginReload MainMenu.Activate "
                       "MainMenu.Reloaded MainMenu.Activate ");
}

TEST_F(StateMachineTest, OnlyTheStatesOwnSceneGetsItsArguments) {
    struct Cargo {
        int Fuel;
    };
    struct Guest : TestState {
        using TestState::TestState;
        void InstallBindings(Engine::Context& scene) override { scene.Refer(Load); }
        Cargo Load{12};
    };
    int fuel = 0;
    _scenes.SetRecipe(GameScene::StarMap, [&](Engine::Context& scene) { fuel = scene.Get<Cargo>().Fuel; });
    _machine.LoadState(std::make_shared<Guest>(_context, StateType::StarMap, GameScene::StarMap));
    Frame();
    EXPECT_EQ(fuel, 12);
}

} // namespace
