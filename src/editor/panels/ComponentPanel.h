#pragma once

#include "editor/panels/ControlsPanel.h"
#include "editor/panels/EditorPanel.h"
#include "editor/panels/LiftingScroll.h"
#include "editor/stats/StatRow.h"
#include "editor/view/ComponentShape.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/interactive/Button.h"

namespace Gui {
class GuiManager;
class LastDevice;
} // namespace Gui

namespace ShipEditor {

class CommandList;

// The card of one component, from the stock or from the ship: what it does, how it is used, and what can be done with
// it.
class ComponentPanel : public EditorPanel {
public:
    ComponentPanel(Engine::Form& form, std::string_view name, Engine::Context& context, DraggedComponent& dragged);

    std::function<void()> OnCloseRequested;

    void SetInventoryComponent(const Constructor::ComponentInfo& info);
    void SetInstalledComponent(const ComponentHandle& component);
    void Clear(); // It blanks the name and the icon.

private:
    enum class Status { None, Locked, CanRemove, CanInstall, NotCompatible, AlreadyInstalled };

    void Show(const Constructor::ComponentInfo& info, int key, int behaviour);
    void Refresh() override; // only the actions, since the rest does not change
    Status GetStatus() const;
    std::optional<DraggedItem> ItemToDrag() const;
    void ApplyControls();
    void AskToUnlock();
    void AskToUnlockAll();
    void Unlock(const std::vector<ComponentHandle>& components);

    CommandList& _commands;
    Gui::GuiManager& _windows;
    const Gui::LastDevice& _device;
    const GameDatabase::Database& _database;
    Constructor::ComponentInfo _info;
    ComponentHandle _installed; // none for a component of the stock

    Engine::Text _name{*this, "Title"};
    LiftingScroll<Engine::ScrollView> _card;
    Engine::Picture _icon{*this, "Icon"};
    ComponentShape _shape{*this, "Shape"};
    Engine::Text _requiredCell{*this, "RequiredCell"};
    Engine::Text _size{*this, "Size"};
    Engine::Text _modification{*this, "Modification"};
    ControlsPanel _controls{*this, "Controls"};
    StatList _stats{*this, "Stats"};
    Engine::Text _description{*this, "Description"};

    Engine::Row _installHint{*this, "InstallHint"};
    Engine::Text _howToInstall{*this, "HowToInstall"};
    Engine::Text _notSuitable{*this, "NotSuitable"};
    Engine::Text _alreadyInstalled{*this, "AlreadyInstalled"};
    Engine::Button _remove{*this, "Remove"};
    Engine::Button _unlock{*this, "Unlock"};
    Engine::Button _unlockAll{*this, "UnlockAll"};
};

} // namespace ShipEditor
