#pragma once

#include "engine/platform/FileDialog.h"
#include "gui/windows/GuiManager.h"

#include <utility>

namespace Screens {

// The device's file dialog answers in a later frame. Meanwhile this window covers the settings, so that the page, the
// mod and the game that asked are still there for the answer.
inline constexpr auto FileChoiceWindow = "FileChoiceWindow";

inline void BeginFileChoice(Gui::GuiManager& windows) {
    windows.OpenWindow(FileChoiceWindow);
}

inline void EndFileChoice(Gui::GuiManager& windows, const Engine::FileDialog& dialog) {
    windows.FindWindow(FileChoiceWindow)->Close(Gui::WindowExitCode::Ok);
    if (dialog.IsMissing()) windows.ShowMessageBox("$NoFileDialog");
}

// Lets the player choose a file. If he changes his mind, nothing more happens.
inline void ChooseFile(Gui::GuiManager& windows, Engine::FileDialog& dialog, Engine::FileDialog::Receiver receiver) {
    const auto chosen = [&windows, &dialog, receiver = std::move(receiver)](const std::filesystem::path& file) {
        EndFileChoice(windows, dialog);
        if (!file.empty()) receiver(file);
    };
    BeginFileChoice(windows);
    if (!dialog.PickFile(chosen)) EndFileChoice(windows, dialog);
}

} // namespace Screens
