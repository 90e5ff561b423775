#pragma once

#include "engine/platform/KeyValueStore.h"
#include "engine/Service.h"
#include "services/online/ArenaService.h"

#include <filesystem>
#include <string>
#include <string_view>

namespace GameDatabase {
class Database;
}

namespace Game {

struct BattleSeed;

// Stands in for the arena's server on a device that has none set, and answers at once. It has one player, whose rating
// and times it keeps in a file. The opponents are `LocalOpponent`s of about the player's rating.
class LocalArena : public Engine::Service, public Services::ArenaService {
public:
    struct Settings {
        std::filesystem::path File;
    };

    explicit LocalArena(Engine::Context& context);

    void GetPlayerInfo(const std::string& player, Receiver receiver) override;
    void RegisterPlayer(const std::string& player, const std::string& name, int rating, int fleetPower,
                        const std::string& fleet, Receiver receiver) override;
    void GetTimeFromLastFight(const std::string& player, Receiver receiver) override;
    void FindOpponent(const std::string& player, int rating, Receiver receiver) override;
    void GetFleet(int opponent, Receiver receiver) override;
    void UpdateStats(const std::string& player, int opponent, int result, Receiver receiver) override;

private:
    int Rating() const;
    std::string PlayerInfo() const;
    void SetToNow(std::string_view key);
    std::string SecondsSince(std::string_view key) const;

    const GameDatabase::Database& _database;
    const BattleSeed& _seed;
    Engine::KeyValueStore _records;
};

} // namespace Game
