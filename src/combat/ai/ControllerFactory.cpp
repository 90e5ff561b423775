#include "combat/ai/ControllerFactory.h"

#include "combat/ai/AiSignals.h"
#include "combat/ai/classic/Clone.h"
#include "combat/ai/classic/Computer.h"
#include "combat/ai/classic/Drone.h"
#include "combat/ai/classic/Starbase.h"
#include "combat/ai/input/Keyboard.h"
#include "combat/ai/input/KeyboardController.h"
#include "combat/ai/input/Mouse.h"
#include "combat/ai/tree/BehaviorTreeBuilder.h"
#include "combat/ai/tree/BehaviorTreeController.h"
#include "constructor/stats/ShipSpecification.h"
#include "database/Database.h"
#include "database/records/Settings.h"

namespace Combat {
namespace {

constexpr int AutopilotLevel = 100;

template <class Kind, class... Arguments> ControllerMaker Maker(Arguments... arguments) {
    return [=](Ship& ship) { return std::make_unique<Kind>(ship, arguments...); };
}

} // namespace

ControllerFactory::ControllerFactory(Engine::Context& scene)
    : _database(scene),
      _treeBuilder(scene),
      _playerInput(scene),
      _keyboard(scene.Find<Keyboard>()),
      _mouse(scene.Find<Mouse>()) {}

ControllerMaker ControllerFactory::CreateKeyboardController() {
    // In a battle that is only watched, there are no devices to read.
    if (!_keyboard || !_mouse) return Maker<EmptyController>();
    return Maker<KeyboardController>(std::cref(*_keyboard), std::ref(*_mouse), std::ref(_playerInput));
}

ControllerMaker ControllerFactory::CreateDefaultAiController(int aiLevel, const Tree* customAi) {
    if (aiLevel < 0) return Maker<EmptyController>();
    return TreeOr(customAi ? customAi : Settings().EnemyAI, AiSettings::FromAiLevel(aiLevel),
                  Maker<Classic::Computer>(aiLevel, /* autopilotMode */ false));
}

ControllerMaker ControllerFactory::CreateCloneController(const Tree* customAi) {
    return TreeOr(customAi ? customAi : Settings().CloneAI, AiSettings::Default(), Maker<Classic::Clone>());
}

ControllerMaker ControllerFactory::CreateStarbaseController(const Tree* customAi, bool combatMode) {
    return TreeOr(customAi ? customAi : Settings().StarbaseAI, AiSettings::Default(),
                  Maker<Classic::Starbase>(combatMode));
}

ControllerMaker ControllerFactory::CreateDroneController(Constructor::DroneBehaviour behaviour, float range,
                                                         bool improvedAi, const Tree* behaviorTree) {
    const bool isDefensive = behaviour == Constructor::DroneBehaviour::Defensive;
    if (!behaviorTree && !improvedAi)
        behaviorTree = isDefensive ? Settings().DefensiveDroneAI : Settings().OffensiveDroneAI;
    return TreeOr(behaviorTree, AiSettings::ForDrone(range), Maker<Classic::Drone>(range, behaviour, improvedAi));
}

ControllerMaker ControllerFactory::CreateAutopilotController() {
    return TreeOr(Settings().AutopilotAI, AiSettings::Default(),
                  Maker<Classic::Computer>(AutopilotLevel, /* autopilotMode */ true));
}

const GameDatabase::CombatSettings& ControllerFactory::Settings() const {
    return _database.Settings<GameDatabase::CombatSettings>();
}

ControllerMaker ControllerFactory::TreeOr(const Tree* tree, AiSettings settings, ControllerMaker withoutTree) {
    if (!tree) return withoutTree;
    return [&builder = _treeBuilder, tree, settings, withoutTree](Ship& ship) -> std::unique_ptr<Controller> {
        if (auto controller = builder.Build(ship, *tree, settings)) return controller;
        return withoutTree(ship);
    };
}

} // namespace Combat
