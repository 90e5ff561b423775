#pragma once

#include "combat/Forward.h"
#include "engine/Context.h"

#include <memory>
#include <string>
#include <vector>

namespace Combat {

class EffectFactory;

// Shows what pilots say as text that drifts away from their ships.
class RadioTransmitter : public Engine::Service {
public:
    explicit RadioTransmitter(Engine::Context& scene);

    // The text appears with the next frame and lives for `time` seconds. The ships' worker may call this, because
    // no frame ticks during its pass.
    void Broadcast(const Unit& unit, std::string message, Common::Color color, float time);
    void Tick(float elapsedTime) override;

private:
    struct Message {
        std::shared_ptr<const Body> Source;
        std::string Text;
        Common::Color Color;
        float Time;
    };

    Scene& _scene;
    EffectFactory& _effects;
    std::vector<Message> _messages;
};

} // namespace Combat
