#pragma once

namespace Gui {
class Stage;
}

namespace Screens {

// Lists the windows of the exploration scene.
void AddExplorationWindows(Gui::Stage& stage);

} // namespace Screens
