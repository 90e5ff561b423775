#include "combat/effects/EffectFactory.h"

#include "combat/units/Scene.h"
#include "database/Types.h"

namespace Combat {

EffectFactory::EffectFactory(Engine::Context& scene) : _scene(scene) {}

SharedEffect EffectFactory::CreateEffect(std::string_view name, const Body* parent) {
    return CreateEffect(name, Engine::Sprite(), parent);
}

SharedEffect EffectFactory::CreateEffect(std::string_view, const Engine::Sprite&, const Body* parent) {
    return Add(std::make_shared<Effect>(), parent);
}

SharedEffect EffectFactory::CreateEffect(const GameDatabase::PrefabId& id, const Body* parent) {
    return CreateEffect(id.Name, parent);
}

SharedEffect EffectFactory::CreateEffect(const GameDatabase::VisualEffect&, const Body* parent) {
    return Add(std::make_shared<Effect>(), parent);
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

SharedEffect EffectFactory::CreateTextEffect(std::string, const Body* parent) {
    return Add(std::make_shared<Effect>(), parent);
}

SharedEffect EffectFactory::CreateDamageTextEffect(float, Common::Color, Vector2, Vector2, const Body* parent) {
    return Add(std::make_shared<Effect>(), parent);
}

void EffectFactory::CreateDisturbance(Vector2 position, float power) {
    _scene.Shake(std::min(2 * power / std::sqrt(Distance(_scene.ViewPoint(), position) + 20), 5.0f));
}

SharedEffect EffectFactory::Add(SharedEffect effect, const Body* parent) {
    effect->Attach(parent);
    return _effects.emplace_back(std::move(effect));
}

void EffectFactory::Tick(float elapsedTime) {
    for (const auto& effect : _effects) effect->Update(effect->ParentFrame(), elapsedTime);
    std::erase_if(_effects, [](const SharedEffect& effect) {
        return !effect->IsAlive() || (effect.use_count() == 1 && !(effect->IsRunning() && effect->Visible));
    });
}

void EffectFactory::Draw(Engine::Canvas& canvas) {
    canvas.Use(_scene.Camera);
    for (const auto& effect : _effects) effect->Draw(canvas, effect->ParentFrame());
}

void Run(Effect& effect, const EffectOptions& options) {
    effect.Position = options.Position;
    effect.Rotation = options.Rotation;
    effect.Size = options.Size;
    effect.Color = options.Color;
    effect.Run(options.Lifetime, options.Velocity, options.AngularVelocity);
}

} // namespace Combat
