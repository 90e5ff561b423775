#include "world/player/fleet/PlayerInventory.h"

#include "database/Database.h"
#include "database/records/Ships.h"
#include "session/SessionData.h"

using Common::Trace;
using Constructor::ComponentInfo;
using Session::Model::InventoryComponentInfo;

namespace Player {

PlayerInventory::PlayerInventory(Engine::Context& context)
    : GameServiceBase(context),
      _database(context),
      _session(context) {
    _subscriptions += context.Get<Session::SessionAboutToSaveSignal>().Subscribe([this] { Save(); });
}

void PlayerInventory::OnSessionDataLoaded() {
    LoadComponents();
    LoadSatellites();
}

void PlayerInventory::LoadComponents() {
    Components.Clear();
    _unknownComponents.clear();
    Common::Random random(_session->Game.Seed());
    for (const auto& [stored, count] : _session->Inventory.Components) {
        auto component = stored.ToComponentInfo(_database);
        if (!component) {
            Trace::LogError("Unknown module in inventory - " + std::to_string(stored.Id));
            if (static_cast<int>(stored.Id) > 0) _unknownComponents.emplace_back(stored, count);
            continue;
        }
        if (!component.IsValidModification()) {
            Trace::LogError("Invalid modification " + component.ModificationType().Id.ToString() + " for module " +
                            component.Data().Id.ToString());
            const auto quality = component.ModificationQuality();
            component = ComponentInfo::CreateRandomModification(component.Data(), random, quality, quality);
        }
        Components.Add(component, count);
    }
    Components.SetDirty(false);
}

void PlayerInventory::LoadSatellites() {
    Satellites.Clear();
    _unknownSatellites.clear();
    for (const auto& [id, count] : _session->Inventory.Satellites) {
        if (const auto* satellite = _database.Find<GameDatabase::Satellite>(id)) {
            Satellites.Add(satellite, count);
        } else {
            Trace::LogError("Unknown satellite in inventory - " + std::to_string(id));
            if (id > 0) _unknownSatellites.emplace_back(id, count);
        }
    }
    Satellites.SetDirty(false);
}

void PlayerInventory::Save() {
    if (Components.IsDirty()) {
        auto& stored = _session->Inventory.Components;
        stored.Clear();
        for (const auto& [component, count] : Components) stored.Add(InventoryComponentInfo::From(component), count);
        for (const auto& [component, count] : _unknownComponents) stored.Add(component, count);
        Components.SetDirty(false);
    }
    if (Satellites.IsDirty()) {
        auto& stored = _session->Inventory.Satellites;
        stored.Clear();
        for (const auto& [satellite, count] : Satellites) stored.Add(satellite->Id.Value, count);
        for (const auto& [id, count] : _unknownSatellites) stored.Add(id, count);
        Satellites.SetDirty(false);
    }
}

} // namespace Player
