#include "services/scenes/SceneManager.h"

#include "common/Trace.h"

#include <algorithm>
#include <utility>

namespace Services {

SceneManager::SceneManager(Engine::Context& context)
    : _context(context),
      _beforeUnload(context),
      _loaded(context),
      _scenesChanged(context),
      _stateChanged(context) {}

SceneManager::~SceneManager() {
    while (!_active.empty()) _active.erase(std::prev(_active.end()));
}

void SceneManager::SetRecipe(GameScene scene, Recipe recipe) {
    _recipes[scene] = std::move(recipe);
}

void SceneManager::SetState(SceneManagerState state) {
    if (_state == state) return;
    _state = state;
    _stateChanged.Fire(state);
}

void SceneManager::Load(std::span<const GameScene> scenes) {
    SetState(SceneManagerState::Loading);
    _required.clear();
    for (const auto scene : scenes) {
        if (scene == GameScene::Undefined || !_required.insert(scene).second) continue;
        if (!_active.contains(scene) && std::ranges::find(_loading, scene) == _loading.end()) _loading.push_back(scene);
    }
    // A scene that is no longer wanted before it was built is never built.
    std::erase_if(_loading, [this](GameScene scene) { return !_required.contains(scene); });

    for (const auto& [scene, running] : std::map(_active)) {
        if (_required.contains(scene)) continue;
        _beforeUnload.Fire(scene);
        _active.erase(scene);
        _dropped.push_back(running);
    }
    if (_loading.empty()) SetState(SceneManagerState::Ready);
}

Engine::Context* SceneManager::Find(GameScene scene) const {
    const auto found = _active.find(scene);
    return found == _active.end() ? nullptr : found->second.get();
}

template <class Action> void SceneManager::ForEachActive(Action action) {
    // A scene may drop itself or others on the way; whatever was dropped must not run any more.
    for (const auto& [scene, context] : std::map(_active))
        if (Find(scene) == context.get()) action(*context);
}

void SceneManager::FixedTick() {
    ForEachActive([](Engine::Context& context) { context.FixedTick(); });
}

void SceneManager::Tick(float elapsedTime) {
    ForEachActive([elapsedTime](Engine::Context& context) { context.Tick(elapsedTime); });
}

void SceneManager::Draw(Engine::Canvas& canvas) {
    ForEachActive([&canvas](Engine::Context& context) { context.Draw(canvas); });
}

void SceneManager::BetweenFrames() {
    if (std::exchange(_changedInLastFrame, !_dropped.empty() || !_loading.empty())) _scenesChanged.Fire();
    std::exchange(_dropped, {}).clear();
    for (const auto scene : std::vector(_loading)) {
        if (std::erase(_loading, scene) == 0) continue; // a handler changed its mind meanwhile
        Build(scene);
        _loaded.Fire(scene);
        if (_loading.empty()) SetState(SceneManagerState::Ready);
    }
}

void SceneManager::Build(GameScene scene) {
    auto context = std::make_shared<Engine::Context>(&_context);
    _active[scene] = context;
    context->Refer(_ids.emplace(scene, SceneId{scene}).first->second);
    try {
        if (auto bindings = std::exchange(_extraBindings, {})) bindings(*context);
        if (const auto recipe = _recipes.find(scene); recipe != _recipes.end())
            recipe->second(*context);
        else
            Common::EngineLog().LogError("There is nothing to build for " + ToSceneName(scene));
        context->Initialize();
    } catch (const std::exception& error) {
        Common::LogFailure(ToSceneName(scene) + " could not be built", error);
    }
}

} // namespace Services
