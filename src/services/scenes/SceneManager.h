#pragma once

#include "common/Signal.h"
#include "engine/Context.h"
#include "services/scenes/GameScene.h"

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <span>
#include <vector>

namespace Services {

struct SceneBeforeUnloadSignal : Common::Signal<GameScene> {};
struct SceneLoadedSignal : Common::Signal<GameScene> {};
// Fires one frame after scenes were destroyed or built. By then the canvas holds nothing of the old ones, and the new
// ones have taken what they show.
struct ScenesChangedSignal : Common::Signal<> {};

enum class SceneManagerState { Ready, Loading };
struct SceneManagerStateChangedSignal : Common::Signal<SceneManagerState> {};

// A scene's context knows which scene it is.
struct SceneId {
    GameScene Scene;
};

// Keeps exactly the scenes alive that the game needs, each a context of its own below the application's.
//
// A dropped scene stops at once, but its objects live until the frame ends, since the caller is often one of them. New
// scenes are built then too, after the old ones have gone.
class SceneManager : public Engine::Service {
public:
    // Lists the services of a scene in its context. It may also add what a game state hands over.
    using Recipe = std::function<void(Engine::Context&)>;

    explicit SceneManager(Engine::Context& context);
    ~SceneManager() override;

    void SetRecipe(GameScene scene, Recipe recipe);

    // Runs once, in the next scene that is built, before that scene's own recipe.
    void SetExtraBindings(Recipe recipe) { _extraBindings = std::move(recipe); }

    SceneManagerState State() const { return _state; }
    void Load(std::span<const GameScene> scenes);

    // The context of a running scene, or none.
    Engine::Context* Find(GameScene scene) const;

    void FixedTick() override;
    void Tick(float elapsedTime) override;
    void Draw(Engine::Canvas& canvas) override;

    // Destroys what was dropped and builds what is asked for. The frame loop calls it after the tick.
    void BetweenFrames() override;

private:
    void SetState(SceneManagerState state);
    void Build(GameScene scene);
    template <class Action> void ForEachActive(Action action);

    Engine::Context& _context;
    SceneBeforeUnloadSignal& _beforeUnload;
    SceneLoadedSignal& _loaded;
    ScenesChangedSignal& _scenesChanged;
    SceneManagerStateChangedSignal& _stateChanged;

    SceneManagerState _state = SceneManagerState::Ready;
    std::map<GameScene, Recipe> _recipes;
    std::map<GameScene, SceneId> _ids;
    Recipe _extraBindings;
    std::set<GameScene> _required;
    std::map<GameScene, std::shared_ptr<Engine::Context>> _active;
    std::vector<GameScene> _loading; // in the order in which they were asked for
    std::vector<std::shared_ptr<Engine::Context>> _dropped;
    bool _changedInLastFrame = false;
};

} // namespace Services
