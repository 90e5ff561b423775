#pragma once

#include "engine/Service.h"
#include "services/online/ArenaService.h"

#include <string>

namespace Services {

class GameSettings;

// What the game asks of the arena's server. Its address is a setting; without one every request fails at once.
class ArenaRequests : public Engine::Service, public ArenaService {
public:
    explicit ArenaRequests(Engine::Context& context);

    void GetPlayerInfo(const std::string& player, Receiver receiver) override;
    void GetTimeFromLastFight(const std::string& player, Receiver receiver) override;
    // A fleet whose text is too long is refused.
    void RegisterPlayer(const std::string& player, const std::string& name, int rating, int fleetPower,
                        const std::string& fleet, Receiver receiver) override;
    void FindOpponent(const std::string& player, int rating, Receiver receiver) override;
    void GetFleet(int opponent, Receiver receiver) override;
    void UpdateStats(const std::string& player, int opponent, int result, Receiver receiver) override;

private:
    void Post(const Engine::Http::Form& form, Receiver receiver);

    GameSettings& _settings;
    Engine::Http& _http;
};

} // namespace Services
