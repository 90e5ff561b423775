/*
 * Builds satellites in two forms, which differ in what a change of the components does. Ordinarily
 * it raises the flag that marks the satellite as changed; one made with a database writes itself
 * back at once and leaves that flag down. The handlers hold the satellite's address, so it has to
 * stay where it was built.
 */
#include "constructor/ship/CommonSatellite.h"

#include "common/Trace.h"
#include "database/Database.h"

namespace Constructor {

CommonSatellite::CommonSatellite(const GameDatabase::Satellite& information, SharedComponents components)
    : Components(std::move(components)),
      _information(information),
      _componentsChanged(Components.DataChangedEvent.Subscribe([this] { _dataChanged = true; })) {}

CommonSatellite::CommonSatellite(const GameDatabase::SatelliteBuild& build)
    : CommonSatellite(*build.Satellite, FromDatabase(build.Components, true)) {}

CommonSatellite::CommonSatellite(const GameDatabase::SatelliteBuild& build, GameDatabase::Database& database)
    : CommonSatellite(*build.Satellite, FromDatabase(build.Components, false)) {
    _editedBuild = &build;
    // Replaces the handler set by the delegated constructor. The build and the database are held
    // by reference, so both must outlive this satellite.
    _componentsChanged = Components.DataChangedEvent.Subscribe([this, &build, &database] {
        Common::Trace::Log("EditorModeSatellite.OnDataChanged");
        database.SetComponents(build, ToDatabase(Components));
        database.SaveSatelliteBuild(build.Id);
    });
}

std::string CommonSatellite::Name() const {
    return _editedBuild ? _information.Name + " #" + std::to_string(_editedBuild->Id.Value) : _information.Name;
}

std::shared_ptr<CommonSatellite> CreateCopy(const std::shared_ptr<CommonSatellite>& satellite) {
    if (!satellite) return nullptr;
    const auto& components = satellite->Components;
    return std::make_shared<CommonSatellite>(satellite->Information(),
                                             SharedComponents(components.begin(), components.end()));
}

bool IsSuitable(const GameDatabase::Satellite& satellite, GameDatabase::SizeClass shipSize, float shipModelScale) {
    // Without a size class the scales decide: a satellite of scale 1.5 needs a ship of scale 3 or
    // more.
    if (satellite.SizeClass == GameDatabase::SizeClass::Undefined) return shipModelScale >= 2 * satellite.ModelScale;
    return shipSize >= satellite.SizeClass;
}

} // namespace Constructor
