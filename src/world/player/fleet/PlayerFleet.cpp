#include "world/player/fleet/PlayerFleet.h"

#include "common/containers/Sequences.h"
#include "constructor/ship/CommonShip.h"
#include "constructor/Threat.h"
#include "database/Database.h"
#include "session/SessionData.h"
#include "world/player/fleet/FleetPartsStorage.h"
#include "world/player/skills/PlayerSkills.h"

#include <algorithm>

using Common::Trace;

namespace Player {
namespace {

// No hangar comes near this size. It keeps a damaged save from asking for billions of slots.
constexpr int MaxHangarSlots = 256;

SharedShip FindSavedShip(const std::vector<SharedShip>& ships, int index) {
    if (index >= 0 && index < std::ssize(ships)) return ships[index];
    Trace::LogError("The saved fleet has no ship " + std::to_string(index));
    return nullptr;
}

} // namespace

PlayerFleet::PlayerFleet(Engine::Context& context)
    : GameServiceBase(context),
      _database(context),
      _session(context),
      _skills(context),
      _inventory(context) {
    _subscriptions += Ships.ItemAddedEvent.Subscribe([this](const SharedShip& ship) { OnShipAdded(ship); });
    _subscriptions += Ships.ItemRemovedEvent.Subscribe([this](const SharedShip& ship) { OnShipRemoved(ship); });
    _subscriptions += Ships.DataChangedEvent.Subscribe([this] { _dataChanged = true; });
    _subscriptions += context.Get<Session::SessionAboutToSaveSignal>().Subscribe([this] { Save(); });
    _subscriptions +=
        context.Get<Session::PlayerSkillsResetSignal>().Subscribe([this] { ActiveShipGroup.RemoveExcess(_skills); });
}

float PlayerFleet::Power() const {
    return Constructor::Threat::GetShipsPower(GetAllHangarShips());
}

void PlayerFleet::SetExplorationShip(SharedShip ship) {
    if (ship && (ship->Model().SizeClass() != GameDatabase::SizeClass::Frigate || !Ships.Contains(ship)))
        Trace::LogError("The exploration ship is not a frigate of the fleet: " + ship->Name());
    _explorationShip = std::move(ship);
    _dataChanged = true;
}

bool PlayerFleet::DataChanged() const {
    return _dataChanged || ActiveShipGroup.IsChanged ||
           std::any_of(Ships.begin(), Ships.end(), [](const SharedShip& ship) { return ship->DataChanged(); });
}

void PlayerFleet::SetDataChanged(bool changed) {
    _dataChanged = changed;
    if (changed) return;
    ActiveShipGroup.IsChanged = false;
    for (const auto& ship : Ships) ship->SetDataChanged(false);
}

void PlayerFleet::OnShipAdded(const SharedShip& ship) {
    _session->Statistics.UnlockShip(ship->Id().Value);
}

void PlayerFleet::OnShipRemoved(const SharedShip& ship) {
    ActiveShipGroup.Remove(ship);
    if (ship == _explorationShip) _explorationShip = nullptr;
}

// A ship that can't be loaded leaves a gap, because the hangar refers to ships by their place in the saved list.
std::vector<SharedShip> PlayerFleet::LoadShips() const {
    std::vector<SharedShip> ships;
    for (const auto& stored : _session->Fleet.Ships()) {
        auto& ship = ships.emplace_back();
        try {
            ship = stored.ToShip(_database);
        } catch (const std::exception& error) {
            Trace::LogException(error);
        }
        if (!ship) Trace::LogError("Unknown ship: " + std::to_string(stored.Id));
    }
    return ships;
}

void PlayerFleet::OnSessionDataLoaded() {
    const auto saved = LoadShips();
    ActiveShipGroup.Clear();
    Ships.Assign(Common::NotNull(saved));

    for (const auto& slot : _session->Fleet.Hangar()) {
        Trace::Log("group:" + std::to_string(slot.Index) + " ship:" + std::to_string(slot.ShipId));
        if (slot.Index >= 0 && slot.Index < MaxHangarSlots)
            ActiveShipGroup.Set(slot.Index, FindSavedShip(saved, slot.ShipId));
        else
            Trace::LogError("The hangar has no slot " + std::to_string(slot.Index));
    }

    const int explorer = _session->Fleet.ExplorationShipId();
    SetExplorationShip(explorer >= 0 ? FindSavedShip(saved, explorer) : nullptr);

    Trace::Log("PlayerFleet.Load: " + std::to_string(Ships.Count()) + " ships");
    SetDataChanged(false);
}

void PlayerFleet::OnSessionCreated() {
    FleetPartsStorage storage(_inventory);
    for (const auto& ship : Ships) ShipEditor::ShipValidator::RemoveInvalidParts(*ship, &storage);
    ActiveShipGroup.RemoveExcess(_skills);
}

void PlayerFleet::Save() {
    if (!DataChanged()) return;
    Trace::Log("PlayerFleet.SaveShips - " + std::to_string(Ships.Count()));

    auto& stored = _session->Fleet;
    // Unknown ships stay in the saved game, since a mod may bring them back. Ids below 1 in old games name nothing.
    auto unknownShips = stored.Ships().ToArray();
    std::erase_if(unknownShips,
                  [this](const auto& ship) { return ship.Id < 1 || _database.Find<GameDatabase::Ship>(ship.Id); });
    stored.UpdateShips({Ships.begin(), Ships.end()});
    for (auto& ship : unknownShips) stored.Ships().Add(std::move(ship));
    stored.Hangar().Clear();
    for (int slot = 0; slot < ActiveShipGroup.Count(); ++slot)
        if (const int ship = Ships.IndexOf(ActiveShipGroup[slot]); ship >= 0) stored.Hangar().Add({slot, ship});
    stored.SetExplorationShipId(Ships.IndexOf(_explorationShip));
    SetDataChanged(false);
}

} // namespace Player
