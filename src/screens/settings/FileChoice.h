#pragma once

#include "engine/platform/FileDialog.h"
#include "gui/windows/GuiManager.h"

namespace Screens {

// Asks for files in the device's dialog, which answers in a later frame. Meanwhile a window covers the settings, so
// that the mod and the game that asked are still there for the answer. The dialog closes with the page, which can be
// leaving already when it asks.
class FileChoice {
public:
    explicit FileChoice(Engine::Context& context) : _windows(context), _dialog(context) {}
    ~FileChoice() { _dialog.Close(); }

    // Lets the player choose a file. If he changes his mind, nothing more happens.
    void PickFile(Engine::FileDialog::Receiver receiver);

    // For whoever opens the dialog himself.
    void Begin();
    void End();

private:
    Gui::GuiManager& _windows;
    Engine::FileDialog& _dialog;
};

} // namespace Screens
