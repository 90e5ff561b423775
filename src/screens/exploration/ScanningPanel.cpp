#include "screens/exploration/ScanningPanel.h"

#include "services/scenes/Messenger.h"

namespace Screens {

constexpr float ScanTime = 6; // seconds

ScanningPanel::ScanningPanel(Engine::Context& scene) : TimedPanel(scene, ScanTime) {
    _undocked = scene.Get<Services::Messenger>().AddListener<Services::EventType::PlayerShipUndocked>(
        [this](int) { Close(Gui::WindowExitCode::Cancel); });
}

void ScanningPanel::Tick(float elapsedTime) {
    TimedPanel::Tick(elapsedTime);
    _progress.Set(Progress());
    _percentage.Set(std::to_string(static_cast<int>(Progress() * 100)) + "%");
}

} // namespace Screens
