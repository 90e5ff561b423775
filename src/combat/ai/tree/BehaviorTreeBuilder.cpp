#include "combat/ai/tree/BehaviorTreeBuilder.h"

#include "combat/ai/tree/BehaviorTreeController.h"
#include "combat/ai/tree/NodeBuilder.h"
#include "common/Trace.h"
#include "services/text/Localization.h"

#include <exception>
#include <utility>

namespace Combat {

BehaviorTreeBuilder::BehaviorTreeBuilder(Engine::Context& scene) : _localization(scene) {}

std::unique_ptr<BehaviorTreeController>
BehaviorTreeBuilder::Build(Ship& ship, const GameDatabase::BehaviorTreeModel& model, AiSettings settings) {
    BehaviorTree::ShipWeaponList weapons(ship, settings.AiLevel);
    BehaviorTree::NodeBuilder builder(ship, weapons, settings, _messageHub, _localization);
    try {
        auto root = builder.Build(model);
        if (const auto* tree = builder.RecursiveTree()) Report(*tree, "It contains itself");
        return std::make_unique<BehaviorTreeController>(ship, std::move(weapons), std::move(root));
    } catch (const std::exception& error) {
        Report(model, error.what());
        return nullptr;
    }
}

void BehaviorTreeBuilder::Report(const GameDatabase::BehaviorTreeModel& model, const std::string& fault) {
    const auto line = "Behavior tree " + std::to_string(model.Id.Value) + ": " + fault;
    if (_reported.insert(line).second) Common::Trace::LogError(line);
}

} // namespace Combat
