#pragma once

#include "engine/Context.h"

namespace Combat {
class BattlePreloader;
} // namespace Combat
namespace Services {
class Preloader;
}

namespace Game {

class CombatModel;

// Before a battle's first frame it loads all that the ships of both fleets will show and play.
class FleetPreloader : public Engine::Service {
public:
    explicit FleetPreloader(Engine::Context& scene);
    void Initialize() override;

private:
    const CombatModel& _model;
    Services::Preloader& _files;
    Combat::BattlePreloader& _ships;
};

} // namespace Game
