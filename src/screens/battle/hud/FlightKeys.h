#pragma once

#include "engine/controls/scrolling/List.h"
#include "screens/battle/hud/ActionKey.h"

#include <span>

namespace Screens {

class KeyHints;

// The foot of the screen for a player with keys or a gamepad: a key for each action of the ship, and for a while how to
// fly it. Its layout is "Shared/FlightKeys".
class FlightKeys : public Engine::Form {
public:
    using Form::Form;

    void SetActions(std::span<const Engine::Sprite> icons);
    void SetNames(const KeyHints& keys);
    void ShowAction(std::size_t index, const ActionKey::State& state) { _actions.Rows().at(index)->Show(state); }

protected:
    void Tick(float elapsedTime) override;

private:
    static constexpr float HintTime = 10; // seconds; it fades during the last one

    float _hintTime = HintTime; // that is left

    Engine::Row _hint{*this, "HowToFly"};
    Engine::Row _byKeys{*this, "ByKeys"};
    Engine::Text _byGamepad{*this, "ByGamepad"};
    Engine::Text _byMouse{*this, "ByMouse"};
    Gui::KeyCap _left{*this, "LeftKey"};
    Gui::KeyCap _right{*this, "RightKey"};
    Gui::KeyCap _thrust{*this, "ThrustKey"};
    Gui::KeyCap _menu{*this, "MenuKey"};
    Engine::List<ActionKey, Engine::Row> _actions{*this, "Actions"};
};

} // namespace Screens
