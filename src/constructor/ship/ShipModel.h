#pragma once

#include "common/containers/ObservableCollection.h"
#include "constructor/ship/ShipModification.h"
#include "constructor/stats/ShipBaseStats.h"
#include "database/records/Builds.h"

namespace Constructor {

// A hull as its owner has it: with the cells that were added and the modifications. Whatever changes it, its stats are
// worked out anew at once.
class ShipModel {
public:
    // Without a database the model has no modifications, and only the hull itself can forbid additional cells.
    ShipModel(const GameDatabase::Ship& ship, const GameDatabase::Database* database);
    ShipModel(const GameDatabase::ShipBuild& build, const GameDatabase::Database* database);
    explicit ShipModel(const ShipModel& other); // Changing one of the two leaves the other as it is.

    const GameDatabase::Faction* Faction;
    Common::ObservableCollection<ShipModification> Modifications;
    Common::Event<> DataChangedEvent;

    const GameDatabase::Ship& OriginalShip() const { return _ship; }
    GameDatabase::ItemId<GameDatabase::Ship> Id() const { return _ship.Id; }
    GameDatabase::ShipType ShipType() const { return _ship.ShipType; }
    GameDatabase::ShipRarity ShipRarity() const { return _ship.ShipRarity; }
    GameDatabase::SizeClass SizeClass() const { return _ship.SizeClass; }
    const std::string& OriginalName() const { return _ship.Name; }
    bool IsBionic() const { return _ship.Features.Regeneration; }

    const ShipBaseStats& Stats() const { return _stats; }
    const ShipLayout& Layout() const { return _stats.Layout; }

    // Cells around the hull, see `ShipLayout`.
    bool TryAddCell(int x, int y, CellType type);
    void ResetLayout();
    void DeserializeLayout(std::span<const std::uint8_t> bytes);

    bool DataChanged() const { return _dataChanged; }
    void SetDataChanged(bool changed);

private:
    ShipModel(const GameDatabase::Ship& ship, const GameDatabase::Faction* faction,
              const GameDatabase::Database* database, bool fullyUpgraded);
    void OnModificationsChanged();

    const GameDatabase::Ship& _ship;
    ShipBaseStats _stats;
    bool _dataChanged = false;
    Common::Subscription _modificationsChanged;
};

} // namespace Constructor
