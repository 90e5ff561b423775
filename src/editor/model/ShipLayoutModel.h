#pragma once

#include "constructor/components/IntegratedComponent.h"
#include "editor/model/BarrelMap.h"
#include "editor/model/ComponentModel.h"

#include <memory>
#include <vector>

namespace Constructor {
class ShipModel;
}

namespace ShipEditor {

class ComponentTracker;

// The components on a hull or a satellite: which one covers which cell, and where another one would fit.
class ShipLayoutModel {
public:
    ShipLayoutModel(ShipElementType element, Constructor::ShipLayout layout,
                    GameDatabase::List<GameDatabase::Barrel> barrels, ComponentTracker& tracker);
    ShipLayoutModel(const Constructor::ShipModel& hull, ComponentTracker& tracker);
    ShipLayoutModel(SatelliteLocation location, const GameDatabase::Satellite& satellite, ComponentTracker& tracker);

    bool DataChanged = false; // set by every change, cleared by the owner

    const Constructor::LayoutRect& Rect() const { return _layout.Rect(); }
    int OriginalSize() const { return _layout.Size(); }
    // An added weapon cell reads as a weapon cell, and a place that is still to be added as empty.
    GameDatabase::CellType CellAt(Cell cell) const;
    const GameDatabase::Barrel* BarrelAt(Cell cell) const;
    int GetBarrelId(const ComponentModel& component) const; // that of its first cell

    std::vector<ComponentHandle> Components() const { return {_components.begin(), _components.end()}; }
    ComponentHandle ComponentAt(Cell cell) const;
    ComponentHandle FindComponent(Cell position, const Constructor::ComponentInfo& info) const;
    bool HasComponent(const ComponentModel& component) const;

    bool IsCellCompatible(Cell cell, const GameDatabase::Component& component) const;
    bool IsSuitableLocation(Cell position, const GameDatabase::Component& component) const;
    // The place is suitable, and the ship may carry one more of the kind.
    bool CanInstall(Cell position, const GameDatabase::Component& component) const;

    // The caller has made sure that the place is suitable.
    ComponentHandle InstallComponent(Cell position, const Constructor::ComponentInfo& info, ComponentSettings settings);
    // Installs a component where its record says it is. One that can't be there is logged.
    bool TryLoad(const Constructor::IntegratedComponent& record);
    // These two throw for a component that is not in this layout. The last component moves into a removed one's index.
    void RemoveComponent(const ComponentModel& component);
    void UpdateComponent(const ComponentModel& component, ComponentSettings settings);
    void RemoveAll(bool keepLocked);

    // As a ship keeps them: row after row.
    Constructor::SharedComponents ExportComponents() const;

private:
    void Cover(const ComponentModel& component, const ComponentHandle& owner);
    void Require(const ComponentModel& component) const;

    ShipElementType _element;
    Constructor::ShipLayout _layout;
    GameDatabase::List<GameDatabase::Barrel> _barrels;
    BarrelMap _barrelMap;
    ComponentTracker& _tracker;
    std::vector<std::shared_ptr<ComponentModel>> _components;
    std::vector<ComponentHandle> _owners; // one for each cell of the rectangle
};

} // namespace ShipEditor
