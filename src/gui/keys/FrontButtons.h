#pragma once

#include "common/math/Vector2.h"

#include <string_view>
#include <vector>

namespace Engine {
class Control;
class ControlTree;
} // namespace Engine

namespace Gui {

// The buttons and sliders that keys can reach now: those of an open drop-down, or else of the front-most window. Panels
// that stand side by side count as one window, but one that Escape closes is left first. It is a snapshot, and holds
// only until the controls change.
class FrontButtons {
public:
    explicit FrontButtons(Engine::ControlTree& controls);

    const Engine::Control* Window() const { return _window; }
    bool WindowUses(std::string_view key) const;
    bool Contains(const Engine::Control* button) const;

    // Gives the button that the window suggests, or else the first one of its list or its tabs. It is null if there is
    // nothing to press.
    Engine::Control* Default() const;
    Engine::Control* Nearest(Common::Vector2 point) const;          // The same, if possible one in sight.
    Engine::Control* NearestSuggested(Common::Vector2 point) const; // It may be null.
    // Gives the next button in a direction along one axis, or `from` itself at the edge.
    Engine::Control* Neighbor(Engine::Control& from, Common::Vector2 direction) const;

    static bool IsInList(const Engine::Control* button);
    static bool IsSuggested(const Engine::Control& button); // It shines as the one that the player wants next.

private:
    bool AddWindows(Engine::Control& control); // It says whether one of them covers whatever lies behind it.
    void AddButtons(Engine::Control& control);
    bool IsInSight(const Engine::Control& button) const;

    Engine::ControlTree& _controls;
    const Engine::Control* _window = nullptr;
    std::vector<Engine::Control*> _buttons;
};

} // namespace Gui
