#pragma once

#include "common/containers/SimpleInventory.h"
#include "database/records/Forward.h"

#include <unordered_map>

namespace Constructor {
class CommonShip;
}

namespace ShipEditor {

// Counts what is installed on a ship and its satellites, and says whether one more may go on. It also remembers the key
// of each kind of component. It knows only what the layouts report to it.
class ComponentTracker {
public:
    static constexpr int ActionKeyCount = 6;

    explicit ComponentTracker(const Constructor::CommonShip& ship) : _ship(ship) {}

    bool IsCompatible(const GameDatabase::Satellite& satellite) const;
    bool IsCompatible(const GameDatabase::Component& component) const;
    bool ComponentLimitReached(const GameDatabase::Component& component) const;

    // The key of the others of its kind, or else the lowest free one.
    int GetDefaultKey(const GameDatabase::Component& component) const;

    void OnComponentAdded(const GameDatabase::Component& component);
    void OnComponentRemoved(const GameDatabase::Component& component);
    void OnKeyBindingChanged(const GameDatabase::Component& component, int keyBinding);

private:
    const Constructor::CommonShip& _ship;
    Common::SimpleInventory<const GameDatabase::Component*> _components;
    Common::SimpleInventory<const GameDatabase::ComponentGroupTag*> _tags;
    std::unordered_map<const GameDatabase::Component*, int> _keyBindings;
};

} // namespace ShipEditor
