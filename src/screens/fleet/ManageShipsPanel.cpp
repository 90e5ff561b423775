#include "screens/fleet/ManageShipsPanel.h"

#include "constructor/ship/CommonShip.h"
#include "engine/Context.h"
#include "services/audio/SoundPlayer.h"
#include "services/text/Localization.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/items/GuiHelper.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/player/skills/Skills.h"
#include "world/states/GameStates.h"

#include <algorithm>

using Common::Vector2;

namespace Screens {

ManageShipsPanel::ManageShipsPanel(Engine::Context& context)
    : LargeWindow(context),
      _fleet(context),
      _skillGraph(context),
      _skills(context),
      _guiHelper(context),
      _openEditor(context.Get<Game::OpenShipEditorSignal>()),
      _sounds(context),
      _texts(context) {
    _equip.OnClick = [this] { _openEditor.Fire(ShownShip()); };
    _details.OnClick = [this] { _guiHelper.ShowItemInfoWindow(ShownShip()); };
    _install.OnClick = [this] { Install(_selectedSlot, ShownShip()); };
    _remove.OnClick = [this] { Install(_selectedSlot, nullptr); };
    _shipList.OnShipMoved = [this](const auto& ship, auto position) { MoveShip(ship, position); };
    _shipList.OnShipDropped = [this](const auto& ship, auto position) { DropShip(ship, position); };
}

void ManageShipsPanel::Opened(const Gui::WindowArgs&) {
    _slots = GetHangarSlots(_skillGraph, _skills);
    FitSquadIntoSlots();
    _hangarScroll.SetPosition(Engine::Axis::Horizontal, 0);
    SelectSlot(0);
}

// Skills that were learnt or reset since the last visit have changed the order of the slots.
void ManageShipsPanel::FitSquadIntoSlots() {
    std::vector<GameDatabase::SizeClass> order;
    for (const auto& slot : _slots)
        if (slot.Size) order.push_back(*slot.Size);

    auto& squad = _fleet.ActiveShipGroup;
    bool isValid = squad.IsOrderValid(order);
    for (int locked = static_cast<int>(order.size()); locked < squad.Count(); ++locked) isValid &= !squad[locked];
    if (!isValid) squad.Rearrange(order);
}

void ManageShipsPanel::SelectSlot(int slot) {
    _selectedSlot = slot;
    _selectedShip = nullptr;
    Refresh();
}

void ManageShipsPanel::Install(int slot, const SharedShip& ship) {
    if (ship && !_slots[slot].Accepts(*ship)) return _sounds.Play(Common::AudioClipId("refuse"));
    _fleet.ActiveShipGroup.Set(slot, ship);
    _sounds.Play(Common::AudioClipId(ship ? "install" : "remove"));
    SelectSlot(slot);
}

void ManageShipsPanel::MoveShip(const SharedShip& ship, Vector2 position) {
    _dragged.Show(*ship, position);
    const auto target = SlotAt(position);
    for (int slot = 0; slot < std::ssize(_slots); ++slot)
        _hangar.Rows()[slot]->Highlight(slot == target ? ship.get() : nullptr);
}

void ManageShipsPanel::DropShip(const SharedShip& ship, std::optional<Vector2> position) {
    _dragged.Hide();
    for (auto* item : _hangar.Rows()) item->Highlight(nullptr);

    if (const auto slot = position ? SlotAt(*position) : std::nullopt) Install(*slot, ship);
}

std::optional<int> ManageShipsPanel::SlotAt(Vector2 position) const {
    // Slots that are scrolled out of sight still have a place on the screen.
    if (!_hangarScroll.ScreenArea().Contains(position)) return std::nullopt;
    for (int slot = 0; slot < std::ssize(_slots); ++slot)
        if (_hangar.Rows()[slot]->ScreenArea().Contains(position)) return slot;
    return std::nullopt;
}

ManageShipsPanel::SharedShip ManageShipsPanel::ShownShip() const {
    return _selectedShip ? _selectedShip : _fleet.ActiveShipGroup[_selectedSlot];
}

void ManageShipsPanel::Refresh() {
    RefreshHangar();
    RefreshReserve();
    RefreshCard();
}

void ManageShipsPanel::RefreshHangar() {
    int next = 0;
    _hangar.Show(_slots, [&](HangarItem& item, const HangarSlot& slot) {
        const int index = next++;
        item.Show(slot, _fleet.ActiveShipGroup[index].get());
        item.Select.SetSilently(index == _selectedSlot);
        if (!item.Select.OnChanged) item.Select.OnChanged = [this, index](bool) { SelectSlot(index); };
    });
}

void ManageShipsPanel::RefreshReserve() {
    _reserve.assign(_fleet.Ships.begin(), _fleet.Ships.end());
    std::erase_if(_reserve, [this](const SharedShip& ship) { return _fleet.ActiveShipGroup.Contains(ship); });
    std::ranges::stable_sort(_reserve, {}, [](const SharedShip& ship) { return ship->Id().Value; });
    _emptyLabel.SetActive(_reserve.empty());
    _dragHint.SetActive(!_reserve.empty());

    _shipList.Show(static_cast<int>(_reserve.size()), [this](ShipListItem& row, int index) {
        const auto& ship = _reserve[index];
        row.Show(ship, _slots[_selectedSlot].Accepts(*ship));
        row.Select.SetSilently(ship == _selectedShip);
        row.Select.OnChanged = [this, &row](bool isOn) {
            _selectedShip = isOn ? row.Ship() : nullptr;
            _shipList.MarkForRefresh();
            RefreshCard();
        };
    });
}

void ManageShipsPanel::RefreshCard() {
    const auto& slot = _slots[_selectedSlot];
    const auto ship = ShownShip();
    ship ? _card.Show(*ship) : _card.Show(slot);

    const bool isFromReserve = _selectedShip != nullptr;
    const bool canInstall = isFromReserve && slot.Accepts(*ship);
    _shipButtons.SetActive(ship != nullptr);
    _remove.SetActive(!isFromReserve);
    _install.SetActive(isFromReserve);
    const bool replaces = canInstall && _fleet.ActiveShipGroup[_selectedSlot];
    _install.SetText(_texts.GetString(replaces ? "$HangarReplace" : "$HangarInstall"));
    _install.SetInteractable(canInstall);
    _install.SetStrong(canInstall);
    _equip.SetStrong(!canInstall);
    _tooLarge.SetActive(isFromReserve && !canInstall && !slot.IsLocked());
}

} // namespace Screens
