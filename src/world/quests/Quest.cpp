#include "world/quests/Quest.h"

#include "common/Failures.h"
#include "common/Trace.h"
#include "world/galaxy/regions/Region.h"
#include "world/quests/nodes/NodeBuilder.h"
#include "world/quests/nodes/TerminalNode.h"
#include "world/quests/QuestInfo.h"
#include "world/quests/QuestWorld.h"

using Common::Trace;
using GameDatabase::QuestModel;
using GameDatabase::QuestType;

namespace Quests {
namespace {

constexpr int ErrorNodeId = -1;
constexpr int MostMovesAtOnce = 99;

} // namespace

std::shared_ptr<Quest> Quest::Create(const QuestModel& model, int starId, int seed, NodeId firstNode,
                                     const QuestWorld& world) {
    if (model.Nodes.empty()) {
        Trace::LogError("QuestBuilder: quest has no nodes - " + std::to_string(model.Id.Value) + " " + model.Name);
        return nullptr;
    }
    const QuestInfo info{.QuestModel = &model,
                         .Faction = &world.RegionOf(starId).Faction(),
                         .StarId = starId,
                         .Level = model.Level > 0 ? model.Level : world.StarLevel(starId),
                         .Seed = seed,
                         .StartTime = world.QuestStartTime(model, starId)};
    try {
        auto quest = std::make_shared<Quest>(model, starId, seed, BuildNodes(info, world));
        quest->Enter(quest->_nodes.contains(firstNode) ? firstNode : quest->_nodes.begin()->first);
        quest->Proceed();
        return quest;
    } catch (const GameDatabase::DatabaseException& error) {
        Trace::LogError("QuestBuilder: " + std::string(error.what()) + " - " + model.Name);
        return nullptr;
    }
}

Quest::Quest(const QuestModel& model, int starId, int seed, Nodes nodes)
    : _model(model),
      _starId(starId),
      _seed(seed),
      _nodes(std::move(nodes)) {
    Abort(); // It has no way until it enters a node.
}

int Quest::Id() const {
    return _model.Id.Value;
}

bool Quest::IsCancellable() const {
    return _model.QuestType == QuestType::Common || _model.QuestType == QuestType::Singleton || IsTemporary();
}

bool Quest::IsTemporary() const {
    return _model.QuestType == QuestType::Temporary;
}

bool Quest::IsFactionMission(int starId) const {
    return _model.StartCondition == GameDatabase::StartCondition::FactionMission && _starId == starId;
}

bool Quest::TryProcessEvent(const QuestEvent& event) {
    const auto moves = _moves;
    const auto target = _activeNode->TryProcessEvent(event);
    if (!target || moves != _moves) return false;
    Enter(*target);
    Proceed();
    return true;
}

bool Quest::TryInvokeAction(QuestActionProcessor& processor) {
    try {
        if (!_activeNode->TryInvokeAction(processor)) return false;
    } catch (const std::exception& error) {
        // Otherwise the quest would wait for ever for an answer or a battle that never comes.
        Common::LogFailure("Quest " + _model.Name, error);
        Abort();
    }
    Proceed();
    return true;
}

void Quest::Abort() {
    static TerminalNode errorNode(ErrorNodeId, QuestStatus::Error);
    _activeNode = &errorNode;
    _activeNodeId = ErrorNodeId;
    ++_moves;
}

void Quest::Enter(NodeId id) {
    const auto node = _nodes.find(id);
    if (node == _nodes.end()) return Abort();
    _activeNode = node->second.get();
    _activeNodeId = id;
    ++_moves;
    _activeNode->Initialize();
}

void Quest::Proceed() {
    for (int count = 0; count <= MostMovesAtOnce; ++count) {
        const auto moves = _moves;
        const auto target = _activeNode->TryProceed();
        if (!target || moves != _moves) return;
        Enter(*target);
    }
    Trace::LogError("Quest - infinite loop");
    Abort();
}

} // namespace Quests
