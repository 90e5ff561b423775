#pragma once

#include "combat/Forward.h"
#include "database/Enums.h"
#include "engine/Context.h"

#include <memory>

namespace Combat {

class EffectFactory;
class ShortLivedObject;

// A round area that harms the enemies of its owner, or everybody when it has none.
struct Blast {
    Vector2 Position;
    float Radius = 0;
    GameDatabase::DamageType DamageType{};
    float Damage = 0; // at the centre; that of a web or a cloud is per second
    Ship* Owner = nullptr;
    Common::Color Color;
};

// Puts the blasts, clouds and fields that weapons and devices leave behind into the scene, with their effects.
class AreaFactory : public Engine::Service {
public:
    using Area = std::shared_ptr<ShortLivedObject>;

    explicit AreaFactory(Engine::Context& scene);

    // These push outward with the radius times the multiplier.
    Area CreateExplosion(const Blast& blast, float impulseMultiplier);
    Area CreateSmokeExplosion(const Blast& blast, float impulseMultiplier);
    Area CreateStrongExplosion(const Blast& blast, float effectLifetime, float impulseMultiplier);
    Area CreateFlash(const Blast& blast, float impulseMultiplier);

    Area CreateEmp(const Blast& blast, float shieldDamage, float energyDrain);
    Area CreateWeb(const Blast& blast, float lifetime, float deceleration);
    Area CreateCloud(const Blast& blast, Vector2 velocity, float lifetime);

    // It stays where the ship is now, destroys shots and pushes everything away.
    Area CreateGravityBomb(Ship& owner, float radius, float lifetime, float power);
    // It follows its parent and draws in what the parent can hit. With a lifetime of 0 it lasts as long as the parent.
    Area CreateGravitation(Unit& parent, float radius, float lifetime, float gravitation);

private:
    Area CreateArea(const Blast& blast, Vector2 velocity, float lifetime);
    Area CreateDamagingBlast(const Blast& blast, float impulseMultiplier, float disturbance);

    Scene& _scene;
    EffectFactory& _effects;
};

} // namespace Combat
