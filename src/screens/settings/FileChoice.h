#pragma once

#include "gui/windows/GuiManager.h"

namespace Screens {

// The device's file dialog answers in a later frame. Meanwhile this window covers the settings, so that the page, the
// mod and the game that asked are still there for the answer.
inline constexpr auto FileChoiceWindow = "FileChoiceWindow";

inline void BeginFileChoice(Gui::GuiManager& windows) {
    windows.OpenWindow(FileChoiceWindow);
}

inline void EndFileChoice(Gui::GuiManager& windows) {
    windows.FindWindow(FileChoiceWindow)->Close(Gui::WindowExitCode::Ok);
}

} // namespace Screens
