#include "world/quests/nodes/NodeBuilder.h"

#include "common/math/Wrap.h"
#include "world/galaxy/regions/Region.h"
#include "world/quests/nodes/ActionNode.h"
#include "world/quests/nodes/AnswerIcon.h"
#include "world/quests/nodes/BattleNode.h"
#include "world/quests/nodes/RandomNode.h"
#include "world/quests/nodes/SwitchNode.h"
#include "world/quests/nodes/TerminalNode.h"
#include "world/quests/nodes/TextNode.h"
#include "world/quests/QuestActionProcessor.h"
#include "world/quests/QuestInfo.h"
#include "world/quests/QuestWorld.h"
#include "world/quests/requirements/RequirementBuilder.h"

#include <algorithm>

namespace Records = GameDatabase;

namespace Quests {
namespace {

using Made = std::unique_ptr<Node>;

Defenders DefendersIn(const Records::Node_ShowDialog& node, const Records::QuestModel& quest) {
    if (quest.StartCondition == Records::StartCondition::LocalEncounter) return Defenders::Occupants;
    const auto isAttack = [&](const auto& answer) { return LeadsToStarbaseBattle(quest, answer.TargetNode); };
    return std::ranges::any_of(node.Actions, isAttack) ? Defenders::StarBase : Defenders::None;
}

// One overload for each kind of record. The nodes outlive it, so no action may capture `this`. Records live as long as
// the database.
class Builder {
public:
    Builder(int id, const QuestInfo& quest, const QuestWorld& world) : _id(id), _quest(quest), _world(&world) {}

    Made operator()(const Records::Node_Undefined&) const { return End(QuestStatus::Error); }
    Made operator()(const Records::Node_ComingSoon&) const { return End(QuestStatus::InProgress); }
    Made operator()(const Records::Node_CompleteQuest&) const { return End(QuestStatus::Completed); }
    Made operator()(const Records::Node_FailQuest&) const { return End(QuestStatus::Failed); }
    Made operator()(const Records::Node_CancelQuest&) const { return End(QuestStatus::Cancelled); }

    Made operator()(const Records::Node_ShowDialog& node) const {
        std::vector<Transition> answers;
        for (const auto& action : node.Actions) {
            const bool isDangerous = LeadsToBattle(*_quest.QuestModel, action.TargetNode);
            answers.push_back({.Requirements = BuildRequirement(action.Requirement, _quest, *_world),
                               .TargetNode = action.TargetNode,
                               .ButtonText = action.ButtonText,
                               .Icon = AnswerIcon(*_quest.QuestModel, action.TargetNode),
                               .Severity = isDangerous ? Severity::Danger : Severity::Info});
        }
        const auto describe = [&node, quest = _quest, world = _world] {
            return UserInteraction{.Message = node.Message,
                                   .CharacterName = node.Character ? node.Character->Name : "",
                                   .CharacterAvatar = node.Character ? node.Character->AvatarIcon : Common::SpriteId(),
                                   .RequiredView = node.RequiredView,
                                   .Loot = world->CreateLoot(node.Loot, quest),
                                   .EnemyData = world->CreateEnemy(node.Enemy, quest),
                                   .Defenders = DefendersIn(node, *quest.QuestModel)};
        };
        return std::make_unique<TextNode>(describe, std::move(answers));
    }

    Made operator()(const Records::Node_Switch& node) const {
        return std::make_unique<SwitchNode>(node.Message, Branches(node), DefaultNode(node));
    }
    Made operator()(const Records::Node_Random& node) const {
        const int seed = Common::Wrap(std::int64_t(_id) + _quest.Seed);
        return std::make_unique<RandomNode>(node.Message, Branches(node), DefaultNode(node), seed);
    }
    Made operator()(const Records::Node_Condition& node) const {
        if (node.Transitions.empty())
            throw Records::DatabaseException("condition " + std::to_string(_id) + " has no transition");
        return std::make_unique<SwitchNode>(node.Message, std::vector{Branch(node.Transitions[0])}, Node::Target());
    }

    Made operator()(const Records::Node_AttackFleet& node) const {
        if (!node.Enemy) return End(QuestStatus::Error);
        return Battle("AttackFleet", node, [&node, quest = _quest, world = _world](auto& game) {
            game.StartCombat(world->CreateEnemy(node.Enemy, quest), world->CreateLoot(node.Loot, quest));
        });
    }
    Made operator()(const Records::Node_AttackOccupants& node) const {
        return Battle("AttackOccupants", node, [star = _quest.StarId](auto& game) { game.AttackOccupants(star); });
    }
    Made operator()(const Records::Node_AttackStarbase& node) const {
        return Battle("AttackStarbase", node, [star = _quest.StarId](auto& game) { game.AttackStarbase(star); });
    }

    Made operator()(const Records::Node_Retreat& node) const {
        return Interrupt(node, [](auto& game) { game.Retreat(); });
    }
    Made operator()(const Records::Node_DestroyOccupants& node) const { return Suppress(node, true); }
    Made operator()(const Records::Node_SuppressOccupants& node) const { return Suppress(node, false); }

    Made operator()(const Records::Node_ReceiveItem& node) const {
        return Act(node, WithLoot(node, [](auto&, const Loot& loot) { loot.Give(); }));
    }
    Made operator()(const Records::Node_RemoveItem& node) const {
        return Act(node, WithLoot(node, [](auto&, const Loot& loot) { loot.Remove(); }));
    }
    Made operator()(const Records::Node_Trade& node) const {
        return Interrupt(node, WithLoot(node, [](auto& game, const Loot& loot) { game.StartTrading(loot); }));
    }

