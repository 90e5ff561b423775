#include "screens/settings/CombatSettings.h"

#include "services/GameSettings.h"

namespace Screens {

CombatSettings::CombatSettings(Form& window, std::string_view name, Engine::Context& context)
    : Form(window, name),
      _settings(context) {
    _cameraZoom.OnChanged = [this](float zoom) { _settings.CameraZoom = zoom; };
    _centerOnPlayer.OnChanged = [this](bool isOn) { _settings.CenterOnPlayer = isOn; };
    _showDamage.OnChanged = [this](bool isOn) { _settings.ShowDamage = isOn; };
    _enemyTransmissions.OnChanged = [this](bool isOn) { _settings.ShowEnemyMessages = isOn; };
}

void CombatSettings::Enabled() {
    _cameraZoom.SetSilently(_settings.CameraZoom);
    _centerOnPlayer.SetSilently(_settings.CenterOnPlayer);
    _showDamage.SetSilently(_settings.ShowDamage);
    _enemyTransmissions.SetSilently(_settings.ShowEnemyMessages);
}

} // namespace Screens
