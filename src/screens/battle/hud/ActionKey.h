#pragma once

#include "engine/controls/display/Picture.h"
#include "gui/keys/KeyCap.h"
#include "gui/widgets/Widget.h"

namespace Screens {

// One action of the ship, for a player with keys or a gamepad: its icon, its key, and how far it has recharged. It
// fills from the left, with a line at its foot. It can't be pressed.
class ActionKey : public Gui::Widget {
public:
    struct State {
        float Charge = 1; // from 0, just used, to 1, ready
        bool IsHeld = false;
        bool operator==(const State&) const = default;
    };

    Engine::Picture Icon{*this, "Icon"};
    Gui::KeyCap Key{*this, "Key"};

    void Show(const State& state);

protected:
    void Paint(std::vector<Engine::Shape>& picture) override;

private:
    bool IsReady() const { return _state.Charge >= 1; }

    State _state;
};

} // namespace Screens
