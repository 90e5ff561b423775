#pragma once

#include "gui/windows/Screen.h"
#include "screens/items/Wallet.h"

namespace Screens {

// A window that fills the screen: a back button and a title at the upper left, the player's wallet at the upper right.
//
//     <window id="CargoHold" use="Shared/LargeWindow" title="$CargoHoldTitle"> ...its panels... </window>
class LargeWindow : public Gui::Screen {
public:
    using Screen::Screen;

protected:
    Text _title{*this, "Title"};
    Wallet _wallet{*this, "Wallet"};
};

} // namespace Screens
