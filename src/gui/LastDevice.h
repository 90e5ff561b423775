#pragma once

#include "common/Signal.h"
#include "engine/Context.h"

#include <string>
#include <string_view>

namespace Engine {
class Input;
}

namespace Services {
class Localization;
}

namespace Gui {

// What the player has used last. Hints name its keys, and the touch controls come and go with it. A mouse that only
// moves changes nothing.
//
// It ticks before the scenes and the controls, so a press already meets what is meant for its device.
class LastDevice : public Engine::Service {
public:
    enum class Kind { KeyboardAndMouse, Gamepad, Touch };

    explicit LastDevice(Engine::Context& context);

    Kind Get() const { return _kind; }
    bool IsTouch() const { return _kind == Kind::Touch; }
    Common::Event<> Changed;

    // A text that explains keys may have other forms: "$HowToFly", "$HowToFly_Gamepad" and "$HowToFly_Touch".
    std::string TextFor(std::string_view key, const Services::Localization& texts) const;

    void Tick(float elapsedTime) override;

private:
    const Engine::Input& _input;
    Kind _kind;
};

} // namespace Gui
