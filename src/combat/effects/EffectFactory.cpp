#include "combat/effects/EffectFactory.h"

#include "combat/effects/CompositeEffect.h"
#include "combat/effects/EffectTemplates.h"
#include "combat/effects/kinds/TextEffect.h"
#include "combat/units/Scene.h"
#include "combat/views/Artwork.h"
#include "common/Trace.h"
#include "database/Types.h"

#include <cmath>

namespace Combat {
namespace {

constexpr std::string_view EffectFolder = "Combat/Effects/";
constexpr float MessageLetterSize = 22;
constexpr float DamageLetterSize = 20;
constexpr float DamageTextLifetime = 2;

std::string DamageText(float damage) {
    const auto whole = [](float value) {
        constexpr float Most = 1e12f;
        return std::to_string(static_cast<long long>(std::fmax(std::fmin(value, Most), 0.0f)));
    };
    if (damage <= -1) return "\u2212" + DamageText(-damage);
    if (damage < 1000) return whole(damage);
    if (damage < 1000000) return whole(damage / 1000) + "K";
    return whole(damage / 1000000) + "M";
}

} // namespace

EffectFactory::EffectFactory(Engine::Context& scene) : _scene(scene), _artwork(scene) {}

SharedEffect EffectFactory::CreateEffect(std::string_view name, const Body* parent) {
    return CreateEffect(name, Engine::Sprite(), parent);
}

SharedEffect EffectFactory::CreateEffect(std::string_view name, const Engine::Sprite& sprite, const Body* parent) {
    if (auto effect = BuildEffect(_artwork, name, sprite)) return Add(std::move(effect), parent);
    return ReportMissing(std::string(EffectFolder) + std::string(name));
}

SharedEffect EffectFactory::CreateEffect(const GameDatabase::PrefabId& id, const Body* parent) {
    const auto path = id.Path();
    if (!path.starts_with(EffectFolder)) return ReportMissing(path);
    return CreateEffect(std::string_view(path).substr(EffectFolder.size()), parent);
}

SharedEffect EffectFactory::CreateEffect(const GameDatabase::VisualEffect& record, const Body* parent) {
    return Add(std::make_shared<CompositeEffect>(record, _artwork, *this), parent);
}

SharedEffect EffectFactory::CreateEffect(const GameDatabase::VisualEffect* record, const GameDatabase::PrefabId& id,
                                         const Body* parent) {
    if (record) return CreateEffect(*record, parent);
    return id ? CreateEffect(id, parent) : nullptr;
}

void EffectFactory::Show(std::string_view name, const EffectOptions& options) {
    Run(*CreateEffect(name), options);
}

void EffectFactory::Show(const GameDatabase::VisualEffect& record, const EffectOptions& options) {
    Run(*CreateEffect(record), options);
}

SharedEffect EffectFactory::CreateTextEffect(std::string message, const Body* parent) {
    return Add(std::make_shared<TextEffect>(std::move(message), MessageLetterSize, _scene.Camera), parent);
}

SharedEffect EffectFactory::CreateDamageTextEffect(float damage, Common::Color color, Vector2 position,
                                                   Vector2 velocity, const Body* parent) {
    auto effect = Add(std::make_shared<TextEffect>(DamageText(damage), DamageLetterSize, _scene.Camera), parent);
    const auto drift = Direction(_scene.LooksRandom().NextFloat() * 360);
    Run(*effect, {.Position = position, .Color = color, .Lifetime = DamageTextLifetime, .Velocity = velocity + drift});
    return effect;
}

void EffectFactory::CreateDisturbance(Vector2 position, float power) {
    _scene.Shake(std::min(2 * power / std::sqrt(Distance(_scene.ViewPoint(), position) + 20), 5.0f));
}

SharedEffect EffectFactory::Add(SharedEffect effect, const Body* parent) {
    effect->Attach(parent);
    return _effects.emplace_back(std::move(effect));
}

SharedEffect EffectFactory::ReportMissing(const std::string& path) {
    if (_missing.insert(path).second) Common::EngineLog().LogWarning("Effect not found: " + path);
    auto empty = std::make_shared<Effect>();
    empty->Dispose();
    return empty;
}

// Most effects wait unseen, such as the flash of each gun, so their parents' frames are not worked out.
void EffectFactory::Tick(float elapsedTime) {
    for (const auto& effect : _effects)
        if (effect->Visible) effect->Update(effect->ParentFrame(), elapsedTime);
    std::erase_if(_effects, [](const SharedEffect& effect) {
        return !effect->IsAlive() || (effect.use_count() == 1 && !(effect->IsRunning() && effect->Visible));
    });
}

void EffectFactory::Draw(Engine::Canvas& canvas) {
    canvas.Use(_scene.Camera);
    for (const auto& effect : _effects)
        if (effect->Visible) effect->Draw(canvas, effect->ParentFrame());
}

void Run(Effect& effect, const EffectOptions& options) {
    effect.Position = options.Position;
    effect.Rotation = options.Rotation;
    effect.Size = options.Size;
    effect.Color = options.Color;
    effect.Run(options.Lifetime, options.Velocity, options.AngularVelocity);
}

} // namespace Combat
