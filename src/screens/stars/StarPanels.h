#pragma once

namespace Gui {
class Stage;
}

namespace Screens {

// Adds the panels of the stars' objects to the star map's windows.
void AddStarPanels(Gui::Stage& stage);

} // namespace Screens
