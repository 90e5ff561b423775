#include "world/exploration/enemies/EnemySpawner.h"

#include "combat/effects/EffectFactory.h"
#include "combat/motion/Angles.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "combat/views/View.h"

#include <utility>

using Common::Vector2;

namespace Galaxy {

EnemySpawner::EnemySpawner(Combat::Scene& scene, Vector2 position, std::unique_ptr<const IEnemyShipBuilder> builder,
                           Combat::ShipFactory& ships, Combat::EffectFactory& effects)
    : Unit(scene, {Combat::UnitClass::AreaOfEffect, Combat::UnitSide::Neutral},
           std::make_shared<Combat::Body>(Combat::BodyOptions{.Position = position}), nullptr),
      _builder(std::move(builder)),
      _ships(ships),
      _effects(effects) {}

void EnemySpawner::OnUpdatePhysics(float elapsedTime) {
    _cooldown -= elapsedTime;
    if (Combat::IsActive(_ship)) return;
    if (_ship && _ship->State() == Combat::UnitState::Destroyed) {
        if (RecoveryTime <= 0) Vanish();
        _cooldown = RecoveryTime;
        _ship.reset();
        return;
    }
    if (Parent && !Parent->IsActive()) return Vanish();

    const auto* player = Scene().PlayerShip();
    if (_cooldown > 0 || !Combat::IsActive(player)) return;
    const auto toPlayer = player->Body().Position() - Body().Position();
    if (toPlayer.SquaredLength() > ActivationDistance * ActivationDistance) return;

    try {
        Spawn(toPlayer);
    } catch (...) {
        Vanish(); // It would fail again in every step.
        throw;
    }
}

void EnemySpawner::Spawn(Vector2 toPlayer) {
    const auto previous = std::exchange(_ship, _builder->Build(_ships, Body().Position(), Combat::Angle(toPlayer)));
    if (previous) _ship->Stats().Armor.Take(previous->Stats().Armor.MaxValue() - previous->Stats().Armor.Value());
    if (UnitAction) _ship->Triggers().AddAction(UnitAction());
    _ship->AddEffect(std::make_unique<Combat::ShipVanishEffect>(DeactivationDistance));

    const auto& body = _ship->Body();
    _effects.Show("OrbAdditive", {.Position = body.Position(),
                                  .Rotation = body.Rotation(),
                                  .Size = 2 * body.Scale(),
                                  .Color = {0, 1, 1, 1},
                                  .Lifetime = 0.5f});
}

void EnemySpawner::OnDispose() {
    _ship.reset();
    Parent.reset();
}

} // namespace Galaxy
