#include "screens/stars/WormholePanel.h"

#include "common/Trace.h"
#include "world/encounters/Wormhole.h"

namespace Screens {

WormholePanel::WormholePanel(Engine::Context& context) : StarPanel(context) {
    _enter.OnClick = [this] {
        Common::Trace::Log("WormholePanelViewModel.EnterButtonClicked");
        Here<Galaxy::Wormhole>().Enter();
    };
}

} // namespace Screens
