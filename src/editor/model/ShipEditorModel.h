#pragma once

#include "common/Signal.h"
#include "editor/context/IShipEditorContext.h"
#include "editor/model/ComponentTracker.h"
#include "editor/model/ShipLayoutModel.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace ShipEditor {

struct ShipEditorEvents {
    Common::Event<> ShipChanged;
    Common::Event<SatelliteLocation> SatelliteChanged;
    Common::Event<const ComponentHandle&> ComponentAdded;
    Common::Event<const ComponentHandle&> ComponentRemoved;
    Common::Event<const ComponentHandle&> ComponentModified;
    Common::Event<> MultipleComponentsChanged;
};

// The one way in which the editor changes a ship. What it installs comes out of the context's inventory, and what it
// removes goes back there.
//
// It works on layouts of its own. They are written back into the ship by `SaveShip`, when another ship is selected and
// when the model ends; for a context that asks for it, after every change too.
class ShipEditorModel {
public:
    explicit ShipEditorModel(IShipEditorContext& context);
    ~ShipEditorModel();

    const ShipEditorEvents& Events() const { return _events; }
    IShipEditorContext& Context() const { return _context; }
    IInventoryProvider& Inventory() const { return _context.Inventory(); }
    const ComponentTracker& CompatibilityChecker() const { return *_tracker; }

    const Constructor::CommonShip& Ship() const { return *_ship; }
    void SelectShip(std::shared_ptr<Constructor::CommonShip> ship);
    void SaveShip();

    std::string ShipName() const { return _shipName.value_or(_ship->Name()); }
    void SetShipName(std::optional<std::string> name); // none or empty: the ship keeps its name

    const ShipLayoutModel* Layout(ShipElementType element) const { return _layouts[element].get(); } // none: empty slot
    std::vector<ComponentHandle> InstalledComponents() const;                                        // the hull's first

    bool TryInstallComponent(ShipElementType element, Cell position, const Constructor::ComponentInfo& info,
                             ComponentSettings settings);
    void RemoveComponent(ComponentHandle component); // throws for a locked one
    void RemoveAllComponents();                      // the locked ones stay
    void SetComponentKeyBinding(const ComponentHandle& component, int key);
    void SetComponentBehaviour(const ComponentHandle& component, int behaviour);
    bool CanBeUnlocked(const ComponentModel& component) const;
    void UnlockComponent(const ComponentHandle& component); // throws when it can't be unlocked or paid for

    const GameDatabase::Satellite* Satellite(SatelliteLocation location) const;
    bool HasSatellite(SatelliteLocation location) const { return _satellites[location] != nullptr; }
    // The satellite's locked components are lost with it.
    void RemoveSatellite(SatelliteLocation location);
    // A bare satellite from the inventory. The old one is removed even if the new one is refused.
    bool TryInstallSatellite(SatelliteLocation location, const GameDatabase::Satellite* satellite);
    // This very satellite with its components. The inventory is not asked, and its size is not checked.
    void InstallSatellite(SatelliteLocation location, std::shared_ptr<Constructor::CommonSatellite> satellite);

    void SaveShipToPreset(Constructor::ShipPreset& preset);
    // Installs as much as it can and says whether that was everything. A preset of another hull changes nothing.
    bool LoadShipFromPreset(const Constructor::ShipPreset& preset);

private:
    void SetUpSatellite(SatelliteLocation location, std::shared_ptr<Constructor::CommonSatellite> satellite);
    void ReturnComponents(ShipLayoutModel& layout);
    void Update(ComponentHandle component, ComponentSettings settings);
    ShipLayoutModel& LayoutOf(const ComponentModel& component);
    bool InstallFromPreset(const Constructor::ComponentCollection& components, ShipElementType element);
    Constructor::ComponentInfo TakeFromStock(const Constructor::ComponentInfo& saved); // none if the stock lacks it
    std::shared_ptr<Constructor::CommonSatellite> CopySatellite(SatelliteLocation location);
    ShipLayoutModel* TwinOf(ShipElementType element);
    ComponentHandle TwinOf(const ComponentModel& component);
    ShipLayoutModel& FullerLayout(SatelliteLocation location);
    void SaveEquipment();
    void WriteBackSatellites();
    void KeepShipInStep();

    ShipEditorEvents _events;
    IShipEditorContext& _context;
    std::shared_ptr<Constructor::CommonShip> _ship;
    std::optional<std::string> _shipName; // as the player has typed it
    std::string _formerName;
    std::unique_ptr<ComponentTracker> _tracker;
    ShipElementContainer<std::unique_ptr<ShipLayoutModel>> _layouts;
    ShipElementContainer<std::shared_ptr<Constructor::CommonSatellite>> _satellites;
    // A mod's satellites by their copies in saved builds.
    std::map<std::shared_ptr<Constructor::CommonSatellite>, std::shared_ptr<Constructor::CommonSatellite>> _originals;
};

} // namespace ShipEditor
