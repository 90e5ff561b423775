#include "services/online/ArenaRequests.h"

#include "services/GameSettings.h"

namespace Services {
namespace {

constexpr auto ClientVersion = "113012"; // the server knows clients by it

} // namespace

ArenaRequests::ArenaRequests(Engine::Context& context) : _settings(context), _http(context) {}

void ArenaRequests::Post(const Engine::Http::Form& form, Receiver receiver) {
    const std::string server = _settings.ArenaServer;
    if (server.empty()) return receiver({.Body = "", .Error = "No arena server is set"});
    _http.Post(server + (server.ends_with('/') ? "" : "/") + "arena_v2.php", form, std::move(receiver));
}

// The server expects the player's id escaped once more in the two look-ups, and nowhere else.
void ArenaRequests::GetPlayerInfo(const std::string& player, Receiver receiver) {
    Post({{"find", ""}, {"usr", Engine::Http::Escape(player)}}, std::move(receiver));
}

void ArenaRequests::GetTimeFromLastFight(const std::string& player, Receiver receiver) {
    Post({{"time", ""}, {"usr", Engine::Http::Escape(player)}}, std::move(receiver));
}

void ArenaRequests::RegisterPlayer(const std::string& player, const std::string& name, int rating, int fleetPower,
                                   const std::string& fleet, Receiver receiver) {
    if (fleet.size() > LongestFleetText)
        return receiver({.Body = "", .Error = "serialized fleet data is too long - " + std::to_string(fleet.size())});
    Post({{"upd", ""},
          {"usr", player},
          {"n", name},
          {"r", std::to_string(rating)},
          {"air", std::to_string(fleetPower)},
          {"v", ClientVersion},
          {"f", fleet}},
         std::move(receiver));
}

void ArenaRequests::FindOpponent(const std::string& player, int rating, Receiver receiver) {
    Post({{"match", ""}, {"usr", player}, {"r", std::to_string(rating)}, {"v", ClientVersion}}, std::move(receiver));
}

void ArenaRequests::GetFleet(int opponent, Receiver receiver) {
    Post({{"fleet", ""}, {"id", std::to_string(opponent)}}, std::move(receiver));
}

void ArenaRequests::UpdateStats(const std::string& player, int opponent, int result, Receiver receiver) {
    Post({{"result", ""}, {"usr", player}, {"id", std::to_string(opponent)}, {"w", std::to_string(result)}},
         std::move(receiver));
}

} // namespace Services
