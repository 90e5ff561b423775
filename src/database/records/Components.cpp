#include "database/records/Components.h"

#include "database/records/Equipment.h"
#include "database/schema/Make.h"

namespace GameDatabase {

const ComponentMod& ComponentMod::Empty() {
    return Default<ComponentMod>();
}

template <> const ComponentMod* Absent<ComponentMod>() {
    return &ComponentMod::Empty();
}

// The first link that is set decides: with both a weapon and a device, the weapon's type is
// returned.
ActivationType Component::GetActivationType() const {
    if (Weapon) return Weapon->Stats.ActivationType;
    if (Device) return Device->Stats.ActivationType;
    return DroneBay ? DroneBay->Stats.ActivationType : ActivationType::None;
}

const Component& Component::Empty() {
    static const Component lost = [] {
        Component component = Default<Component>();
        component.Id = -1;
        component.Faction = nullptr;
        // Zero, which is not the character '0' that CellType has by default.
        component.CellType = {};
        return component;
    }();
    return lost;
}

template std::shared_ptr<void> Make<Component>();
template std::shared_ptr<void> Make<ComponentGroupTag>();
template std::shared_ptr<void> Make<ComponentMod>();
template std::shared_ptr<void> Make<ComponentStats>();
template std::shared_ptr<void> Make<ComponentStatUpgrade>();
template std::shared_ptr<void> Make<StatUpgradeTemplate>();

} // namespace GameDatabase
