#include "editor/model/ShipLayoutModel.h"

#include "common/Trace.h"
#include "constructor/ship/ShipModel.h"
#include "editor/model/ComponentTracker.h"

#include <algorithm>
#include <string>
#include <utility>

using Constructor::ComponentInfo;
using Constructor::IntegratedComponent;
using Constructor::ShipLayout;
using GameDatabase::CellType;
using GameDatabase::Component;

namespace ShipEditor {

ShipLayoutModel::ShipLayoutModel(ShipElementType element, ShipLayout layout,
                                 GameDatabase::List<GameDatabase::Barrel> barrels, ComponentTracker& tracker)
    : _element(element),
      _layout(std::move(layout)),
      _barrels(std::move(barrels)),
      _barrelMap(_layout, static_cast<int>(_barrels.size())),
      _tracker(tracker),
      _owners(Rect().Square()) {}

ShipLayoutModel::ShipLayoutModel(const Constructor::ShipModel& hull, ComponentTracker& tracker)
    : ShipLayoutModel(ShipElementType::Ship, hull.Layout(), hull.Stats().Barrels, tracker) {}

ShipLayoutModel::ShipLayoutModel(SatelliteLocation location, const GameDatabase::Satellite& satellite,
                                 ComponentTracker& tracker)
    : ShipLayoutModel(ToShipElement(location), ShipLayout(satellite.Layout, false), satellite.Barrels, tracker) {}

CellType ShipLayoutModel::CellAt(Cell cell) const {
    const auto type = _layout(cell.X, cell.Y);
    if (type == ShipLayout::CustomWeapon) return CellType::Weapon;
    return type == ShipLayout::Customizable ? CellType::Empty : type;
}

const GameDatabase::Barrel* ShipLayoutModel::BarrelAt(Cell cell) const {
    const int id = _barrelMap[cell];
    return id == BarrelMap::NoBarrel ? nullptr : &_barrels[id];
}

int ShipLayoutModel::GetBarrelId(const ComponentModel& component) const {
    const auto cells = FilledCells(component.Data(), component.Position);
    return cells.empty() ? BarrelMap::NoBarrel : _barrelMap[cells.front()];
}

ComponentHandle ShipLayoutModel::ComponentAt(Cell cell) const {
    return Rect().IsInsideRect(cell.X, cell.Y) ? _owners[Rect().ToArrayIndex(cell.X, cell.Y)] : nullptr;
}

ComponentHandle ShipLayoutModel::FindComponent(Cell position, const ComponentInfo& info) const {
    for (const auto& component : _components)
        if (component->Position == position && component->Info == info) return component;
    return nullptr;
}

bool ShipLayoutModel::HasComponent(const ComponentModel& component) const {
    return component.Id >= 0 && component.Id < std::ssize(_components) && _components[component.Id].get() == &component;
}

bool ShipLayoutModel::IsCellCompatible(Cell cell, const Component& component) const {
    if (!Rect().IsInsideRect(cell.X, cell.Y) || ComponentAt(cell)) return false;

    const auto type = CellAt(cell);
    if (type != CellType::Weapon || component.CellType != CellType::Weapon)
        return Constructor::CompatibleWith(component.CellType, type);
    if (component.WeaponSlotType == 0) return true;

    const auto* barrel = BarrelAt(cell);
    return barrel && barrel->Accepts(component.WeaponSlotType);
}

bool ShipLayoutModel::IsSuitableLocation(Cell position, const Component& component) const {
    return std::ranges::all_of(FilledCells(component, position),
                               [&](Cell cell) { return IsCellCompatible(cell, component); });
}

bool ShipLayoutModel::CanInstall(Cell position, const Component& component) const {
    return IsSuitableLocation(position, component) && _tracker.IsCompatible(component);
}

ComponentHandle ShipLayoutModel::InstallComponent(Cell position, const ComponentInfo& info,
                                                  ComponentSettings settings) {
    const int id = static_cast<int>(_components.size());
    const auto component = std::make_shared<ComponentModel>(ComponentModel{id, position, info, settings, _element});
    Cover(*component, component);
    _components.push_back(component);

    _tracker.OnComponentAdded(info.Data());
    _tracker.OnKeyBindingChanged(info.Data(), settings.KeyBinding);
    DataChanged = true;
    return component;
}

bool ShipLayoutModel::TryLoad(const IntegratedComponent& record) {
    const Cell position{record.X, record.Y};
    if (CanInstall(position, record.Info.Data())) {
        InstallComponent(position, record.Info, {record.KeyBinding, record.Behaviour, record.Locked});
        return true;
    }
    Common::Trace::LogError("Invalid component " + record.Info.Data().Name + " at [" + std::to_string(record.X) + "," +
                            std::to_string(record.Y) + "]");
    return false;
}

void ShipLayoutModel::RemoveComponent(const ComponentModel& component) {
    Require(component);
    const auto removed = _components[component.Id]; // the list may be its last owner
    Cover(*removed, nullptr);

    _components.back()->Id = removed->Id;
    _components[removed->Id] = _components.back();
    _components.pop_back();

    DataChanged = true;
    _tracker.OnComponentRemoved(removed->Data());
}

void ShipLayoutModel::UpdateComponent(const ComponentModel& component, ComponentSettings settings) {
    Require(component);
    _components[component.Id]->Settings = settings;
    DataChanged = true;
    _tracker.OnKeyBindingChanged(component.Data(), settings.KeyBinding);
}

void ShipLayoutModel::RemoveAll(bool keepLocked) {
    for (std::size_t i = 0; i < _components.size();) {
        if (keepLocked && _components[i]->Settings.Locked) {
            ++i;
        } else {
            RemoveComponent(*_components[i]);
        }
    }
}

Constructor::SharedComponents ShipLayoutModel::ExportComponents() const {
    auto sorted = _components;
    std::ranges::stable_sort(sorted, {}, [](const auto& one) { return std::pair(one->Position.Y, one->Position.X); });

    Constructor::SharedComponents records;
    for (const auto& component : sorted)
        records.push_back(std::make_shared<IntegratedComponent>(IntegratedComponent{
            .Info = component->Info,
            .X = component->Position.X,
            .Y = component->Position.Y,
            .BarrelId = GetBarrelId(*component),
            .KeyBinding = component->Settings.KeyBinding,
            .Behaviour = component->Settings.Behaviour,
            .Locked = component->Settings.Locked,
        }));
    return records;
}

void ShipLayoutModel::Cover(const ComponentModel& component, const ComponentHandle& owner) {
    for (const Cell cell : FilledCells(component.Data(), component.Position))
        if (Rect().IsInsideRect(cell.X, cell.Y)) _owners[Rect().ToArrayIndex(cell.X, cell.Y)] = owner;
}

void ShipLayoutModel::Require(const ComponentModel& component) const {
    if (!HasComponent(component)) throw std::logic_error("The component is not in this layout");
}

} // namespace ShipEditor
