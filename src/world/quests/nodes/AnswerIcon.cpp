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

const char* PaymentIcon(const LootModel* loot) {
    switch (loot ? loot->Loot.Type : LootItemType::None) {
    case LootItemType::SomeMoney:
    case LootItemType::Money: return "credits";
    case LootItemType::Fuel: return "fuel";
    case LootItemType::Stars: return "star";
    default: return "cargo";
    }
}

// A step that the player does not see, such as a change of relations, passes on to the next one.
const char* FindIcon(const QuestModel& quest, int id, int steps) {
    const auto node = std::ranges::find(quest.Nodes, id, &Node::Id);
    if (node == quest.Nodes.end() || steps == 0) return StoryIcon;
    switch (node->Type) {
    case NodeType::AttackFleet:
    case NodeType::AttackOccupants:
    case NodeType::AttackStarbase: return "battle";
    case NodeType::OpenShipyard: return "shipyard";
    case NodeType::OpenWorkshop: return "workshop";
    case NodeType::Trade: return "market";
    case NodeType::ReceiveItem: return "gift";
    case NodeType::RemoveItem: return PaymentIcon(node->Form.As<Node_RemoveItem>()->Loot);
    case NodeType::Retreat:
    case NodeType::FailQuest:
    case NodeType::CancelQuest: return "back";
    case NodeType::CompleteQuest: return "confirm";
    case NodeType::StartQuest: return "quests";
    default: break;
    }
    return node->Form.Visit([&](const auto& form) {
        if constexpr (std::is_base_of_v<NextNode, std::decay_t<decltype(form)>>)
            return FindIcon(quest, form.Transition, steps - 1);
        else
            return StoryIcon;
    });
}

} // namespace

Common::SpriteId AnswerIcon(const QuestModel& quest, int targetNode) {
    return {FindIcon(quest, targetNode, StepsAhead), Common::SpriteId::Type::GuiIcon};
}

} // namespace Quests
