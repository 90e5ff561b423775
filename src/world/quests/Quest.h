#pragma once

#include "database/records/Forward.h"
#include "world/quests/nodes/Node.h"

#include <memory>

namespace Quests {

class QuestWorld;

// A quest under way: a record at a star with a seed, and the node that it has reached. It moves on by itself as far as
// it can, and then waits for an event or for its turn to act.
class Quest {
public:
    // It begins at that node, or else at its lowest. A record that can't be built is logged and gives no quest.
    static std::shared_ptr<Quest> Create(const GameDatabase::QuestModel& model, int starId, int seed, NodeId firstNode,
                                         const QuestWorld& world);
    Quest(const GameDatabase::QuestModel& model, int starId, int seed, Nodes nodes);

    const GameDatabase::QuestModel& Model() const { return _model; }
    int Id() const;
    int StarId() const { return _starId; }
    int Seed() const { return _seed; }
    int ActiveNodeId() const { return _activeNodeId; } // -1 once it has lost its way

    QuestStatus Status() const { return _activeNode->Status(); }
    std::vector<int> Beacons() const { return _activeNode->Beacons(); } // the stars to fly to
    std::string GetRequirementsText(const Services::Localization& texts) const {
        return _activeNode->GetRequirementsText(texts);
    }

    bool IsAboutToInterrupt() const { return _activeNode->Interrupts(); } // with a retreat or a shop
    bool IsCancellable() const;
    bool IsTemporary() const; // The session never hears of such a quest.
    bool IsFactionMission(int starId) const;

    // These say whether anything has happened.
    bool TryProcessEvent(const QuestEvent& event);
    bool TryInvokeAction(QuestActionProcessor& processor);
    bool TryReopen() { return _activeNode->TryReopen(); }
    void Abort(); // It ends as an error.

private:
    void Enter(NodeId id);
    void Proceed();

    const GameDatabase::QuestModel& _model;
    int _starId;
    int _seed;
    Nodes _nodes;
    Node* _activeNode = nullptr;
    int _activeNodeId = 0;
    unsigned _moves = 0; // Asking a node can fire events that move this quest meanwhile. This count shows it.
};

} // namespace Quests
