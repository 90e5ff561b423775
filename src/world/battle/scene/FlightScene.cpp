#include "world/battle/scene/FlightScene.h"

#include "combat/ai/input/PlayerInput.h"
#include "combat/CombatServices.h"
#include "combat/effects/BattlePreloader.h"
#include "engine/platform/NativeWindow.h"
#include "gui/Interface.h"
#include "services/scenes/SceneManager.h"
#include "world/battle/BattleSeed.h"

namespace Game {
namespace {

template <class Value> void AddValue(Engine::Context& scene, const Value& value) {
    scene.Add<Value>();
    scene.Get<Value>() = value;
}

} // namespace

void AddFlightScene(Engine::Context& scene, FlightSettings settings) {
    settings.Scene.ScreenAspect = AspectOf(scene.Get<Engine::NativeWindow>());
    settings.Scene.GameScene = scene.Get<Services::SceneId>().Scene;
    if (!settings.Scene.Seed) settings.Scene.Seed = scene.Get<BattleSeed>().Value;
    if (settings.HasPlayerInput) {
        const auto& theme = scene.Get<Gui::Interface>().Theme();
        settings.Scene.Sides = {theme.GetColor("OwnSide"), theme.GetColor("EnemySide")};
    }
    AddValue(scene, settings.Scene);
    AddValue(scene, settings.Ships);
    AddValue(scene, settings.Camera);

    scene.Add<Combat::BattlePreloader>();
    Combat::AddBattleServices(scene);
    scene.Add<CombatCamera>();
    if (settings.HasPlayerInput) Combat::AddPlayerInput(scene, scene.Get<Gui::Interface>().Controls());
}

} // namespace Game
