#pragma once

#include "combat/Forward.h"
#include "engine/Service.h"

namespace Combat {
class SpaceObjectFactory;
}

namespace Game {

// Drives the small scene behind the encyclopedia's page.
class StarloreSceneManager : public Engine::Service {
public:
    explicit StarloreSceneManager(Engine::Context& scene);
    void Initialize() override;

    void KillThemAll(); // every ship that is hostile to the player

private:
    Combat::Scene& _scene;
    Combat::SpaceObjectFactory& _objects;
};

} // namespace Game
