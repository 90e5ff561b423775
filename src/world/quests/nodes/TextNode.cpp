#include "world/quests/nodes/TextNode.h"

#include "common/Trace.h"
#include "world/quests/QuestActionProcessor.h"

namespace Quests {

Node::Target TextNode::TryProcessEvent(const QuestEvent& event) {
    if (event.Type != QuestEventType::ActionButtonPressed) {
        if (!_isShut) Initialize();
        return {};
    }
    if (event.Dialog != this) return {};

    const auto& answer = _transitions.at(event.Answer);
    if (answer.Requirements.IsMet()) return answer.TargetNode;
    Common::Trace::LogError("TextNode: Requirements are not met - " + answer.ButtonText);
    return {};
}

bool TextNode::TryInvokeAction(QuestActionProcessor& processor) {
    _isPending = false;
    auto interaction = _describe();
    for (int i = 0; i < std::ssize(_transitions); ++i) {
        const auto& answer = _transitions[i];
        if (answer.Requirements.IsMet())
            interaction.Actions.push_back({.Event = QuestEvent::ButtonPressed(*this, i),
                                           .Text = answer.ButtonText,
                                           .Requirements = answer.Requirements,
                                           .Severity = answer.Severity,
                                           .Icon = answer.Icon});
    }
    _isShut = interaction.Actions.empty();
    if (_isShut) return false;
    processor.ShowUiDialog(interaction);
    return true;
}

bool TextNode::TryReopen() {
    if (!_isShut) return false;
    Initialize();
    return _isPending;
}

} // namespace Quests
