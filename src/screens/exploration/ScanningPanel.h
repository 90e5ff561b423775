#pragma once

#include "engine/controls/display/ProgressBar.h"
#include "screens/exploration/TimedPanel.h"

namespace Screens {

// The bar that fills while the ship stays over an objective. It closes with `Ok` when it is full, and with `Cancel`
// when the ship leaves.
class ScanningPanel : public TimedPanel {
public:
    explicit ScanningPanel(Engine::Context& scene);

protected:
    void Tick(float elapsedTime) override;

private:
    Engine::ProgressBar _progress{*this, "ScanProgress"};
    Text _percentage{*this, "Percentage"};
    Common::Subscription _undocked;
};

} // namespace Screens
