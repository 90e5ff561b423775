#pragma once

#include "combat/ai/tree/AiSettings.h"
#include "combat/ai/tree/MessageHub.h"
#include "database/records/Forward.h"
#include "engine/Context.h"

#include <memory>
#include <set>
#include <string>

namespace Services {
class Localization;
}

namespace Combat {

class BehaviorTreeController;

// Makes the pilots that fly by the database's behaviour trees. All that it makes in one battle can message each other.
class BehaviorTreeBuilder : public Engine::Service {
public:
    explicit BehaviorTreeBuilder(Engine::Context& scene);

    // It answers null for a tree that can't be built. Each fault of a tree is logged once in a battle.
    std::unique_ptr<BehaviorTreeController> Build(Ship& ship, const GameDatabase::BehaviorTreeModel& model,
                                                  AiSettings settings);

private:
    void Report(const GameDatabase::BehaviorTreeModel& model, const std::string& fault);

    const Services::Localization& _localization;
    BehaviorTree::MessageHub _messageHub;
    std::set<std::string> _reported;
};

} // namespace Combat
