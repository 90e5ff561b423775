/*
 * Builds the triggers that show and sound a unit's destruction. Units without a record share
 * `Explode`, which goes through a fixed table of layers; a record or a hull sprite has a builder
 * of its own. Nothing is shown when a trigger is built: its function reads the body at the moment
 * of `OnDestroy`. The functions hold references, so the unit, the effects and the sounds must
 * outlive the trigger.
 */
#include "combat/effects/triggers/Explosions.h"

#include "combat/effects/EffectFactory.h"
#include "combat/effects/Sounds.h"
#include "combat/units/Scene.h"
#include "database/records/VisualEffects.h"

#include <span>
#include <string_view>

namespace Combat {
namespace {

constexpr float VelocityShare = 0.05f;
constexpr Common::Color Fire{1, 0.66f, 0.59f, 1};
constexpr Common::Color Dust{0.5f, 0.5f, 0.5f, 1};

// One effect of an explosion. Its size is a multiple of the unit's.
struct Layer {
    // The effect that `EffectFactory::Show` looks up.
    std::string_view Name;
    Common::Color Color;
    float Size;
    float Lifetime;
    // The spin is drawn between minus this and this, so 0 means no spin.
    int MaxSpin = 0;
};

// It is copied into the trigger, but the span and the sound's name only point to their data, which
// must be static, as the tables below are.
struct Explosion {
    std::span<const Layer> Layers;
    float Disturbance; // a multiple of the unit's size
    std::string_view Sound;
    // If set, the layers get no velocity but a random rotation each.
    bool StaysInPlace = false;
};

// For a body with a scale of 2, the wave has a size of 12. The dark smoke lasts three times as
// long as the rest.
constexpr Layer ShipLayers[] = {
    {"Wave", Fire, 6, 1},
    {"FlashAdditive", Fire, 4, 1},
    {"SmokeAdditive", Fire, 1.5f, 1, 20},
    {"Smoke", {0.1f, 0.1f, 0.1f, 0.5f}, 2, 3, 20},
};
constexpr Layer DroneLayers[] = {{"Flash", Fire, 4, 0.3f}, {"Smoke", {0, 0, 0, 1}, 2, 1, 30}};
constexpr Layer AsteroidLayers[] = {{"Smoke", Dust, 2, 2, 10}, {"SmokeAdditive", Dust, 1.5f, 2, 10}};

// Shows the layers in table order, then adds one disturbance and one sound for the whole
// explosion.
std::unique_ptr<Trigger> Explode(const Unit& unit, EffectFactory& effects, Sounds& sounds, Explosion explosion) {
    return InstantTrigger(ConditionType::OnDestroy, [&unit, &effects, &sounds, explosion] {
        const auto& body = unit.Body();
        auto& random = unit.Scene().LooksRandom();
        for (const auto& layer : explosion.Layers) {
            const auto rotation = static_cast<float>(explosion.StaysInPlace ? random.Next(360) : 0);
            const auto spin = static_cast<float>(random.Next(-layer.MaxSpin, layer.MaxSpin));
            // The layers drift on with a twentieth of the unit's velocity.
            const auto velocity = explosion.StaysInPlace ? Vector2{} : body.Velocity() * VelocityShare;
            effects.Show(layer.Name, {body.Position(), rotation, body.Scale() * layer.Size, layer.Color, layer.Lifetime,
                                      velocity, spin});
        }
        effects.CreateDisturbance(body.WorldPosition(), body.Scale() * explosion.Disturbance);
        sounds.Play(Common::AudioClipId(explosion.Sound), body.WorldPosition());
    });
}

} // namespace

// The record is held by reference too, so it must live as long as the trigger. The clip is copied.
std::unique_ptr<Trigger> ShipExplosionAction(const Unit& unit, EffectFactory& effects, Sounds& sounds,
                                             const GameDatabase::VisualEffect& record, Common::AudioClipId clip) {
    return InstantTrigger(ConditionType::OnDestroy, [&body = unit.Body(), &effects, &sounds, &record, clip] {
        float lifetime = 0;
        // The effect runs as long as its longest element: lifetimes of 0.5 and 1.2 give 1.2. A
        // record without elements gives 0.
        for (const auto& element : record.Elements) lifetime = std::max(lifetime, element.Lifetime);
        effects.Show(record,
                     {body.Position(), body.Rotation(), body.Scale(), {}, lifetime, body.Velocity() * VelocityShare});
        sounds.Play(clip, body.WorldPosition());
    });
}

std::unique_ptr<Trigger> ShipExplosionActionObsolete(const Unit& unit, EffectFactory& effects, Sounds& sounds) {
    return Explode(unit, effects, sounds, {ShipLayers, 10, ShipExplosionSound});
}

std::unique_ptr<Trigger> DroneExplosionActionObsolete(const Unit& unit, EffectFactory& effects, Sounds& sounds) {
    return Explode(unit, effects, sounds, {DroneLayers, 5, DroneExplosionSound});
}

std::unique_ptr<Trigger> AsteroidExplosionAction(const Unit& unit, EffectFactory& effects, Sounds& sounds) {
    // The last argument makes the dust stay where the asteroid was.
    return Explode(unit, effects, sounds, {AsteroidLayers, 5, AsteroidExplosionSound, true});
}

std::unique_ptr<Trigger> ShipWreckAction(const Unit& unit, EffectFactory& effects, Engine::Sprite sprite,
                                         Common::Color color, bool isStatic) {
    // The sprite and the colour are copied, so the caller need not keep them.
    return InstantTrigger(ConditionType::OnDestroy, [&body = unit.Body(), &effects, sprite, color, isStatic] {
        constexpr float WreckLifetime = 60;
        // The colour goes halfway to black. A moving wreck keeps a fifth of the velocity but all
        // of the spin; a static one has neither.
        Run(*effects.CreateEffect("Wreck", sprite),
            {body.Position(), body.Rotation(), body.Scale(), Mix(color, {0, 0, 0, 1}, 0.5f), WreckLifetime,
             isStatic ? Vector2{} : body.Velocity() * 0.2f, isStatic ? 0 : body.AngularVelocity()});
    });
}

} // namespace Combat
