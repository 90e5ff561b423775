/*
 * Builds an editing context out of the whole database and writes changed satellites back to it.
 * The constructor makes the satellites first and the ships after them, so that each ship can be
 * given the shared satellite objects. Each object stands at the same place in its list as its
 * build does in the database, and `SaveSatellites` uses that to get from a ship back to its
 * record.
 */
#include "editor/context/DatabaseEditorContext.h"

#include "database/BuildSatellites.h"
#include "database/Database.h"
#include "database/records/Technologies.h"

#include <algorithm>

using namespace Constructor;

namespace ShipEditor {

namespace {

// A build is edited through one object only: a second one would write its outdated list over the other's work.
// Ships and satellites that edit a build have the build's id in their names.
template <class Edited>
std::shared_ptr<Edited> SameBuild(const std::shared_ptr<Edited>& one,
                                  const std::vector<std::shared_ptr<Edited>>& known) {
    if (!one) return nullptr;
    // Names are read through the pointers in `known`, so none of them may be null, the ship given
    // to the constructor included.
    const auto found = std::ranges::find(known, one->Name(), &Edited::Name);
    return found == known.end() ? one : *found;
}

// The build that a ship or satellite edits; none for one that edits none.
template <class Build, class Edited>
const Build* BuildOf(const Edited* one, const std::vector<std::shared_ptr<Edited>>& known,
                     const GameDatabase::Database& database) {
    // The place in `known` is the index of the build: the object at place 3 edits record 3. A null
    // `one` is not found and so has no build.
    const auto found = std::ranges::find(known, one, &std::shared_ptr<Edited>::get);
    return found == known.end() ? nullptr : database.All<Build>()[found - known.begin()];
}

} // namespace

DatabaseEditorContext::DatabaseEditorContext(GameDatabase::Database& database, std::shared_ptr<CommonShip> ship,
                                             ShipPresetStorage presets)
    : _database(database),
      _ship(std::move(ship)),
      _presets(std::move(presets)) {
    for (const auto* component : database.All<GameDatabase::Component>()) {
        _components.emplace_back(*component);
        // A component with two possible modifications gives three entries: the plain one and one
        // for each modification.
        for (const auto* modification : component->PossibleModifications)
            _components.emplace_back(component, modification, GameDatabase::ModificationQuality::P3);
    }
    for (const auto* build : database.All<GameDatabase::SatelliteBuild>())
        _satellites.push_back(std::make_shared<CommonSatellite>(*build, database));

    for (const auto* build : database.All<GameDatabase::ShipBuild>()) {
        // If the ship to begin with edits this build, it goes into the list itself instead of the
        // new object. `edited` refers to the ship and not to the list's element, so it stays valid
        // as the list grows.
        auto& edited = *_ships.emplace_back(SameBuild(CommonShip::CreateForEditor(*build, database), {_ship}));
        edited.SetFirstSatellite(SameBuild(edited.FirstSatellite(), _satellites));
        edited.SetSecondSatellite(SameBuild(edited.SecondSatellite(), _satellites));
    }
}

void DatabaseEditorContext::SaveSatellites(const CommonShip& ship) {
    const auto* build = BuildOf<GameDatabase::ShipBuild>(&ship, _ships, _database);
    const auto buildOf = [this](const std::shared_ptr<CommonSatellite>& satellite) {
        return BuildOf<GameDatabase::SatelliteBuild>(satellite.get(), _satellites, _database);
    };
    const auto* left = buildOf(ship.FirstSatellite());
    const auto* right = buildOf(ship.SecondSatellite());
    // A ship that is not in the list has no record to write to, and an unchanged pair needs no
    // saving. A satellite from outside the list counts as none.
    if (!build || (build->LeftSatelliteBuild == left && build->RightSatelliteBuild == right)) return;

    SetSatellites(*build, left, right);
    _database.SaveShipBuild(build->Id);
}

bool DatabaseEditorContext::CanBeUnlocked(const GameDatabase::Component& component) const {
    return std::ranges::any_of(_database.All<GameDatabase::Technology>(),
                               [&](const GameDatabase::Technology* technology) {
                                   // Technologies of another form give null here and are passed
                                   // over. Components are compared by address, so `component` must
                                   // be the database's own record.
                                   const auto* form = technology->Form.As<GameDatabase::Technology_Component>();
                                   return form && form->Component == &component;
                               });
}

} // namespace ShipEditor
