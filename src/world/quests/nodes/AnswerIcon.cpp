#include "world/quests/nodes/AnswerIcon.h"

#include "database/records/Loot.h"
#include "database/records/Quests.h"

#include <algorithm>
#include <type_traits>

using namespace GameDatabase;

namespace Quests {
namespace {

constexpr int StepsAhead = 8; // Further on, the answer is no longer the reason.
constexpr auto StoryIcon = "right";

bool IsBattle(NodeType type) {
    return type == NodeType::AttackFleet || type == NodeType::AttackOccupants || type == NodeType::AttackStarbase;
}

const char* PaymentIcon(const LootModel* loot) {
    switch (loot ? loot->Loot.Type : LootItemType::None) {
    case LootItemType::SomeMoney:
    case LootItemType::Money: return "credits";
    case LootItemType::Fuel: return "fuel";
    case LootItemType::Stars: return "star";
    default: return "cargo";
    }
}

// It is null for a step that has no icon of its own.
const char* IconOf(const Node& node) {
    if (IsBattle(node.Type)) return "battle";
    switch (node.Type) {
    case NodeType::OpenShipyard: return "shipyard";
    case NodeType::OpenWorkshop: return "workshop";
    case NodeType::Trade: return "market";
    case NodeType::ReceiveItem: return "gift";
    case NodeType::RemoveItem: return PaymentIcon(node.Form.As<Node_RemoveItem>()->Loot);
    case NodeType::Retreat:
    case NodeType::FailQuest:
    case NodeType::CancelQuest: return "back";
    case NodeType::CompleteQuest: return "confirm";
    case NodeType::StartQuest: return "quests";
    default: return nullptr;
    }
}

// A step that the player does not see, such as a change of relations, passes on to the next one. It gives null where
// the story goes on.
const Node* FindConsequence(const QuestModel& quest, int id, int steps = StepsAhead) {
    const auto node = std::ranges::find(quest.Nodes, id, &Node::Id);
    if (node == quest.Nodes.end() || steps == 0) return nullptr;
    if (IconOf(*node)) return &*node;
    return node->Form.Visit([&](const auto& form) -> const Node* {
        if constexpr (std::is_base_of_v<NextNode, std::decay_t<decltype(form)>>)
            return FindConsequence(quest, form.Transition, steps - 1);
        else
            return nullptr;
    });
}

} // namespace

Common::SpriteId AnswerIcon(const QuestModel& quest, int targetNode) {
    const auto* consequence = FindConsequence(quest, targetNode);
    return {consequence ? IconOf(*consequence) : StoryIcon, Common::SpriteId::Type::GuiIcon};
}

bool LeadsToBattle(const QuestModel& quest, int targetNode) {
    const auto* consequence = FindConsequence(quest, targetNode);
    return consequence && IsBattle(consequence->Type);
}

bool LeadsToStarbaseBattle(const QuestModel& quest, int targetNode) {
    const auto* consequence = FindConsequence(quest, targetNode);
    return consequence && consequence->Type == NodeType::AttackStarbase;
}

} // namespace Quests
