#pragma once

#include "common/Signal.h"
#include "engine/Context.h"
#include "services/scenes/SceneManager.h"
#include "world/game/StateSignals.h"

#include <memory>
#include <stdexcept>
#include <string_view>
#include <vector>

namespace Game {

std::string_view ToString(StateType type);

enum class GameStateCondition { NotLoaded, Active, Suspended, Reloading };
std::string_view ToString(GameStateCondition condition);

struct BadGameStateException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class GameState;

// The game's states on a stack: start-up at the bottom, the screen that the player sees on top.
//
// Each state names the scenes that it needs. After every change the scenes of the whole stack are asked for, and when
// they stand, the state on top becomes active. States move the machine only through their own helpers.
class StateMachine : public Engine::Service {
public:
    explicit StateMachine(Engine::Context& context);
    ~StateMachine() override;

    StateType ActiveState() const;
    void ReloadState();
    void LoadState(std::shared_ptr<GameState> state);         // in place of the one on top
    void LoadStateAdditive(std::shared_ptr<GameState> state); // over it
    void UnloadActiveState();
    void Clear(); // at the end of the program: every state leaves, no scene is asked for any more

    void Tick(float elapsedTime) override;

private:
    void RequireReady(const GameState& state) const;
    std::shared_ptr<GameState> Pop();
    void RequestScenes();
    void OnScenesReady();

    Services::SceneManager& _scenes;
    GameStateChangedSignal& _stateChanged;
    QuitSignal& _quit;

    std::vector<std::shared_ptr<GameState>> _states;
    std::vector<std::shared_ptr<GameState>> _popped; // until the next frame, since a state may replace itself
    bool _isLoading = false;
    Common::Subscription _sceneManagerStateChanged;
};

// The base of every state. `OnLoad` and the other hooks run while the condition changes.
class GameState : public std::enable_shared_from_this<GameState> {
public:
    explicit GameState(Engine::Context& context) : _stateMachine(context) {}
    virtual ~GameState() = default;
    GameState(const GameState&) = delete;
    GameState& operator=(const GameState&) = delete;

    virtual StateType Type() const = 0;
    virtual std::vector<Services::GameScene> RequiredScenes() const { return {}; }
    // Hands the state's arguments to the scene that is built for it.
    virtual void InstallBindings(Engine::Context&) {}
    virtual void Update(float) {} // each frame while it is on top, whatever its condition

    GameStateCondition Condition() const { return _condition; }
    void SetCondition(GameStateCondition condition);

protected:
    virtual void OnLoad() {}
    virtual void OnUnload() {}
    virtual void OnSuspend() {}
    virtual void OnResume() {}
    virtual void OnActivate() {}
    virtual void OnDeactivate() {}
    virtual void OnBeginReload() {}
    virtual void OnReloaded() {}

    bool IsActive() const { return _condition == GameStateCondition::Active; }
    // These do nothing but log while the state isn't active.
    void LoadState(std::shared_ptr<GameState> state);
    void LoadStateAdditive(std::shared_ptr<GameState> state);
    void Unload();
    void Reload(); // an inactive state remembers it until it is active again

private:
    StateMachine& _stateMachine;
    GameStateCondition _condition = GameStateCondition::NotLoaded;
    bool _reloadWhenPossible = false;
};

} // namespace Game
