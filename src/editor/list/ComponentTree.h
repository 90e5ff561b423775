#pragma once

#include "editor/list/ComponentNode.h"
#include "editor/model/ShipElement.h"

#include <map>
#include <span>

namespace Constructor {
class CommonShip;
}

namespace ShipEditor {

// Components sorted by what they are for: weapons by their slot, armour, energy, drones, engines and devices. Below
// each of these the variants of one component stand together.
//
//     ComponentTree tree(database.Settings<WeaponSlots>(), [&](const ComponentInfo& one) { return stock[one]; });
//     tree.Assign(components);
//     _list.Show(tree.Root());
class ComponentTree {
public:
    ComponentTree(const GameDatabase::WeaponSlots& slots, QuantityProvider quantities);

    ComponentNode& Root() { return _root; }

    // Replaces the components of the categories. Groups that were added keep theirs.
    void Assign(std::span<const Constructor::ComponentInfo> components);

    // Groups of the root that come before or after the categories.
    ComponentNode& AddNode(ComponentNode::Caption caption, bool inTheEnd);
    ComponentNode& AddSatellites(SatelliteLocation location); // an empty group that leads to the satellites
    // One group for each ship, with what is installed on it now.
    ComponentNode& AddShips(std::span<const std::shared_ptr<Constructor::CommonShip>> ships, bool inTheEnd);

private:
    ComponentNode& CategoryOf(const GameDatabase::Component& component);

    ComponentNode _root;
    ComponentNode& _weapons;
    ComponentNode& _armor;
    ComponentNode& _energy;
    ComponentNode& _drones;
    ComponentNode& _engines;
    ComponentNode& _special;
    std::map<char32_t, ComponentNode*> _slots; // 0: weapons that fit every slot
    std::size_t _leadingNodes = 0;
};

} // namespace ShipEditor
