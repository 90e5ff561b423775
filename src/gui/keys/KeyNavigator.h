#pragma once

#include "common/math/Vector2.h"
#include "common/Signal.h"
#include "engine/Context.h"

#include <optional>
#include <string>
#include <vector>

namespace Engine {
class Control;
class Input;
} // namespace Engine

namespace Gui {

class FrontButtons;
class GuiManager;
class Interface;

// Works the windows without a pointer. The arrow keys, the d-pad and the left stick move a mark among the buttons of
// the front-most window, on and on while they are held. Enter and the gamepad's lower button press the marked one, and
// its right button, Start and Select escape. The mark comes with the first such key and goes when a pointer is used.
//
// It ticks after the controls, so it sees no key that one of them has used. A window keeps keys as a `KeyUser`.
class KeyNavigator : public Engine::Service {
public:
    explicit KeyNavigator(Engine::Context& context);

    const std::optional<Common::Rect>& Mark() const { return _mark; } // It is in screen units.

    void Tick(float elapsedTime);
    void Draw(Engine::Canvas& canvas);

private:
    struct Key;
    struct HeldKey {
        const KeyNavigator::Key* Key;
        const Engine::Control* Window;
    };
    struct MarkedSpot {
        Engine::Control* Button; // It may be gone, so it is only compared.
        const Engine::Control* Window;
        Common::Rect Place;                // where it was last
        bool IsNew = true;                 // until a key is pressed, as lists fill after their window has opened
        bool IsStandIn = false;            // The nearest one, until a key is pressed, as a panel may only be changing.
        Engine::Control* Chosen = nullptr; // the row of a list that the mark has left, perhaps for what acts on it
    };
    struct FoundButton {
        const Engine::Control* Button; // It is null if there is nothing to mark.
        unsigned Revision;             // of the control tree when it was searched
    };

    void Forget();
    void OnOpened(const std::string& window);
    void RepeatMove();
    void OnPressed(const Key& key, bool isRepeated = false);
    void MoveMark(Engine::Control& to);
    void OnReleased(const HeldKey& held);
    Engine::Control* MarkedButton(const FrontButtons& buttons);
    void PlaceMark();

    Engine::Input& _input;
    Interface& _interface;
    GuiManager& _windows;

    bool _isInUse = false;
    bool _takesOver = false; // from a pointer, with the next tick
    bool _wasWriting = false;
    std::optional<HeldKey> _held;
    const Key* _moving = nullptr; // the key that moves the mark on
    double _nextMove = 0;
    std::vector<MarkedSpot> _marked; // in each window that lies under the next one
    std::optional<FoundButton> _found;
    std::optional<Common::Rect> _mark;
    Common::Subscription _sceneLoaded, _windowOpened;
};

} // namespace Gui
