#pragma once

#include "gui/windows/Window.h"

#include <initializer_list>
#include <vector>

namespace Gui {

// Panels that share one side of the screen, so that at most one of them is open.
class SidePanels {
public:
    SidePanels(std::initializer_list<Window*> panels) : _panels(panels) {}

    void Toggle(Window& panel) { panel.IsVisible() ? panel.Close(WindowExitCode::Ok) : Open(panel); }

    void Open(Window& chosen) {
        for (auto* panel : _panels) panel == &chosen ? panel->Open({}) : panel->Close(WindowExitCode::Ok);
    }

private:
    std::vector<Window*> _panels;
};

} // namespace Gui
