#pragma once

namespace Engine {
class Context;
class ControlTree;
} // namespace Engine

namespace Combat {

// Lets keyboard, gamepad and mouse steer the player's ship in this scene. A battle that is only watched does without.
void AddPlayerInput(Engine::Context& scene, Engine::ControlTree& screen);

} // namespace Combat
