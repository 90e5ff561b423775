#pragma once

#include "engine/platform/Http.h"

#include <cstddef>
#include <string>

namespace Services {

// The six requests that the arena is played through. Each is answered once, on the main thread, at once or later.
// Answers are texts, and their lines end with a line feed.
class ArenaService {
public:
    using Receiver = Engine::Http::Receiver;
    static constexpr std::size_t LongestFleetText = 16384;

    virtual ~ArenaService() = default;

    // Four lines: rating, fleet power, seconds since the registration, seconds since the last fight. For an unknown
    // player the answer is empty.
    virtual void GetPlayerInfo(const std::string& player, Receiver receiver) = 0;
    // It answers with the same four lines.
    virtual void RegisterPlayer(const std::string& player, const std::string& name, int rating, int fleetPower,
                                const std::string& fleet, Receiver receiver) = 0;
    virtual void GetTimeFromLastFight(const std::string& player, Receiver receiver) = 0; // in seconds
    // Three lines: the opponent's id, rating and name.
    virtual void FindOpponent(const std::string& player, int rating, Receiver receiver) = 0;
    virtual void GetFleet(int opponent, Receiver receiver) = 0;
    // The result is 1 for a victory and -1 otherwise. It answers with the player's new rating.
    virtual void UpdateStats(const std::string& player, int opponent, int result, Receiver receiver) = 0;
};

} // namespace Services
