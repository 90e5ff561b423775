#pragma once

#include "world/encounters/QuestEvent.h"
#include "world/quests/nodes/ActionNode.h"

namespace Quests {

// Starts a battle and goes on by its result.
class BattleNode : public Node {
public:
    BattleNode(std::string name, ActionNode::Action attack, NodeId victory, NodeId defeat)
        : _name(std::move(name)),
          _attack(std::move(attack)),
          _victory(victory),
          _defeat(defeat) {}

    QuestStatus Status() const override { return Waiting(!_isStarted); }
    std::string GetRequirementsText(const Services::Localization&) const override { return _name; }

    void Initialize() override { _isStarted = false; }
    Target TryProcessEvent(const QuestEvent& event) override {
        if (!_isStarted || event.Type != QuestEventType::CombatCompleted) return {};
        return event.IsVictory ? _victory : _defeat;
    }
    bool TryInvokeAction(QuestActionProcessor& processor) override {
        if (std::exchange(_isStarted, true)) return false;
        _attack(processor);
        return true;
    }

private:
    std::string _name;
    ActionNode::Action _attack;
    NodeId _victory;
    NodeId _defeat;
    bool _isStarted = false;
};

} // namespace Quests
