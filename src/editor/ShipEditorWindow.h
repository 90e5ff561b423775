/*
 * Declares the editor's screen, which refers to services of its context and owns its controls as
 * members. Callbacks are wired once at construction, while `Opened` sets up what is shown. The
 * overview flag and the active panel are the state that the private methods share, and
 * `UpdateButtons` derives the buttons from both, so it has to run after either changes.
 */
#pragma once

#include "editor/panels/BuildsPanel.h"
#include "editor/panels/ComponentPanel.h"
#include "editor/panels/ComponentsPanel.h"
#include "editor/panels/SatellitesPanel.h"
#include "editor/panels/ShipsPanel.h"
#include "editor/panels/ShipStatsPanel.h"
#include "editor/panels/SlotLegend.h"
#include "editor/view/ShipViewport.h"
#include "engine/controls/display/Panel.h"
#include "gui/windows/Screen.h"

namespace Services {
class SoundPlayer;
}

namespace ShipEditor {

struct CloseEditorSignal;

// The ship editor's screen: the ship, its numbers below it, and one of five panels beside it.
class ShipEditorWindow : public Gui::Screen {
public:
    explicit ShipEditorWindow(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs&) override;

private:
    void WireButtons();
    void WirePanels();
    void WireGestures();
    void Listen(Engine::Context& context);

    void ShowName();
    void ShowPanel(Control& panel);
    void OpenComponentList(); // at its root
    void UpdateButtons();
    // False only while the component list is active and at its root, which is when Escape leaves
    // the editor.
    bool CanGoBack() const { return !_components.IsActive() || !_components.IsAtRoot(); }
    void GoBack();
    void SetOverviewMode(bool enabled);
    void AskToRemoveAll();
    void Exit();

    ShipEditorModel& _editor;
    CommandList& _commands;
    Gui::GuiManager& _windows;
    const Services::Localization& _localization;
    Services::SoundPlayer& _sounds;
    CloseEditorSignal* _close; // none when no state has opened the editor
    // The translated name last shown; a field with the same text gives the ship no name of its
    // own.
    std::string _initialName;
    bool _isOverview = false;
    Common::Subscriptions _subscriptions;

    // Members are built in this order, whatever order the constructor lists them in. `_dragged`
    // needs the viewport, and both component panels need `_dragged`.
    ShipViewport _viewport;
    DraggedComponent _dragged;
    Control _room{*this, "Room"};
    Control _overviewRoom{*this, "OverviewRoom"};
    Engine::Row _panels{*this, "Panels"};

    Button _exit{*this, "Exit"};
    Text _title{*this, "ShipTitle"};
    Engine::TextField _name{*this, "ShipName"};
    Button _undo{*this, "Undo"};
    Button _overview{*this, "Overview"};
    Button _removeAll{*this, "RemoveAll"};

    Engine::Panel _sidePanel{*this, "SidePanel"};
    Button _back{*this, "Back"};
    Engine::Row _footer{*this, "Footer"};
    Button _openShips{*this, "Ships"};
    Button _openBuilds{*this, "Builds"};
    ComponentsPanel _components;
    ComponentPanel _card;
    SatellitesPanel _satellites;
    ShipsPanel _ships;
    BuildsPanel _builds;
    SlotLegend _legend;
    ShipStatsPanel _stats;
};

} // namespace ShipEditor
