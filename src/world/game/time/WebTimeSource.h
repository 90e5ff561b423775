#pragma once

#include "engine/Context.h"
#include "world/game/time/TimeSource.h"

namespace Engine {
class Http;
}
namespace Services {
class GameSettings;
}

namespace Game {

// Asks the time service that the settings name. Without one the device's clock answers, so that daily rewards work on a
// fresh installation.
class WebTimeSource : public Engine::Service, public TimeSource {
public:
    explicit WebTimeSource(Engine::Context& context);

    void Request(Receiver receiver) override;

    static Answer ReadAnswer(const std::string& body);

private:
    Engine::Http& _http;
    const Services::GameSettings& _settings;
};

} // namespace Game
