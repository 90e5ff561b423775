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

    void Tick(float elapsedTime) override;
    void Draw(Engine::Canvas& canvas) override;

private:
    struct Key;
    struct HeldKey {
        const KeyNavigator::Key* Key;
        double RepeatsAt;
        unsigned Target = 0; // the number of the button that it will press, or of the window that it will leave
    };
    struct Spot {
        unsigned Button, Window; // their numbers, as both may be gone
        Common::Rect Place;      // where the button was last
    };

    // What lies under the mark.
    struct Sight {
        unsigned Window = 0, Button = 0; // their numbers
        double ShownAt = 0;              // when the button came to light
        bool operator==(const Sight&) const = default;
    };

    void OnOpened(const std::string& window);
    void Press(const Key& key, bool isRepeated = false);
    void Release(const HeldKey& held);
    std::vector<Spot>::iterator SpotIn(const FrontButtons& front);
    Engine::Control* Marked(const FrontButtons& front);
    Engine::Control* Follow(const FrontButtons& front);
    void MoveTo(Engine::Control& button, const FrontButtons& front);

    Engine::Input& _input;
    Interface& _interface;
    GuiManager& _windows;

    bool _isInUse = false;
    std::optional<HeldKey> _held;
    Sight _seen;
    double _cameAt = -1;      // when something last came under the mark that another press must not meet
    std::vector<Spot> _trail; // what the player has marked last, in each window that lies under the next one
    std::optional<Common::Rect> _mark;
    Common::Subscription _windowOpened;
};

} // namespace Gui
