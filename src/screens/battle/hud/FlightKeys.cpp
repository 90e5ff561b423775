#include "screens/battle/hud/FlightKeys.h"

#include "screens/battle/hud/KeyHints.h"

#include <algorithm>

namespace Screens {

void FlightKeys::SetActions(std::span<const Engine::Sprite> icons) {
    _actions.Show(icons, [](ActionKey& key, const Engine::Sprite& icon) { key.Icon.Set(icon); });
}

void FlightKeys::SetNames(const KeyHints& keys) {
    for (std::size_t i = 0; i < _actions.Rows().size(); ++i) _actions.Rows()[i]->Key.Set(keys.Fire(i));
    _left.Set(keys.Left());
    _right.Set(keys.Right());
    _thrust.Set(keys.Thrust());
    _menu.Set(keys.Menu());
    _byKeys.SetActive(!keys.IsGamepad());
    _byGamepad.SetActive(keys.IsGamepad());
    _byMouse.SetActive(keys.CanUseMouse());
}

void FlightKeys::Tick(float elapsedTime) {
    _hintTime = std::max(_hintTime - elapsedTime, 0.0f);
    _hint.SetOpacity(std::min(_hintTime, 1.0f));
    _hint.SetActive(_hintTime > 0);
}

} // namespace Screens
