#pragma once

#include "combat/ai/input/Keyboard.h"
#include "engine/Context.h"
#include "services/InputActions.h"

namespace Services {
class GameSettings;
}

namespace Combat {

// Reads the keyboard and the gamepad once a frame. It follows a change of the player's keys at once.
class InputSystemKeyboard : public Engine::Service, public Keyboard {
public:
    explicit InputSystemKeyboard(Engine::Context& scene);
    void Initialize() override;
    void Tick(float elapsedTime) override;

private:
    void OnKeyBindingsChanged(std::string_view config);

    const Services::GameSettings& _settings;
    Services::InputActions _actions;
    Common::Subscription _keyBindingsChanged;
};

} // namespace Combat
