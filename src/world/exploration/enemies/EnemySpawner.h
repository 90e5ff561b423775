#pragma once

#include "combat/units/Unit.h"
#include "world/exploration/enemies/IEnemyShipBuilder.h"

#include <functional>
#include <memory>

namespace Combat {
class EffectFactory;
}

namespace Galaxy {

// An unseen unit that stands where an enemy belongs, so that only the enemies near the player exist as ships. It builds
// its ship when the player comes near. That ship vanishes when the player leaves, and returns with the damage it had.
class EnemySpawner : public Combat::Unit {
public:
    static constexpr float ActivationDistance = 75;
    static constexpr float DeactivationDistance = 100;

    EnemySpawner(Combat::Scene& scene, Common::Vector2 position, std::unique_ptr<const IEnemyShipBuilder> builder,
                 Combat::ShipFactory& ships, Combat::EffectFactory& effects);

    float RecoveryTime = 0; // Seconds until a destroyed ship is replaced. With 0 the spawner ends instead.
    std::shared_ptr<Combat::Unit> Parent;                         // Once that has left, no more ships are built.
    std::function<std::unique_ptr<Combat::Trigger>()> UnitAction; // It makes an action for every ship that is built.

private:
    void OnUpdatePhysics(float elapsedTime) override;
    void OnDispose() override;
    void Spawn(Common::Vector2 toPlayer);

    std::unique_ptr<const IEnemyShipBuilder> _builder;
    Combat::ShipFactory& _ships;
    Combat::EffectFactory& _effects;
    std::shared_ptr<Combat::Ship> _ship; // the last one that was built, unless it was destroyed
    float _cooldown = 0;
};

} // namespace Galaxy
