#pragma once

#include "engine/controls/interactive/Button.h"
#include "engine/controls/interactive/Slider.h"
#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/layout/Form.h"

namespace Engine {
class Context;
}
namespace Services {
class GameSettings;
}

namespace Screens {

// The page for the camera of a battle and for what a battle shows.
class CombatSettings : public Engine::Form {
public:
    CombatSettings(Form& window, std::string_view name, Engine::Context& context);

    Engine::Button ConfigureControls{*this, "ConfigureControls"};

protected:
    void Enabled() override;

private:
    Services::GameSettings& _settings;

    Engine::Slider _cameraZoom{*this, "CameraZoom"};
    Engine::Toggle _centerOnPlayer{*this, "CenterOnPlayer"};
    Engine::Toggle _showDamage{*this, "ShowDamage"};
    Engine::Toggle _enemyTransmissions{*this, "EnemyTransmissions"};
};

} // namespace Screens
