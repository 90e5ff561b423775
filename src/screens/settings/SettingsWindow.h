#pragma once

#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/layout/Pages.h"
#include "gui/windows/Screen.h"
#include "screens/settings/AccountSettings.h"
#include "screens/settings/CombatSettings.h"
#include "screens/settings/GeneralSettings.h"
#include "screens/settings/KeyBindingPanel.h"
#include "screens/settings/ModSettings.h"
#include "screens/settings/ProgressSettings.h"
#include "screens/settings/SavedGameSettings.h"

namespace Screens {

// The page that the player has last looked at. It outlives the window, which a change of language or mod builds anew.
struct LastSettingsPage : Engine::Service {
    explicit LastSettingsPage(Engine::Context&) {}
    int Index = 0;
};

// The settings: tabs on the left, their page on the right. Every change works at once.
class SettingsWindow : public Gui::Screen {
public:
    explicit SettingsWindow(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    LastSettingsPage& _lastPage;
    Engine::ToggleGroup _tabs{*this, "Tabs"};
    Engine::Pages _pages{*this, "Pages"};

    GeneralSettings _general;
    CombatSettings _combat;
    KeyBindingPanel _keys;
    AccountSettings _account;
    ModSettings _mods;
    SavedGameSettings _savedGames;
    ProgressSettings _progress;
};

} // namespace Screens
