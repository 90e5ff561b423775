#include "world/battle/scene/CombatScene.h"

#include "services/GameSettings.h"
#include "world/battle/CombatManager.h"
#include "world/battle/CombatTimer.h"
#include "world/battle/scene/CombatBackground.h"
#include "world/battle/scene/FleetPreloader.h"
#include "world/battle/scene/FlightScene.h"

namespace Game {
namespace {

struct ModelOwner {
    std::shared_ptr<CombatModel> Model;
};

} // namespace

void BindCombatModel(Engine::Context& scene, std::shared_ptr<CombatModel> model) {
    scene.Refer(*model);
    scene.Add<ModelOwner>();
    scene.Get<ModelOwner>().Model = std::move(model);
}

void AddCombatScene(Engine::Context& scene) {
    const auto& settings = scene.Get<Services::GameSettings>();
    const auto mapSize = static_cast<float>(scene.Get<CombatModel>().Rules.Rules->BattleMapSize);

    scene.Add<CombatManager>(); // It comes before the units, so that a ship joins them in the frame of its call.
    AddFlightScene(
        scene, {.Scene = {.AreaWidth = mapSize, .AreaHeight = mapSize},
                .Ships = {.NoDamageIndicator = !settings.ShowDamage, .NoEnemyMessages = !settings.ShowEnemyMessages}});
    scene.Add<CombatTimer>();
    scene.Add<CombatBackground>();
    scene.Add<FleetPreloader>();
}

} // namespace Game
