#include "combat/factories/AreaFactory.h"

#include "combat/bullets/Limited.h"
#include "combat/bullets/ShortLivedObject.h"
#include "combat/collision/colliders/CommonCollider.h"
#include "combat/collision/CollisionActions.h"
#include "combat/collision/CollisionBehaviours.h"
#include "combat/effects/EffectFactory.h"
#include "combat/motion/Effectors.h"
#include "combat/motion/EntityBody.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"

#include <initializer_list>
#include <string_view>

using Common::Color;

namespace Combat {
namespace {

constexpr float BlastLifetime = 0.3f;
constexpr float EmpLifetime = 0.5f;
constexpr Color White{};
constexpr Color Grey{0.5f, 0.5f, 0.5f};
constexpr Color Black{0, 0, 0};

struct Layer {
    std::string_view Effect;
    float Size; // in radii
    Common::Color Color;
};

void Show(EffectFactory& effects, const Blast& blast, float lifetime, std::initializer_list<Layer> layers) {
    for (const auto& layer : layers) {
        effects.Show(layer.Effect, {.Position = blast.Position,
                                    .Size = layer.Size * blast.Radius,
                                    .Color = layer.Color,
                                    .Lifetime = lifetime});
    }
}

AreaFactory::Area Add(Scene& scene, UnitType type, BodyOptions body, float lifetime, Unit* parent = nullptr) {
    body.Weight = 1;
    auto area = std::make_shared<ShortLivedObject>(scene, std::move(type), std::make_shared<EntityBody>(scene, body),
                                                   lifetime, parent);
    area->AddCollider<CommonCollider>();
    scene.AddUnit(area);
    return area;
}

CollisionAction DamageOverTime(const Blast& blast) {
    return DealDamageAction(blast.DamageType, blast.Damage, BulletImpactType::DamageOverTime);
}

} // namespace

AreaFactory::AreaFactory(Engine::Context& scene) : _scene(scene), _effects(scene) {}

AreaFactory::Area AreaFactory::CreateExplosion(const Blast& blast, float impulseMultiplier) {
    Show(_effects, blast, 0.5f,
         {{"WaveThin", 1.2f, blast.Color}, {"FlashAdditive", 2, blast.Color}, {"FlashAdditive", 1, White}});
    return CreateDamagingBlast(blast, impulseMultiplier, blast.Radius);
}

AreaFactory::Area AreaFactory::CreateSmokeExplosion(const Blast& blast, float impulseMultiplier) {
    Show(_effects, blast, 0.5f,
         {{"FlashAdditive", 2, blast.Color}, {"Smoke", 1.5f, Black}, {"SmokeAdditive", 1, blast.Color}});
    return CreateDamagingBlast(blast, impulseMultiplier, blast.Radius);
}

AreaFactory::Area AreaFactory::CreateStrongExplosion(const Blast& blast, float effectLifetime,
                                                     float impulseMultiplier) {
    Show(_effects, blast, effectLifetime,
         {{"WaveStrong", 1.1f, blast.Color}, {"FlashAdditive", 2, blast.Color}, {"OrbAdditive", 2, blast.Color}});
    return CreateDamagingBlast(blast, impulseMultiplier, 2 * blast.Radius);
}

AreaFactory::Area AreaFactory::CreateFlash(const Blast& blast, float impulseMultiplier) {
    Show(_effects, blast, 0.3f, {{"Flash", 2, blast.Color}, {"FlashAdditive", 1, Grey}});
    return CreateDamagingBlast(blast, impulseMultiplier, 0.5f * blast.Radius);
}

AreaFactory::Area AreaFactory::CreateEmp(const Blast& blast, float shieldDamage, float energyDrain) {
    Show(_effects, blast, EmpLifetime, {{"FlashAdditive", 4, blast.Color}, {"FlashAdditive", 2, White}});
    auto area = CreateArea(blast, {}, EmpLifetime);
    area->SetCollisionBehaviour({ApplyExplosionDamageAction(blast.DamageType, blast.Damage, blast.Radius, 0),
                                 DrainEnergyAction(energyDrain, BulletImpactType::HitAllTargets),
                                 DamageShieldAction(shieldDamage, BulletImpactType::HitAllTargets)});
    return area;
}

AreaFactory::Area AreaFactory::CreateWeb(const Blast& blast, float lifetime, float deceleration) {
    Show(_effects, blast, lifetime, {{"EnergyField", 2.5f, blast.Color}});
    auto area = CreateArea(blast, {}, lifetime);
    area->Effector = [deceleration](const Unit& field) { ApplyDeceleration(field, deceleration); };
    area->SetCollisionBehaviour({DamageOverTime(blast)});
    return area;
}

AreaFactory::Area AreaFactory::CreateCloud(const Blast& blast, Vector2 velocity, float lifetime) {
    const auto color = blast.Color.WithAlpha(blast.Color.A / 2);
    _effects.Show("SmokeAdditive", {.Position = blast.Position,
                                    .Size = 2.6f * blast.Radius,
                                    .Color = color,
                                    .Lifetime = lifetime,
                                    .Velocity = velocity,
                                    .AngularVelocity = static_cast<float>(_scene.LooksRandom().Next(-20, 20))});
    Show(_effects, blast, 0.3f, {{"OrbAdditive", 2, color}});
    auto area = CreateArea(blast, velocity, lifetime);
    area->SetCollisionBehaviour({DamageOverTime(blast)});
    return area;
}

AreaFactory::Area AreaFactory::CreateGravityBomb(Ship& owner, float radius, float lifetime, float power) {
    auto bomb = Add(_scene, {UnitClass::Drone, UnitSide::Undefined, &owner, true},
                    {.Position = owner.Body().WorldPosition(), .Scale = 2 * radius}, lifetime);
    bomb->SetCollisionBehaviour(GravityBombCollisionBehaviour(power));
    return bomb;
}

AreaFactory::Area AreaFactory::CreateGravitation(Unit& parent, float radius, float lifetime, float gravitation) {
    auto& body = parent.Body();
    const float scale = Limited(body.Scale() > 0 ? 2 * radius / body.Scale() : 2 * radius);
    auto field = Add(_scene, {UnitClass::AreaOfEffect, parent.Side(), parent.Owner()},
                     {.Parent = &body, .Scale = scale}, lifetime, &parent);
    field->Collider()->SetEnabled(false); // It pulls, but touching it is no hit.
    field->Effector = [gravitation](const Unit& self) { ApplyGravity(self, gravitation); };
    return field;
}

AreaFactory::Area AreaFactory::CreateArea(const Blast& blast, Vector2 velocity, float lifetime) {
    return Add(_scene, {UnitClass::AreaOfEffect, UnitSide::Undefined, blast.Owner},
               {.Position = blast.Position, .Scale = 2 * blast.Radius, .Velocity = velocity}, lifetime);
}

AreaFactory::Area AreaFactory::CreateDamagingBlast(const Blast& blast, float impulseMultiplier, float disturbance) {
    _effects.CreateDisturbance(blast.Position, disturbance);
    auto area = CreateArea(blast, {}, BlastLifetime);
    area->SetCollisionBehaviour(
        {ApplyExplosionDamageAction(blast.DamageType, blast.Damage, blast.Radius, blast.Radius * impulseMultiplier)});
    return area;
}

} // namespace Combat
