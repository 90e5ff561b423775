#include "screens/stars/WormholePanel.h"

#include "common/Trace.h"

namespace Screens {

WormholePanel::WormholePanel(Engine::Context& context) : StarPanel(context) {
    _enter.OnClick = [this] {
        Common::Trace::Log("WormholePanelViewModel.EnterButtonClicked");
        CurrentStar().Wormhole().Enter();
    };
}

} // namespace Screens
