#include "editor/panels/ComponentPanel.h"

#include "database/Database.h"
#include "database/records/InterfaceSettings.h"
#include "editor/list/ComponentRows.h"
#include "editor/model/CommandList.h"
#include "editor/stats/ComponentStatLines.h"
#include "editor/view/CellPainter.h"
#include "gui/LastDevice.h"
#include "gui/UiTheme.h"
#include "gui/windows/GuiManager.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"

#include <algorithm>

using Constructor::ComponentInfo;

namespace ShipEditor {

ComponentPanel::ComponentPanel(Engine::Form& form, std::string_view name, Engine::Context& context,
                               DraggedComponent& dragged)
    : EditorPanel(form, name, context),
      _commands(context),
      _windows(context),
      _device(context),
      _database(context),
      _card(*this, "Card", dragged) {
    _card.ItemAt = [this](const Control*) { return ItemToDrag(); };
    _controls.OnChanged = [this] { ApplyControls(); };
    _remove.OnClick = [this] { _commands.TryExecute(RemoveComponentCommand(_editor, _installed)); };
    _unlock.OnClick = [this] { AskToUnlock(); };
    _unlockAll.OnClick = [this] { AskToUnlockAll(); };

    const auto& events = _editor.Events();
    RefreshOn(events.ComponentModified);
    Listen(events.ComponentRemoved, [this](const ComponentHandle&) { OnCloseRequested(); });
    Listen(events.ComponentAdded, [this](const ComponentHandle&) {
        _editor.Inventory().GetQuantity(_info) > 0 ? Refresh() : OnCloseRequested();
    });
}

void ComponentPanel::SetInventoryComponent(const ComponentInfo& info) {
    _installed = nullptr;
    Show(info, -1, 0);
}

void ComponentPanel::SetInstalledComponent(const ComponentHandle& component) {
    _installed = component;
    Show(component->Info, component->Settings.KeyBinding, component->Settings.Behaviour);
}

void ComponentPanel::Clear() {
    _name.Set("-");
    _icon.Set({});
    _icon.SetTint({});
}

void ComponentPanel::Show(const ComponentInfo& info, int key, int behaviour) {
    _info = info;
    const auto& data = info.Data();
    const auto quality = Theme().GetQualityColor(info.ItemQuality());
    _name.Set(info.GetName(Texts()));
    _name.SetTint(quality);
    _icon.Set(Resources().GetSprite(data.Icon));
    _icon.SetTint(data.Color);

    _shape.Set(data);
    _requiredCell.Set(RequiredCellText(data, Texts()));
    _requiredCell.SetTint(Mix(GetCellColor(data.CellType), {}, 0.3f));
    const auto& slots = _database.Settings<GameDatabase::WeaponSlots>().Slots;
    const auto slot = std::ranges::find(slots, data.WeaponSlotType, &GameDatabase::WeaponSlot::Letter);
    const auto kind = slot == slots.end() ? "" : Texts().GetString(slot->Name) + " · ";
    _size.Set(kind + Texts().GetString("$CellsTaken", data.Layout.CellCount()));

    _modification.Set(info.CreateModification().GetDescription(Texts()));
    _modification.SetTint(quality);
    _modification.SetActive(!_modification.Get().empty());
    _description.Set(Texts().Localize(data.Description));
    _description.SetActive(!data.Description.empty());

    const Constructor::InstallableComponent component(info, _editor.Ship().Model().Layout().CellCount());
    _stats.Show(GetDescription(component, Texts(), _database.Settings<GameDatabase::LocalizationSettings>()));
    _howToInstall.Set(_device.TextFor("$EditorInstallHint", Texts()));
    _controls.NameKeys(_device.Get() == Gui::LastDevice::Kind::Gamepad);
    _controls.Show(data, key, _editor.CompatibilityChecker().GetDefaultKey(data), behaviour);
    _card.SetPosition(Engine::Axis::Vertical, 0);
    Refresh();
}

void ComponentPanel::Refresh() {
    const auto status = GetStatus();
    _installHint.SetActive(status == Status::CanInstall);
    _notSuitable.SetActive(status == Status::NotCompatible);
    _alreadyInstalled.SetActive(status == Status::AlreadyInstalled);
    _remove.SetActive(status == Status::CanRemove);
    _unlock.SetActive(status == Status::Locked);
    _unlockAll.SetActive(status == Status::Locked);
}

ComponentPanel::Status ComponentPanel::GetStatus() const {
    if (_installed && !_installed->Settings.Locked) return Status::CanRemove;
    if (_installed) return _editor.CanBeUnlocked(*_installed) ? Status::Locked : Status::None;

    const auto& checker = _editor.CompatibilityChecker();
    if (checker.IsCompatible(_info.Data())) return Status::CanInstall;
    return checker.ComponentLimitReached(_info.Data()) ? Status::AlreadyInstalled : Status::NotCompatible;
}

// The card of an installed component gives another one from the stock.
std::optional<DraggedItem> ComponentPanel::ItemToDrag() const {
    if (!_editor.CompatibilityChecker().IsCompatible(_info.Data()) || _editor.Inventory().GetQuantity(_info) < 1)
        return std::nullopt;
    return DraggedItem{_info, _controls.KeyBinding(), _controls.Behaviour()};
}

void ComponentPanel::ApplyControls() {
    if (!_installed) return; // the settings of a component of the stock travel with the drag
    _editor.SetComponentKeyBinding(_installed, _controls.KeyBinding());
    _editor.SetComponentBehaviour(_installed, _controls.Behaviour());
}

void ComponentPanel::AskToUnlock() {
    _windows.ShowBuyConfirmationDialog(Texts().GetString("$UnlockConfirmation"),
                                       _editor.Inventory().GetUnlockPrice(_info),
                                       [this, component = _installed] { Unlock({component}); });
}

void ComponentPanel::AskToUnlockAll() {
    auto components = _editor.InstalledComponents();
    std::erase_if(components, [this](const ComponentHandle& one) { return !_editor.CanBeUnlocked(*one); });
    Common::Money total;
    for (const auto& component : components) total = total + _editor.Inventory().GetUnlockPrice(component->Info).Amount;

    _windows.ShowBuyConfirmationDialog(Texts().GetString("$UnlockAllConfirmation"), Common::Price::Common(total),
                                       [this, components] { Unlock(components); });
}

// The first one that can't be paid for is logged, and those after it stay locked.
void ComponentPanel::Unlock(const std::vector<ComponentHandle>& components) {
    Guarded([&] {
        for (const auto& component : components) _editor.UnlockComponent(component);
    });
}

} // namespace ShipEditor