    Made operator()(const Records::Node_StartQuest& node) const {
        const int seed = _quest.QuestModel->UseRandomSeed ? Common::PcgRandom().Next() : _id;
        return Act(node, [&node, seed](auto& game) { game.StartQuest(node.Quest, seed); });
    }

    Made operator()(const Records::Node_OpenShipyard& node) const {
        return Interrupt(node, [&node, level = Level(node)](auto& game) { game.OpenShipyard(*node.Faction, level); });
    }
    Made operator()(const Records::Node_OpenWorkshop& node) const {
        return Interrupt(node, [&node, level = Level(node)](auto& game) { game.OpenWorkshop(*node.Faction, level); });
    }

    Made operator()(const Records::Node_SetCharacterRelations& node) const { return CharacterRelations(node, false); }
    Made operator()(const Records::Node_ChangeCharacterRelations& node) const { return CharacterRelations(node, true); }
    Made operator()(const Records::Node_SetFactionRelations& node) const { return FactionRelations(node, false); }
    Made operator()(const Records::Node_ChangeFactionRelations& node) const { return FactionRelations(node, true); }
    Made operator()(const Records::Node_SetFactionStarbasePower& node) const { return StarbasePower(node, false); }
    Made operator()(const Records::Node_ChangeFactionStarbasePower& node) const { return StarbasePower(node, true); }
    Made operator()(const Records::Node_CaptureStarBase& node) const { return Capture(node, true); }
    Made operator()(const Records::Node_LiberateStarBase& node) const { return Capture(node, false); }
    Made operator()(const Records::Node_ChangeFaction& node) const {
        return Act(node, [&node, base = BaseStar()](auto& game) { game.ChangeFaction(base, *node.Faction); });
    }

private:
    int BaseStar() const { return _world->RegionOf(_quest.StarId).HomeStar(); }
    int Level(const Records::StationVisit& node) const {
        return node.Level > 0 ? node.Level : _world->StarLevel(_quest.StarId);
    }

    Transition Branch(const Records::NodeTransition& transition) const {
        return {BuildRequirement(transition.Requirement, _quest, *_world), transition.TargetNode, transition.Weight};
    }
    std::vector<Transition> Branches(const Records::NodeBranches& node) const {
        std::vector<Transition> branches;
        for (const auto& transition : node.Transitions) branches.push_back(Branch(transition));
        return branches;
    }
    // A default that names no node is no error: the quest waits.
    Node::Target DefaultNode(const Records::NodeBranches& node) const {
        const NodeId id = node.DefaultTransition;
        const auto isIt = [id](const Records::Node& other) { return NodeId(other.Id) == id; };
        return std::ranges::any_of(_quest.QuestModel->Nodes, isIt) ? id : Node::Target();
    }

    Made End(QuestStatus status) const { return std::make_unique<TerminalNode>(_id, status); }
    static Made Act(const Records::NextNode& node, ActionNode::Action action) {
        return std::make_unique<ActionNode>(std::move(action), node.Transition, false);
    }
    static Made Interrupt(const Records::NextNode& node, ActionNode::Action action) {
        return std::make_unique<ActionNode>(std::move(action), node.Transition, true);
    }
    static Made Battle(const char* name, const Records::BattleOutcome& node, ActionNode::Action attack) {
        return std::make_unique<BattleNode>(name, std::move(attack), node.VictoryTransition, node.FailureTransition);
    }

    template <class Record, class Use> ActionNode::Action WithLoot(const Record& node, Use use) const {
        return [&node, use, quest = _quest, world = _world](auto& game) {
            use(game, world->CreateLoot(node.Loot, quest));
        };
    }
    Made Suppress(const Records::NextNode& node, bool destroy) const {
        return Act(node, [star = _quest.StarId, destroy](auto& game) { game.SuppressOccupants(star, destroy); });
    }
    Made Capture(const Records::NextNode& node, bool capture) const {
        return Act(node, [base = BaseStar(), capture](auto& game) { game.CaptureStarBase(base, capture); });
    }
    template <class Record> Made CharacterRelations(const Record& node, bool additive) const {
        if (!node.Character) return End(QuestStatus::Error);
        return Act(node, [&node, additive](auto& game) {
            game.SetCharacterRelations(node.Character->Id.Value, node.Value, additive);
        });
    }
    template <class Record> Made FactionRelations(const Record& node, bool additive) const {
        return Act(node, [&node, base = BaseStar(), additive](auto& game) {
            game.SetFactionRelations(base, node.Value, additive);
        });
    }
    template <class Record> Made StarbasePower(const Record& node, bool additive) const {
        return Act(node, [&node, base = BaseStar(), additive](auto& game) {
            game.SetFactionStarbasePower(base, node.Value, additive);
        });
    }

    int _id;
    const QuestInfo& _quest;
    const QuestWorld* _world;
};

} // namespace

Nodes BuildNodes(const QuestInfo& quest, const QuestWorld& world) {
    Nodes nodes;
    for (const auto& record : quest.QuestModel->Nodes)
        if (!nodes.emplace(record.Id, record.Form.Visit(Builder(record.Id, quest, world))).second)
            throw Records::DatabaseException("two nodes have the id " + std::to_string(record.Id));
    return nodes;
}

} // namespace Quests
