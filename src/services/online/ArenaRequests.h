#pragma once

#include "engine/platform/Http.h"
#include "engine/Service.h"

#include <string>

namespace Services {

class GameSettings;

// What the game asks of the arena's server. Its address is a setting; without one every request fails at once.
class ArenaRequests : public Engine::Service {
public:
    explicit ArenaRequests(Engine::Context& context);

    using Receiver = Engine::Http::Receiver;
    void GetPlayerInfo(const std::string& player, Receiver receiver);
    void GetTimeFromLastFight(const std::string& player, Receiver receiver);
    // The fleet as the arena's text form; one that is too long is refused.
    void RegisterPlayer(const std::string& player, const std::string& name, int rating, int aiRating,
                        const std::string& fleet, Receiver receiver);
    void FindOpponent(const std::string& player, int rating, Receiver receiver);
    void GetFleet(int player, Receiver receiver);
    void UpdateStats(const std::string& player, int enemy, int status, Receiver receiver); // 1: won, -1: lost

private:
    void Post(const Engine::Http::Form& form, Receiver receiver);

    GameSettings& _settings;
    Engine::Http& _http;
};

} // namespace Services
