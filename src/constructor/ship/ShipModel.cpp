/*
 * Holds a hull's stats together with the cells and modifications added to it. The layout lives
 * inside the stats, so recalculating them has to carry it over. A change of the modifications
 * rebuilds the stats, a change of the cells touches only the layout, and both end in
 * `SetDataChanged`, which tells the listeners.
 */
#include "constructor/ship/ShipModel.h"

#include "common/Trace.h"
#include "database/Database.h"
#include "database/records/Factions.h"

namespace Constructor {
namespace {

// The ship's own setting goes before the database's. Where the ship leaves it open and there is no
// database, cells may be added.
bool AreExpansionsDisabled(const GameDatabase::Ship& ship, const GameDatabase::Database* database) {
    if (ship.CellsExpansions == GameDatabase::ToggleState::Enabled) return false;
    return ship.CellsExpansions == GameDatabase::ToggleState::Disabled ||
           (database && database->Settings<GameDatabase::ShipSettings>().DisableCellsExpansions);
}

ShipLayout MakeLayout(const GameDatabase::Ship& ship, const GameDatabase::Database* database, bool fullyUpgraded) {
    ShipLayout layout(ship.Layout, !AreExpansionsDisabled(ship, database));
    if (fullyUpgraded) layout.FullyUpgrade();
    return layout;
}

std::vector<ShipModification> PerksOf(const GameDatabase::ShipBuild& build, const GameDatabase::Database& database) {
    ModificationFactory factory(database);
    std::vector<ShipModification> modifications;
    for (const auto perk : {build.Perks.Perk1, build.Perks.Perk2, build.Perks.Perk3}) {
        const auto type = ToModificationType(perk);
        if (type == ModificationType::UnlimitedRespawn)
            Common::Trace::LogWarning(build.Id.ToString() + " has a perk that ships can't have any more");
        else if (type != ModificationType::Empty)
            modifications.push_back(factory.Create(type));
    }
    return modifications;
}

} // namespace

ShipModel::ShipModel(const GameDatabase::Ship& ship, const GameDatabase::Database* database)
    : ShipModel(ship, ship.Faction, database, false) {}

ShipModel::ShipModel(const GameDatabase::ShipBuild& build, const GameDatabase::Database* database)
    : ShipModel(*build.Ship, build.Faction(), database, build.ExtendedLayout) {
    if (database) Modifications.Assign(PerksOf(build, *database));
    // Taking over the perks of a build is no change to save, so the flag is cleared after them.
    _dataChanged = false;
}

ShipModel::ShipModel(const GameDatabase::Ship& ship, const GameDatabase::Faction* faction,
                     const GameDatabase::Database* database, bool fullyUpgraded)
    : Faction(faction),
      _ship(ship),
      _stats(ship, MakeLayout(ship, database, fullyUpgraded)) {
    // Subscribed only now that the stats exist, since the handler rewrites them.
    _modificationsChanged = Modifications.DataChangedEvent.Subscribe([this] { OnModificationsChanged(); });
}

// The stats come over with the modifications already applied, so they aren't applied again. The
// copy needs a handler of its own, because the other's holds the other's address.
ShipModel::ShipModel(const ShipModel& other)
    : Faction(other.Faction),
      Modifications({other.Modifications.begin(), other.Modifications.end()}),
      _ship(other._ship),
      _stats(other._stats) {
    _modificationsChanged = Modifications.DataChangedEvent.Subscribe([this] { OnModificationsChanged(); });
}

void ShipModel::OnModificationsChanged() {
    // Starts from the bare hull, so that a removed modification leaves no trace and the rest don't
    // count twice. The layout is moved along, or the added cells would be lost.
    _stats = ShipBaseStats(_ship, std::move(_stats.Layout));
    for (const auto& modification : Modifications) modification.Apply(_stats);
    SetDataChanged(true);
}

void ShipModel::SetDataChanged(bool changed) {
    // Listeners hear only the step from unchanged to changed: two cells added in a row fire once,
    // until the flag is cleared.
    if (changed == _dataChanged) return;
    _dataChanged = changed;
    if (changed) DataChangedEvent.Fire();
}

bool ShipModel::TryAddCell(int x, int y, CellType type) {
    if (!_stats.Layout.TryAddCell(x, y, type)) return false;
    SetDataChanged(true);
    return true;
}

void ShipModel::ResetLayout() {
    _stats.Layout.Reset();
    SetDataChanged(true);
}

void ShipModel::DeserializeLayout(std::span<const std::uint8_t> bytes) {
    // Leaves the flag alone when no cells can be added; otherwise reading counts as a change, even
    // from empty bytes.
    if (!_stats.Layout.IsExpandable()) return;
    _stats.Layout.Deserialize(bytes);
    SetDataChanged(true);
}

} // namespace Constructor
