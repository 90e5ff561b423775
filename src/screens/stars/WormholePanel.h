#pragma once

#include "screens/stars/StarPanel.h"

namespace Screens {

// Offers the passage through a wormhole.
class WormholePanel : public StarPanel {
public:
    explicit WormholePanel(Engine::Context& context);

private:
    Button _enter{*this, "Enter"};
};

} // namespace Screens
