#include "world/arena/LocalOpponent.h"

#include "constructor/ship/ShipValidator.h"
#include "database/Database.h"
#include "database/records/Settings.h"
#include "database/records/Ships.h"
#include "database/ShipBuildQuery.h"
#include "editor/model/ShipValidator.h"

#include <algorithm>
#include <array>
#include <cstdlib>

using GameDatabase::ShipBuild;
using GameDatabase::SizeClass;

namespace Game {
namespace {

constexpr int IdsPerRating = 1000;
constexpr int WeakestPercent = 85, StrongestPercent = 125; // of the player's rating

constexpr std::array FirstNames = {"Ada",  "Bram", "Cora", "Dario", "Edda", "Finn", "Greta", "Hugo", "Ines",
                                   "Joss", "Kaya", "Lev",  "Mara",  "Nilo", "Oona", "Pavel", "Rhea", "Soren"};
constexpr std::array LastNames = {"Ashby",  "Brandt", "Calloway", "Drummond",  "Esker",   "Farrow", "Galt",  "Halloran",
                                  "Ibarra", "Jessop", "Kovac",    "Lindqvist", "Marlowe", "Novak",  "Okoro", "Pryce"};

struct League {
    int FromRating;
    std::size_t Ships;
    SizeClass Leader, Escorts;
    int Power; // Hardly any of its fleets has more.
};

// A new player has a hangar of three. Above the last league, the power multiplier alone makes opponents harder.
constexpr League Leagues[] = {
    {0, 1, SizeClass::Frigate, SizeClass::Frigate, 1800},
    {300, 2, SizeClass::Frigate, SizeClass::Frigate, 2500},
    {600, 3, SizeClass::Destroyer, SizeClass::Frigate, 4300},
    {1000, 3, SizeClass::Destroyer, SizeClass::Destroyer, 5600},
    {1600, 4, SizeClass::Cruiser, SizeClass::Destroyer, 7800},
    {2800, 5, SizeClass::Cruiser, SizeClass::Cruiser, 11300},
    {5000, 6, SizeClass::Battleship, SizeClass::Cruiser, 15400},
    {9000, 7, SizeClass::Battleship, SizeClass::Battleship, 26100},
    {16000, 8, SizeClass::Titan, SizeClass::Battleship, 35800},
};

const League& LeagueOf(int rating) {
    const auto* league = &Leagues[0];
    for (const auto& next : Leagues)
        if (rating >= next.FromRating) league = &next;
    return *league;
}

// Where the database has no fit build of that size, one of the nearest size stands in.
Player::SharedShip PickShip(SizeClass size, const GameDatabase::Database& database, Common::Random& random) {
    auto builds = GameDatabase::ShipBuildQuery::PlayerShips(database).Shuffle(random).All();
    std::ranges::stable_sort(builds, {}, [size](const ShipBuild* build) {
        return std::abs(static_cast<int>(build->Ship->SizeClass) - static_cast<int>(size));
    });
    for (const auto* build : builds) {
        auto ship = std::make_shared<Constructor::CommonShip>(*build, database);
        if (IsAllowedOnArena(*ship, database.Settings<GameDatabase::ShipSettings>()) &&
            ShipEditor::ShipValidator::IsLayoutValid(*ship))
            return ship;
    }
    return nullptr;
}

} // namespace

LocalOpponent LocalOpponent::Near(int rating, Common::Random& random) {
    const int own = std::clamp(rating, 2, HighestRating) * random.Range(WeakestPercent, StrongestPercent) / 100;
    return {own * IdsPerRating + random.Next(IdsPerRating)};
}

int LocalOpponent::RatingOfLeagueFor(int fleetPower) {
    int rating = 0;
    for (const auto& league : Leagues)
        if (fleetPower >= league.Power) rating = league.FromRating;
    return rating;
}

int LocalOpponent::Rating() const {
    return Id / IdsPerRating;
}

std::string LocalOpponent::Name() const {
    Common::Random random(Id);
    const std::string first = Common::RandomElement(FirstNames, random);
    return first + " " + Common::RandomElement(LastNames, random);
}

std::vector<Player::SharedShip> LocalOpponent::Fleet(const GameDatabase::Database& database) const {
    const auto& league = LeagueOf(Rating());
    Common::Random random(Id);
    std::vector<Player::SharedShip> fleet;
    while (fleet.size() < league.Ships) {
        auto ship = PickShip(fleet.empty() ? league.Leader : league.Escorts, database, random);
        if (!ship) break;
        fleet.push_back(std::move(ship));
    }
    return fleet;
}

} // namespace Game
