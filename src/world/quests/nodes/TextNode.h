#pragma once

#include "world/quests/nodes/BranchNode.h"
#include "world/quests/UserInteraction.h"

#include <functional>

namespace Quests {

// A dialog. It is shown as soon as one of its answers is open, and waits for the player to choose.
class TextNode : public BranchNode {
public:
    // `describe` gives everything but the answers.
    TextNode(std::function<UserInteraction()> describe, std::vector<Transition> answers)
        : BranchNode(std::move(answers)),
          _describe(std::move(describe)) {}

    QuestStatus Status() const override { return Waiting(_isPending); }

    void Initialize() override {
        _isPending = FirstOpenTransition() != nullptr;
        _isShut = !_isPending;
    }
    Target TryProcessEvent(const QuestEvent& event) override;
    bool TryInvokeAction(QuestActionProcessor& processor) override;
    bool TryReopen() override;

private:
    std::function<UserInteraction()> _describe;
    bool _isPending = false;
    bool _isShut = false; // None of its answers was open when it was last its turn.
};

} // namespace Quests
