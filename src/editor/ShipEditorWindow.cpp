/*
 * Runs the editor's screen by joining its controls to the model, the command list and the other
 * windows. The constructor hangs callbacks on the buttons, panels and gestures and then subscribes
 * to events; from then on input goes out to the model or a panel, and the model's events come back
 * as sounds, a cleared undo list or refreshed buttons. What input does depends on two things:
 * whether the overview is on, and which side panel is active.
 */
#include "editor/ShipEditorWindow.h"

#include "database/Database.h"
#include "editor/EditorScene.h"
#include "editor/model/CommandList.h"
#include "gui/windows/GuiManager.h"
#include "services/audio/SoundPlayer.h"
#include "services/text/Localization.h"

#include <algorithm>

using Common::Vector2;

namespace ShipEditor {

ShipEditorWindow::ShipEditorWindow(Engine::Context& context)
    : Screen(context),
      _editor(context),
      _commands(context),
      _windows(context),
      _localization(context),
      _sounds(context),
      _close(context.Find<CloseEditorSignal>()),
      _viewport(*this, "Viewport", context),
      _dragged(*this, "Dragged", context, _viewport),
      _components(*this, "ComponentList", context, _dragged),
      _card(*this, "ComponentCard", context, _dragged),
      _satellites(*this, "SatelliteList", context),
      _ships(*this, "ShipList", context),
      _builds(*this, "BuildList", context),
      _legend(*this, "SlotLegend", context),
      _stats(*this, "ShipStats", context) {
    WireButtons();
    WirePanels();
    WireGestures();
    Listen(context);
}

void ShipEditorWindow::Opened(const Gui::WindowArgs&) {
    _openShips.SetActive(!_editor.Inventory().Ships().empty());
    _viewport.SetRoom(_room, false);
    ShowName();
    OpenComponentList();
}

void ShipEditorWindow::WireButtons() {
    _exit.OnClick = [this] { Exit(); };
    _undo.OnClick = [this] { _commands.Undo(); };
    _overview.OnClick = [this] { SetOverviewMode(!_isOverview); };
    _removeAll.OnClick = [this] { AskToRemoveAll(); };
    _back.OnClick = [this] { GoBack(); };
    _openShips.OnClick = [this] { ShowPanel(_ships); };
    _openBuilds.OnClick = [this] { ShowPanel(_builds); };

    // The translated name of a hull must not become the ship's own.
    _name.OnChanged = [this](const std::string& name) {
        // `_initialName` is the text that `ShowName` last put into the field. If it showed
        // "Scout", entering "Scout" again passes no name, while "Scout 2" is passed as it is.
        _editor.SetShipName(name == _initialName ? std::nullopt : std::optional(name));
    };
}

void ShipEditorWindow::WirePanels() {
    _components.OnRefreshed = [this] { UpdateButtons(); };
    _components.OnComponentSelected = [this](const Constructor::ComponentInfo& component) {
        _card.SetInventoryComponent(component);
        ShowPanel(_card);
    };
    _components.OnSatellitesSelected = [this](SatelliteLocation location) {
        _satellites.Location = location;
        ShowPanel(_satellites);
    };
    _card.OnCloseRequested = [this] { ShowPanel(_components); };
}

void ShipEditorWindow::WireGestures() {
    auto& gestures = _viewport.Gestures;
    gestures.OnClick = [this](Vector2 point) {
        const auto component = _viewport.ComponentAt(point);
        // A click beside every component changes nothing, so the open panel stays.
        if (_isOverview || !component) return;
        _card.SetInstalledComponent(component);
        ShowPanel(_card);
        // This comes after `ShowPanel`, which takes any highlight away.
        _viewport.Highlight(component);
    };
    // In the overview the condition stops before `PickUp` is called, so no component is lifted
    // there.
    gestures.OnPickUp = [this](Vector2 point) { return !_isOverview && _dragged.PickUp(point); };
    gestures.OnCarry = [this](Vector2 point) { _dragged.MoveTo(point); };
    gestures.OnDrop = [this](std::optional<Vector2> point) { _dragged.Drop(point); };
    // A point over the side panel or the stats counts as covered even if the ship extends behind
    // them.
    _dragged.IsCovered = [this](Vector2 point) {
        return _sidePanel.ScreenArea().Contains(point) || _stats.ScreenArea().Contains(point);
    };
}

void ShipEditorWindow::Listen(Engine::Context& context) {
    const auto& events = _editor.Events();
    // The handlers below hold copies of `play`, because this local is gone by the time an event
    // fires.
    const auto play = [this](const char* sound) { _sounds.Play(Common::AudioClipId(sound)); };
    _subscriptions += events.ComponentAdded.Subscribe([play](const ComponentHandle&) { play("install"); });
    _subscriptions += events.ComponentRemoved.Subscribe([play](const ComponentHandle&) { play("remove"); });
    _subscriptions += events.ComponentModified.Subscribe([this](const ComponentHandle&) { UpdateButtons(); });
    _subscriptions += events.MultipleComponentsChanged.Subscribe([this] { _commands.Clear(); });
    _subscriptions += events.SatelliteChanged.Subscribe(
        [this](SatelliteLocation location) { _commands.Clear(ToShipElement(location)); });
    _subscriptions += events.ShipChanged.Subscribe([this] {
        _commands.Clear();
        ShowName();
    });
    _subscriptions += _commands.DataChanged.Subscribe([this] { UpdateButtons(); });

    _subscriptions += context.Get<Gui::EscapeKeyPressedSignal>().Subscribe([this] {
        if (!IsShown()) return;
        // In the overview Escape goes to `Exit`, which then only ends the overview. Otherwise it
        // goes back for as long as there is a way back: from the card to the component list, from
        // there up to its root, and only the next press leaves the editor.
        CanGoBack() && !_isOverview ? GoBack() : Exit();
    });
    _subscriptions += context.Get<GameDatabase::Database>().BuildNotSaved.Subscribe([this](const std::string& reason) {
        // The editor also saves when the program ends, and the dialogs are gone by then.
        if (_windows.FindWindow("MessageBoxWindow"))
            _windows.ShowMessageBox(_localization.GetString("$BuildNotSaved", reason));
    });
}

// A mod's build has only a number for a name, so its hull is named too.
void ShipEditorWindow::ShowName() {
    // The field and the title both get their text, but only one of them is active. This runs again
    // whenever the ship changes, so that `_initialName` always belongs to the ship on screen.
    const bool isEditable = _editor.Context().IsShipNameEditable();
    _initialName = _localization.GetString(_editor.ShipName());
    _name.Set(_initialName);
    _name.SetActive(isEditable);
    _title.Set(_localization.GetString(_editor.Ship().Model().OriginalName()) + " · " + _initialName);
    _title.SetActive(!isEditable);
}

// Panels are compared by address, so `panel` must be one of these five; any other control would
// leave all of them hidden. The buttons are updated last because `CanGoBack` asks which panel is
// active.
void ShipEditorWindow::ShowPanel(Control& panel) {
    for (auto* one : std::initializer_list<Control*>{&_components, &_card, &_satellites, &_ships, &_builds})
        one->SetActive(one == &panel);
    _footer.SetActive(&panel == &_components);
    _viewport.Highlight(nullptr);
    UpdateButtons();
}

void ShipEditorWindow::OpenComponentList() {
    ShowPanel(_components);
    _components.ShowAll();
}

void ShipEditorWindow::UpdateButtons() {
    _undo.SetInteractable(!_isOverview && !_commands.IsEmpty());
    const auto isLocked = [](const ComponentHandle& component) { return component->Settings.Locked; };
    // `all_of` is true for an empty range, so a bare ship disables the button just as one with
    // nothing but locked components does.
    _removeAll.SetInteractable(!_isOverview && !std::ranges::all_of(_editor.InstalledComponents(), isLocked));
    _back.SetInteractable(CanGoBack());
}

void ShipEditorWindow::GoBack() {
    // Coming from another panel, the list is shown without `ShowAll`, which only
    // `OpenComponentList` calls.
    _components.IsActive() ? _components.GoBack() : ShowPanel(_components);
}

void ShipEditorWindow::SetOverviewMode(bool enabled) {
    _isOverview = enabled;
    _overview.SetStrong(enabled);
    _viewport.SetRoom(enabled ? _overviewRoom : _room, enabled);
    _panels.SetActive(!enabled);
    // Undo and removal are disabled in the overview, so the buttons have to follow the flag.
    UpdateButtons();
}

void ShipEditorWindow::AskToRemoveAll() {
    _windows.ShowConfirmationDialog(_localization.GetString("$RemoveAllConfirmation"), [this] {
        _editor.RemoveAllComponents();
        // The card may hold a component that has just been removed, so the list takes its place.
        if (_card.IsActive() || _satellites.IsActive()) ShowPanel(_components);
    });
}

void ShipEditorWindow::Exit() {
    // The first call in the overview only returns to editing; it takes a second one to save and
    // leave.
    if (_isOverview) return SetOverviewMode(false);
    // Saved before the signal fires, so its listeners find the work done. Without a signal the
    // ship is saved and the window stays.
    _editor.SaveShip();
    if (_close) _close->Fire();
}

} // namespace ShipEditor
