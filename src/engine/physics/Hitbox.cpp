/*
 * Registers a hitbox with its world for as long as it lives and passes on each real change of
 * frame, layer or enabled state. Setters compare old and new values first, so a repeated value
 * costs nothing.
 */
#include "engine/physics/Hitbox.h"

#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/RigidBody.h"

#include <cmath>
#include <utility>

namespace Engine {

Hitbox::Hitbox(PhysicsWorld& world, Listener& owner, Engine::Figure figure, const Options& options)
    : _world(world),
      _owner(owner),
      _figure(std::move(figure)),
      _options(options) {
    _world.Add(*this);
}

Hitbox::~Hitbox() {
    // The fixtures lead back to this hitbox through their user data, so they go first.
    if (_options.Solid) _options.Solid->RemoveFixtures();
    _world.Remove(*this);
}

void Hitbox::Place(Engine::Frame frame) {
    // Scale 0 makes the radius 0, which takes the hitbox out of the grid.
    if (!IsFinite(frame.Position) || !std::isfinite(frame.Scale) || frame.Scale < 0) frame = {.Scale = 0};
    if (frame == _frame) return;
    const auto before = std::exchange(_frame, frame);
    if (_options.Solid && frame.Scale != before.Scale) _options.Solid->SetShape(*this);
    _world.Move(*this);
}

void Hitbox::SetLayer(int layer) {
    if (std::exchange(_layer, layer) != layer && _options.Solid) _options.Solid->Refilter();
}

void Hitbox::SetEnabled(bool isEnabled) {
    if (std::exchange(_isEnabled, isEnabled) != isEnabled && _options.Solid) _options.Solid->Refilter();
}

Common::Vector2 Hitbox::ClosestPoint(Common::Vector2 point) const {
    return Radius() > 0 ? _frame.ToWorld(_figure.ClosestPoint(_frame.ToLocal(point))) : _frame.Position;
}

} // namespace Engine
