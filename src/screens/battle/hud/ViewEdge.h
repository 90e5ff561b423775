#pragma once

#include "combat/Forward.h"
#include "common/math/Vector2.h"

#include <vector>

namespace Engine {
class Control;
}

namespace Screens {

// The edge of the screen, where marks show the way to what lies outside the view.
class ViewEdge {
public:
    ViewEdge(const Engine::Control& screen, const Combat::Scene& scene) : _screen(screen), _scene(scene) {}

    // At the upper and the lower edge the marks make way for these controls, the outermost first.
    void KeepClearOf(const std::vector<const Engine::Control*>& controls) { _obstacles = controls; }

    // From the middle of the view, in halves of it: what lies beyond 1 along either axis is out of sight.
    Common::Vector2 ToView(Common::Vector2 worldPosition) const;
    // Where a mark stands that points in this direction. The place counts from the middle of the screen.
    Common::Vector2 Place(Common::Vector2 direction, Common::Vector2 halfSize) const;

private:
    const Engine::Control& _screen;
    const Combat::Scene& _scene;
    std::vector<const Engine::Control*> _obstacles;
};

// The greater of both distances.
float Reach(Common::Vector2 direction);

} // namespace Screens
