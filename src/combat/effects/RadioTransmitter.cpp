#include "combat/effects/RadioTransmitter.h"

#include "combat/effects/EffectFactory.h"
#include "combat/units/Scene.h"

#include <utility>

namespace Combat {

RadioTransmitter::RadioTransmitter(Engine::Context& scene) : _scene(scene), _effects(scene) {}

void RadioTransmitter::Broadcast(const Unit& unit, std::string message, Common::Color color, float time) {
    _messages.push_back({unit.Body().shared_from_this(), std::move(message), color, time});
}

void RadioTransmitter::Tick(float) {
    for (auto& message : std::exchange(_messages, {})) {
        const auto drift = Direction(static_cast<float>(_scene.LooksRandom().Next(360)));
        Run(*_effects.CreateTextEffect(std::move(message.Text)), {.Position = message.Source->Position(),
                                                                  .Color = message.Color,
                                                                  .Lifetime = message.Time,
                                                                  .Velocity = message.Source->Velocity() + drift});
    }
}

} // namespace Combat
