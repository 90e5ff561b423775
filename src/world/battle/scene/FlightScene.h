#pragma once

#include "combat/factories/ShipFactory.h"
#include "combat/units/Scene.h"
#include "world/battle/scene/CombatCamera.h"

namespace Game {

struct FlightSettings {
    Combat::SceneSettings Scene; // The screen's shape and the scene's id are filled in.
    Combat::ShipFactory::Settings Ships;
    CombatCamera::Settings Camera;
    bool HasPlayerInput = true; // keyboard, gamepad and mouse
};

// Lists what every scene with ships in flight has: the units and their factories, the pilots, the camera and
// `Combat::BattlePreloader`. The scene needs `Services::Preloader` too. What drives it, its backdrop and its windows
// are its own:
//
//     AddFlightScene(scene, {.HasPlayerInput = false});
//     scene.Add<CombatBackground>();
//     scene.Add<ShipParade>();
void AddFlightScene(Engine::Context& scene, FlightSettings settings = {});

} // namespace Game
