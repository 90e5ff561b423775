#include "combat/ai/ControllerFactory.h"

#include "combat/ai/tree/AiSettings.h"
#include "constructor/stats/ShipSpecification.h"
#include "database/Database.h"
#include "database/records/Settings.h"

namespace Combat {
namespace {

std::unique_ptr<Controller> MakeEmptyController(Ship& ship) {
    return std::make_unique<EmptyController>(ship);
}

} // namespace

ControllerFactory::ControllerFactory(Engine::Context& scene) : _database(scene) {}

ControllerMaker ControllerFactory::CreateKeyboardController() {
    return MakeEmptyController;
}

ControllerMaker ControllerFactory::CreateDefaultAiController(int aiLevel, const Tree* customAi) {
    if (aiLevel < 0) return MakeEmptyController;
    return TreeOr(customAi ? customAi : Settings().EnemyAI, AiSettings::FromAiLevel(aiLevel), MakeEmptyController);
}

ControllerMaker ControllerFactory::CreateCloneController(const Tree* customAi) {
    return TreeOr(customAi ? customAi : Settings().CloneAI, AiSettings::Default(), MakeEmptyController);
}

ControllerMaker ControllerFactory::CreateStarbaseController(const Tree* customAi, bool) {
    return TreeOr(customAi ? customAi : Settings().StarbaseAI, AiSettings::Default(), MakeEmptyController);
}

ControllerMaker ControllerFactory::CreateDroneController(Constructor::DroneBehaviour behaviour, float range,
                                                         bool improvedAi, const Tree* behaviorTree) {
    const bool isDefensive = behaviour == Constructor::DroneBehaviour::Defensive;
    if (!behaviorTree && !improvedAi)
        behaviorTree = isDefensive ? Settings().DefensiveDroneAI : Settings().OffensiveDroneAI;
    return TreeOr(behaviorTree, AiSettings::ForDrone(range), MakeEmptyController);
}

ControllerMaker ControllerFactory::CreateAutopilotController() {
    return TreeOr(Settings().AutopilotAI, AiSettings::Default(), MakeEmptyController);
}

const GameDatabase::CombatSettings& ControllerFactory::Settings() const {
    return _database.Settings<GameDatabase::CombatSettings>();
}

ControllerMaker ControllerFactory::TreeOr(const Tree*, AiSettings, ControllerMaker withoutTree) {
    return withoutTree;
}

} // namespace Combat
