/*
 * Places a bullet on a curve instead of letting it fly. Each step evaluates the formulas for the
 * total time so far and applies them to the first step's pose, so errors don't add up.
 */
#include "combat/bullets/controllers/ParametricController.h"

#include "combat/bullets/Bullet.h"
#include "combat/bullets/Limited.h"
#include "combat/collision/colliders/RayCastCollider.h"
#include "combat/motion/EntityBody.h"
#include "combat/units/Scene.h"
#include "database/records/Ammunition.h"
#include "database/schema/FormulaChance.h"

namespace Combat {

ParametricController::ParametricController(Bullet& bullet, const GameDatabase::BulletController_Parametric& curve)
    : _bullet(bullet),
      _curve(curve) {
    // Leftover velocity would carry the bullet away from the positions that are set here.
    bullet.Body().ApplyAcceleration(-bullet.Body().Velocity());
}

void ParametricController::UpdatePhysics(float elapsedTime) {
    auto& body = _bullet.Body();
    if (!_anchor) _anchor = Anchor{body.Position(), body.Rotation(), body.Scale()};
    _time += elapsedTime;

    // As a named local it lasts to the end of the method, and so while the formulas are evaluated.
    const GameDatabase::FormulaChance chance(_bullet.Scene().Random());
    const float x = Limited(_curve.X(_time));
    const float y = Limited(_curve.Y(_time));
    const auto position = _anchor->Position + Transform({x, y}, _anchor->Rotation);
    // This has to precede Move, as it needs the old position: 2 units in 0.02 seconds make 100.
    if (auto* flying = dynamic_cast<EntityBody*>(&body); flying && elapsedTime > 0)
        flying->VisualVelocity = (position - body.Position()) / elapsedTime;
    body.Move(position);
    body.Turn(_anchor->Rotation + Limited(_curve.Rotation(_time)));
    body.SetSize(Limited(_anchor->Scale * _curve.Size(_time)));
    if (auto* ray = dynamic_cast<RayCastCollider*>(_bullet.Collider())) ray->SetMaxRange(Limited(_curve.Length(_time)));
}

} // namespace Combat
