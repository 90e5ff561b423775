#include "world/arena/LocalArena.h"

#include "common/math/Random.h"
#include "database/Database.h"
#include "engine/Context.h"
#include "engine/Time.h"
#include "services/Notices.h"
#include "world/arena/ArenaPlayer.h"
#include "world/arena/FleetWebSerializer.h"
#include "world/arena/LocalOpponent.h"
#include "world/arena/RatingCalculator.h"
#include "world/battle/BattleSeed.h"
#include "world/game/time/DateTime.h"

#include <algorithm>
#include <charconv>
#include <cstdint>
#include <limits>

namespace Game {
namespace {

constexpr std::string_view RatingKey = "rating";
constexpr std::string_view FleetPowerKey = "fleetPower";
constexpr std::string_view LastUpdateKey = "lastUpdate";
constexpr std::string_view LastFightKey = "lastFight";

int Bounded(int rating) {
    return std::clamp(rating, ArenaPlayer::FirstRating, LocalOpponent::HighestRating);
}

std::int64_t UnixSeconds() {
    return Engine::Time::UnixMilliseconds() / 1000;
}

} // namespace

LocalArena::LocalArena(Engine::Context& context)
    : _database(context),
      _seed(context),
      _records(context.Get<Settings>().File) {
    if (const auto& damaged = _records.DamagedFile(); !damaged.empty())
        context.Get<Services::Notices>().Tell("$ArenaRatingDamaged", {damaged.string()});
}

void LocalArena::GetPlayerInfo(const std::string&, Receiver receiver) {
    receiver({.Body = _records.Has(RatingKey) ? PlayerInfo() : ""});
}

// The fleet is not kept, because nobody else comes here to fight it. One that has grown since its last visit moves up
// to its equals at once, without beating all the frigates on the way.
void LocalArena::RegisterPlayer(const std::string&, const std::string&, int, int fleetPower, const std::string&,
                                Receiver receiver) {
    const bool hasGrown = fleetPower > _records.GetInt(FleetPowerKey).value_or(0);
    _records.Set(RatingKey, hasGrown ? std::max(Rating(), LocalOpponent::RatingOfLeagueFor(fleetPower)) : Rating());
    _records.Set(FleetPowerKey, fleetPower);
    SetToNow(LastUpdateKey);
    _records.Flush();
    receiver({.Body = PlayerInfo()});
}

void LocalArena::GetTimeFromLastFight(const std::string&, Receiver receiver) {
    receiver({.Body = SecondsSince(LastFightKey)});
}

void LocalArena::FindOpponent(const std::string&, int rating, Receiver receiver) {
    auto random = _seed.Value ? Common::Random(*_seed.Value) : Common::Random();
    const auto opponent = LocalOpponent::Near(Bounded(rating), random);
    receiver({.Body = std::to_string(opponent.Id) + "\n" + std::to_string(opponent.Rating()) + "\n" + opponent.Name()});
}

void LocalArena::GetFleet(int opponent, Receiver receiver) {
    receiver({.Body = FleetWebSerializer::SerializeFleet(LocalOpponent{opponent}.Fleet(_database))});
}

void LocalArena::UpdateStats(const std::string&, int opponent, int result, Receiver receiver) {
    const int change = RatingCalculator::GetRatingChange(Rating(), LocalOpponent{opponent}.Rating(), result > 0);
    _records.Set(RatingKey, Bounded(Rating() + change));
    SetToNow(LastFightKey);
    _records.Flush();
    receiver({.Body = std::to_string(Rating())});
}

int LocalArena::Rating() const {
    return Bounded(_records.GetInt(RatingKey).value_or(ArenaPlayer::FirstRating));
}

std::string LocalArena::PlayerInfo() const {
    return std::to_string(Rating()) + "\n" + std::to_string(_records.GetInt(FleetPowerKey).value_or(0)) + "\n" +
           SecondsSince(LastUpdateKey) + "\n" + SecondsSince(LastFightKey);
}

// Times are stored as texts, because the file's numbers have only 32 bits.
void LocalArena::SetToNow(std::string_view key) {
    _records.Set(key, std::to_string(UnixSeconds()));
}

// What has never happened counts as a day ago.
std::string LocalArena::SecondsSince(std::string_view key) const {
    const auto now = UnixSeconds();
    const auto stored = _records.GetString(key).value_or("");
    auto then = now - TicksPerDay / TicksPerSecond;
    std::from_chars(stored.data(), stored.data() + stored.size(), then);
    return std::to_string(now - std::clamp(then, now - std::numeric_limits<int>::max(), now));
}

} // namespace Game
