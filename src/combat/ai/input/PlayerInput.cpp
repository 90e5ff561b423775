#include "combat/ai/input/PlayerInput.h"

#include "combat/ai/input/InputSystemKeyboard.h"
#include "combat/ai/input/InputSystemMouse.h"

namespace Combat {

void AddPlayerInput(Engine::Context& scene, Engine::ControlTree& screen) {
    scene.Add<ScreenControls>();
    scene.Get<ScreenControls>().Tree = &screen;
    scene.Add<InputSystemKeyboard, Keyboard>();
    scene.Add<InputSystemMouse, Mouse>();
}

} // namespace Combat
