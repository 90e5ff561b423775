#pragma once

#include "world/game/GameServiceBase.h"
#include "world/game/time/DateTime.h"
#include "world/player/items/Product.h"

namespace Game {
class InternetTimeService;
}
namespace Services {
class GameSettings;
}

namespace Player {

class LootGenerator;

struct DailyRewardAvailableSignal : Common::Signal<> {};

// A gift for each day on which the player comes back, larger with every day in a row. The last such day is kept in the
// device's settings too, so that neither a new game nor an older save brings the same day's gift again.
class DailyReward : public Game::GameServiceBase {
public:
    explicit DailyReward(Engine::Context& context);

    bool IsRewardExists() const;        // A game gets none during its first 24 hours.
    bool IsRewardExists(int day) const; // Whether that day is later than the last one with a gift.

    // Counts today as collected and gives its products, for the caller to grant. When none is due it gives nothing.
    Products CollectReward();

private:
    void OnSessionCreated() override;
    void CheckForReward(Game::DateTime time);
    int LastRewardDay() const;
    int ContinueStreak(int today);

    Session::SessionData& _session;
    Services::GameSettings& _settings;
    const Game::InternetTimeService& _time;
    const LootGenerator& _loot;
    DailyRewardAvailableSignal& _rewardAvailable;
};

} // namespace Player
