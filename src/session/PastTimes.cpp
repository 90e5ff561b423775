#include "session/PastTimes.h"

#include "session/GameTime.h"
#include "session/model/SaveGameData.h"

#include <algorithm>

namespace Session {
namespace {

void Limit(Model::Value<std::int64_t>& time, std::int64_t now) {
    if (time > now) time = now;
}

// `timeOf` gives the time in an entry of the map.
template <class Map, class TimeOf, class Time> void Limit(Map& map, Time now, TimeOf timeOf) {
    for (const auto& key : map.Keys()) {
        auto entry = map[key];
        if (timeOf(entry) <= now) continue;
        timeOf(entry) = now;
        map.SetValue(key, entry);
    }
}

} // namespace

void EndFutureTimes(Model::SaveGameData& game, std::int64_t now) {
    Limit(game.Game.StartTime, now);
    Limit(game.Game.SupplyShipStartTime, now);
    Limit(game.Pvp.LastFightTime, now);
    Limit(game.Pvp.TimerStartTime, now);

    const auto self = [](auto& time) -> auto& {
        return time;
    };
    Limit(game.CommonObjects.LongValues, now, self);

    const auto hours = TicksToGameTime(now, game.Game.StartTime, TimeUnits::Hours);
    Limit(game.Events.CompletedTime, hours, self);
    Limit(
        game.Bosses.Bosses, hours, [](Model::BossInfo & boss) -> auto& { return boss.LastDefeatTime; });
    for (auto [star, purchases] : game.Shop.Purchases)
        Limit(
            purchases, hours, [](Model::PurchaseInfo & purchase) -> auto& { return purchase.Time; });
}

} // namespace Session
