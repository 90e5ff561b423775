/*
 * Puts the ship editor together in a scene out of services that are looked up by type. The ship
 * comes first, then a context made from it and the database, then the model on that context, and
 * last the command list and the window. A scene that already has a context keeps it, and the test
 * ship is then ignored.
 */
#include "editor/EditorScene.h"

#include "database/Database.h"
#include "editor/context/DatabaseEditorContext.h"
#include "editor/model/CommandList.h"
#include "editor/ShipEditorWindow.h"
#include "gui/windows/Stage.h"

using Constructor::CommonShip;
using GameDatabase::Database;

namespace ShipEditor {

namespace {

struct SceneDatabaseContext : Engine::Service, DatabaseEditorContext {
    explicit SceneDatabaseContext(Engine::Context& scene)
        : DatabaseEditorContext(scene.Get<Database>(), scene.Get<EditedShip>().Ship) {}
};

struct SceneModel : Engine::Service, ShipEditorModel {
    explicit SceneModel(Engine::Context& scene) : ShipEditorModel(scene.Get<IShipEditorContext>()) {}
};

std::shared_ptr<CommonShip> Create(TestShip ship, Database& database) {
    const auto builds = database.All<GameDatabase::ShipBuild>();
    if (builds.empty()) throw std::runtime_error("The database has no ship build to edit");

    const auto* wanted = database.Find<GameDatabase::ShipBuild>(ship.BuildId);
    // An id that is not in the database falls back to the first build, so only a database without
    // builds throws.
    const auto& build = wanted ? *wanted : *builds.front();
    return ship.IsLocked ? std::make_shared<CommonShip>(build, database) : CommonShip::CreateForEditor(build, database);
}

} // namespace

void AddDatabaseContext(Engine::Context& scene) {
    scene.Add<SceneDatabaseContext, IShipEditorContext>();
}

void AddEditor(Engine::Context& scene, TestShip testShip) {
    if (!scene.Find<IShipEditorContext>()) {
        scene.Add<EditedShip>();
        // `SceneDatabaseContext` takes the ship out of `EditedShip` in its constructor, so it has
        // to be there before the context is added.
        scene.Get<EditedShip>().Ship = Create(testShip, scene.Get<Database>());
        AddDatabaseContext(scene);
    }
    scene.Add<SceneModel, ShipEditorModel>();
    scene.Add<CommandList>();
    scene.Get<Gui::Stage>().Add<ShipEditorWindow>("ShipEditor");
}

} // namespace ShipEditor
