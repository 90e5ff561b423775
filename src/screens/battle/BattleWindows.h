#pragma once

namespace Gui {
class Stage;
}

namespace Screens {

// Lists the windows of the combat scene.
void AddBattleWindows(Gui::Stage& stage);

} // namespace Screens
