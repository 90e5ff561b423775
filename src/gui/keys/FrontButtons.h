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
// that always stand side by side count as one window, but one that has opened beside them is left first. It is a
// snapshot, and holds only until the controls change.
class FrontButtons {
public:
    using Test = bool (*)(const Engine::Control* button);

    explicit FrontButtons(Engine::ControlTree& controls);

    const std::vector<Engine::Control*>& Windows() const { return _windows; } // the front-most one first
    unsigned Window() const;                                                  // the number of the rearmost one
    unsigned WindowOf(const Engine::Control& button) const;
    bool WindowUses(std::string_view key) const;
    bool IsInFlight() const { return WindowUses("<Gamepad>/buttonSouth"); } // Then keys steer the ship.

    // These are null if there is no such button.
    Engine::Control* Find(unsigned number) const;
    Engine::Control* Default() const; // the one that the window suggests, or else the first one of its list or its tabs
    Engine::Control* Nearest(Common::Vector2 point, Test isWanted) const; // if possible one in sight
    Engine::Control* InsteadOf(const Common::Rect& gone) const;           // for a button that was marked there
    // Gives the next button in a direction along one axis, or `from` itself at the edge.
    Engine::Control* Neighbor(Engine::Control& from, Common::Vector2 direction) const;

    Common::Rect PlaceOf(const Engine::Control& button) const; // where another one is looked for when it has gone

    static bool IsScrolledAway(const Engine::Control& button);
    static bool IsChoice(const Engine::Control* button);    // among others, so a press only chooses it
    static bool IsChosen(const Engine::Control* button);    // among others, so another press would not help
    static bool IsSuggested(const Engine::Control* button); // It shines alone, as what the player wants next.

private:
    bool AddWindows(Engine::Control& control); // It says whether one of them covers whatever lies behind it.
    void AddButtons(Engine::Control& control);
    bool IsInSight(const Engine::Control& button) const;

    Engine::ControlTree& _controls;
    std::vector<Engine::Control*> _windows, _buttons;
};

} // namespace Gui
