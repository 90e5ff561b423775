#include "editor/list/ComponentTree.h"

#include "common/containers/SimpleInventory.h"
#include "common/Trace.h"
#include "constructor/ship/CommonShip.h"
#include "database/records/InterfaceSettings.h"
#include "editor/stats/ComponentStatLines.h"

using Constructor::ComponentInfo;
using GameDatabase::ComponentCategory;

namespace ShipEditor {

namespace {

constexpr int SatelliteGroupCount = 10;

} // namespace

ComponentTree::ComponentTree(const GameDatabase::WeaponSlots& slots, QuantityProvider quantities)
    : _root({"$GroupAll", {"icons/icon_gear"}}),
      _weapons(_root.AddNode({"$GroupWeapon", {"textures/icons/icon_weapon"}})),
      _armor(_root.AddNode({"$GroupArmor", {"icons/icon_shield"}})),
      _energy(_root.AddNode({"$GroupEnergy", {"icons/icon_battery"}})),
      _drones(_root.AddNode({"$GroupDrones", {"icons/icon_drone"}})),
      _engines(_root.AddNode({"$GroupEngines", {"icons/icon_engine"}})),
      _special(_root.AddNode({"$GroupSpecial", {"icons/icon_gear"}})) {
    _root.SetQuantityProvider(std::move(quantities));
    for (const auto& slot : slots.Slots) {
        if (_slots.contains(slot.Letter)) {
            Common::Trace::LogError("Duplicate weapon slot - " + SlotTypeToString(slot.Letter));
        } else {
            _slots[slot.Letter] = &_weapons.AddNode({slot.Name, slot.Icon});
        }
    }
    _slots[0] = &_weapons.AddNode({slots.DefaultSlotName, slots.DefaultSlotIcon});
}

void ComponentTree::Assign(std::span<const ComponentInfo> components) {
    for (auto* category : {&_weapons, &_armor, &_energy, &_drones, &_engines, &_special}) category->Clear();
    for (const auto& component : components) CategoryOf(component.Data()).AddToKind(component);
}

ComponentNode& ComponentTree::AddNode(ComponentNode::Caption caption, bool inTheEnd) {
    return inTheEnd ? _root.AddNode(std::move(caption)) : _root.AddNode(std::move(caption), _leadingNodes++);
}

ComponentNode& ComponentTree::AddSatellites(SatelliteLocation location) {
    const auto* name = location == SatelliteLocation::Left ? "$GroupLeftSatellite" : "$GroupRightSatellite";
    auto& node = AddNode({name, {"icons/icon_scanner"}}, true);
    node.SetExtraItems(SatelliteGroupCount);
    return node;
}

ComponentNode& ComponentTree::AddShips(std::span<const std::shared_ptr<Constructor::CommonShip>> ships, bool inTheEnd) {
    auto& group = AddNode({"$GroupShips", {"icons/icon_fleet"}}, inTheEnd);
    group.SetQuantityProvider([](const ComponentInfo&) { return 0; });

    for (const auto& ship : ships) {
        const auto& picture = ship->Model().OriginalShip().ModelImage;
        auto& node = group.AddNode({"$GroupShip|" + ship->Name(), picture, ship->ColorScheme.Color()});
        Common::SimpleInventory<ComponentInfo> installed;
        for (const auto& component : ship->Components) {
            node.Add(component->Info);
            installed.Add(component->Info, 1);
        }
        node.SetQuantityProvider([installed](const ComponentInfo& info) { return installed.GetQuantity(info); });
    }
    return group;
}

ComponentNode& ComponentTree::CategoryOf(const GameDatabase::Component& component) {
    if (component.Weapon) {
        if (const auto slot = _slots.find(component.WeaponSlotType); slot != _slots.end()) return *slot->second;
        Common::Trace::LogError("Undefined weapon slot: " + SlotTypeToString(component.WeaponSlotType));
        return *_slots[0];
    }
    switch (component.DisplayCategory) {
    case ComponentCategory::Defense: return _armor;
    case ComponentCategory::Energy: return _energy;
    case ComponentCategory::Engine: return _engines;
    case ComponentCategory::Drones: return _drones;
    default: return _special;
    }
}

} // namespace ShipEditor
