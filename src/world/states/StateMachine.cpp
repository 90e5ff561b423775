#include "world/states/StateMachine.h"

#include "common/Trace.h"

#include <array>
#include <string>
#include <utility>

namespace Game {
namespace {

std::string Quote(std::string_view first, std::string_view call, StateType argument) {
    return std::string(first).append(call).append("(").append(ToString(argument)).append("): State is not active");
}

} // namespace

std::string_view ToString(StateType type) {
    constexpr std::array<std::string_view, 19> names = {
        "Undefined",    "Initialization", "MainMenu",    "StartingNewGame", "StarMap",    "Travel",      "Combat",
        "CombatReward", "QuickCombat",    "Quest",       "SkillTree",       "ShipEditor", "Exploration", "Dialog",
        "ModalDialog",  "Testing",        "DailyReward", "Starlore",        "TestScene"};
    return names.at(static_cast<std::size_t>(type));
}

std::string_view ToString(GameStateCondition condition) {
    constexpr std::array<std::string_view, 4> names = {"NotLoaded", "Active", "Suspended", "Reloading"};
    return names.at(static_cast<std::size_t>(condition));
}

StateMachine::StateMachine(Engine::Context& context) : _scenes(context), _stateChanged(context), _quit(context) {
    const auto& signal = context.Get<Services::SceneManagerStateChangedSignal>();
    _sceneManagerStateChanged = signal.Subscribe([this](Services::SceneManagerState state) {
        if (state == Services::SceneManagerState::Ready && _isLoading) OnScenesReady();
    });
}

StateMachine::~StateMachine() {
    Clear();
}

void StateMachine::Clear() {
    while (!_states.empty()) Pop()->SetCondition(GameStateCondition::NotLoaded);
}

StateType StateMachine::ActiveState() const {
    return _states.empty() ? StateType::Undefined : _states.back()->Type();
}

void StateMachine::RequireReady(const GameState& state) const {
    if (_isLoading) throw BadGameStateException(std::string(ToString(state.Type())) + ": state already loading");
}

std::shared_ptr<GameState> StateMachine::Pop() {
    _popped.push_back(std::move(_states.back()));
    _states.pop_back();
    return _popped.back();
}

void StateMachine::LoadState(std::shared_ptr<GameState> state) {
    RequireReady(*state);
    if (!_states.empty()) Pop()->SetCondition(GameStateCondition::NotLoaded);
    _states.push_back(std::move(state));
    RequestScenes();
}

void StateMachine::LoadStateAdditive(std::shared_ptr<GameState> state) {
    RequireReady(*state);
    if (!_states.empty()) _states.back()->SetCondition(GameStateCondition::Suspended);
    _states.push_back(std::move(state));
    RequestScenes();
}

void StateMachine::UnloadActiveState() {
    if (_states.empty()) return;
    RequireReady(*_states.back());
    Pop()->SetCondition(GameStateCondition::NotLoaded);
    RequestScenes();
    if (_states.empty()) _quit.Fire();
}

void StateMachine::ReloadState() {
    if (_states.empty()) return;
    _states.back()->SetCondition(GameStateCondition::Reloading); // throws for a state that isn't loaded yet
    auto state = Pop();
    RequestScenes(); // drops the scenes that only this state needs, so that they are built afresh
    _states.push_back(std::move(state));
    RequestScenes();
}

void StateMachine::RequestScenes() {
    _isLoading = true;
    if (!_states.empty())
        _scenes.SetExtraBindings([state = _states.back()](Engine::Context& scene) { state->InstallBindings(scene); });

    std::vector<Services::GameScene> scenes;
    for (auto state = _states.rbegin(); state != _states.rend(); ++state)
        for (const auto scene : (*state)->RequiredScenes()) scenes.push_back(scene);
    _scenes.Load(scenes);
}

void StateMachine::OnScenesReady() {
    _isLoading = false;
    _scenes.SetExtraBindings({});
    if (_states.empty()) return;

    const auto state = _states.back(); // its hooks may change the stack
    state->SetCondition(GameStateCondition::Active);
    // A state that has already made way for another one is old news, which must not come after that of the other.
    if (state->Condition() == GameStateCondition::Active) _stateChanged.Fire(state->Type());
}

void StateMachine::Tick(float elapsedTime) {
    _popped.clear();
    if (!_states.empty()) std::shared_ptr(_states.back())->Update(elapsedTime);
}

void GameState::SetCondition(GameStateCondition condition) {
    using enum GameStateCondition;
    if (condition == _condition) return;
    const auto old = std::exchange(_condition, condition);
    if (old == Active) OnDeactivate();

    if (condition == Active && std::exchange(_reloadWhenPossible, false)) {
        _stateMachine.ReloadState();
    } else if (condition == NotLoaded) {
        OnUnload();
    } else if (condition == Suspended && old == Active) {
        OnSuspend();
    } else if (condition == Active && old == NotLoaded) {
        OnLoad();
    } else if (condition == Active && old == Suspended) {
        OnResume();
    } else if (condition == Active && old == Reloading) {
        OnReloaded();
    } else if (condition == Reloading && old == Active) {
        OnBeginReload();
    } else {
        _condition = old;
        throw std::invalid_argument("Can't change state from " + std::string(ToString(old)) + " to " +
                                    std::string(ToString(condition)));
    }
    if (condition == Active) OnActivate();
}

void GameState::LoadState(std::shared_ptr<GameState> state) {
    if (IsActive())
        _stateMachine.LoadState(std::move(state));
    else
        Common::EngineLog().Log(Quote(ToString(Type()), ".LoadState", state->Type()));
}

void GameState::LoadStateAdditive(std::shared_ptr<GameState> state) {
    if (IsActive())
        _stateMachine.LoadStateAdditive(std::move(state));
    else
        Common::EngineLog().Log(Quote(ToString(Type()), ".LoadStateAdditive", state->Type()));
}

void GameState::Unload() {
    if (IsActive())
        _stateMachine.UnloadActiveState();
    else
        Common::EngineLog().Log(std::string(ToString(Type())) + ".Unload(): State is not active");
}

void GameState::Reload() {
    if (IsActive())
        _stateMachine.ReloadState();
    else
        _reloadWhenPossible = true;
}

} // namespace Game
