#pragma once

#include "common/Signal.h"

#include <memory>

namespace Constructor {
class CommonShip;
}
namespace Engine {
class Context;
}

namespace ShipEditor {

struct CloseEditorSignal : Common::Signal<> {}; // the player leaves the editor

// The ship that an editor's context begins with.
struct EditedShip {
    std::shared_ptr<Constructor::CommonShip> Ship;
};

// What the scene edits when nobody has given it a context.
struct TestShip {
    int BuildId = 316;    // or else the first build
    bool IsLocked = true; // otherwise the build itself is edited
};

// Gives a scene that has an `EditedShip` the context in which mods are edited.
void AddDatabaseContext(Engine::Context& scene);

// Adds the editor's model, its undo list and its window to a scene that has a stage.
void AddEditor(Engine::Context& scene, TestShip testShip = {});

} // namespace ShipEditor
