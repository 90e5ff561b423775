#pragma once

#include "engine/controls/interactive/Toggle.h"

namespace Gui {
class UiTheme;
}

namespace Screens {

// A skill in the skill tree, drawn as a round toggle around its icon.
class SkillTreeNode : public Engine::Toggle {
public:
    enum class State {
        Locked,    // No path of learnt skills leads to it.
        Reachable, // It is next to a learnt skill that is connected to the root.
        Learnt,
    };

    // The root cannot be selected, and its picture keeps its own colours.
    SkillTreeNode(const Engine::Sprite& icon, float radius, bool isRoot);

    float Radius() const { return _radius; }
    void SetState(State state, const Gui::UiTheme& theme);

private:
    void Paint(std::vector<Engine::Shape>& picture) override;
    bool Hits(Common::Vector2 point) const override { return point.Length() <= _radius; }

    const float _radius;
    const bool _isRoot;
    Engine::Picture& _symbol;
    State _state = State::Locked;
    Common::Color _glassColor, _rimColor;
};

} // namespace Screens
