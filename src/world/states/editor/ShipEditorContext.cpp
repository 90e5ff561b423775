#include "world/states/editor/ShipEditorContext.h"

#include "constructor/stats/ShipBuilder.h"
#include "database/Database.h"
#include "editor/EditorScene.h"
#include "session/SessionData.h"
#include "world/battle/model/FleetModel.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/fleet/PlayerInventory.h"
#include "world/player/PlayerResources.h"
#include "world/player/research/Research.h"
#include "world/player/skills/PlayerSkills.h"

using Constructor::ComponentInfo;
using GameDatabase::Satellite;

namespace Game {

namespace {

constexpr int UnlockPriceFactor = 2;

template <class Item> std::vector<Item> Kinds(const Player::GameItemCollection<Item>& items) {
    std::vector<Item> kinds;
    for (const auto& [item, quantity] : items) kinds.push_back(item);
    return kinds;
}

} // namespace

ShipEditorContext::ShipEditorContext(Engine::Context& context)
    : _database(context),
      _session(context),
      _fleet(context),
      _inventory(context),
      _resources(context),
      _research(context),
      _skills(context),
      _ship(context.Get<ShipEditor::EditedShip>().Ship) {}

void ShipEditorContext::Initialize() {
    std::vector<ShipEditor::SharedPreset> presets;
    for (const auto& record : _session->ShipPresets.Presets()) {
        if (const auto preset = record.ToShipPreset(_database)) {
            presets.push_back(preset);
            _storedPresets[preset] = record;
        } else {
            _presetsOfUnknownHulls.push_back(record);
        }
    }
    _presets = ShipEditor::ShipPresetStorage(std::move(presets));
}

void ShipEditorContext::SavePresets() {
    auto records = _presetsOfUnknownHulls;
    for (const auto& preset : _presets.All()) {
        records.push_back(preset->HasLostParts ? _storedPresets[preset]
                                               : Session::Model::ShipPresetInfo::From(*preset));
        records.back().Name = preset->Name;
    }
    _session->ShipPresets.Presets().Assign(records, std::equal_to());
}

Constructor::ShipBonuses ShipEditorContext::Bonuses(const Constructor::CommonShip& ship) const {
    return ApplyPlayerSkills(ship.CreateBuilder(), _skills).Bonuses;
}

bool ShipEditorContext::CanBeUnlocked(const GameDatabase::Component& component) const {
    const auto* technology = _research.Technologies().TryGetComponentTechnology(component);
    return technology && (!technology->RequiredToUnlock() || _research.IsTechResearched(*technology));
}

std::vector<std::shared_ptr<Constructor::CommonShip>> ShipEditorContext::Ships() const {
    return {_fleet.Ships.begin(), _fleet.Ships.end()};
}

std::vector<const Satellite*> ShipEditorContext::Satellites() const {
    return Kinds(_inventory.Satellites);
}

int ShipEditorContext::GetQuantity(const Satellite& satellite) const {
    return _inventory.Satellites.GetQuantity(&satellite);
}

void ShipEditorContext::AddSatellite(const Satellite& satellite) {
    _inventory.Satellites.Add(&satellite, 1);
}

bool ShipEditorContext::TryRemoveSatellite(const Satellite& satellite) {
    return _inventory.Satellites.Remove(&satellite, 1) > 0;
}

std::vector<ComponentInfo> ShipEditorContext::Components() const {
    return Kinds(_inventory.Components);
}

int ShipEditorContext::GetQuantity(const ComponentInfo& component) const {
    return _inventory.Components.GetQuantity(component);
}

void ShipEditorContext::AddComponent(const ComponentInfo& component) {
    _inventory.Components.Add(component, 1);
}

bool ShipEditorContext::TryRemoveComponent(const ComponentInfo& component) {
    return _inventory.Components.Remove(component, 1) > 0;
}

Common::Price ShipEditorContext::GetUnlockPrice(const ComponentInfo& component) const {
    return component.Price() * UnlockPriceFactor;
}

bool ShipEditorContext::TryPayForUnlock(const ComponentInfo& component) {
    return _resources.TryPay(GetUnlockPrice(component));
}

} // namespace Game
