#pragma once

#include "engine/controls/interactive/Toggle.h"
#include "gui/windows/Window.h"

namespace Gui {

// Keeps a panel open for as long as any toggle of the group is on. The panel must outlive the group.
inline void OpenWhileChosen(Window& panel, Engine::ToggleGroup& group) {
    group.OnChanged = [&panel](int index) { index >= 0 ? panel.Open({}) : panel.Close(WindowExitCode::Ok); };
}

} // namespace Gui
