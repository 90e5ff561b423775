#pragma once

#include "common/math/Random.h"
#include "database/Enums.h"
#include "database/records/Forward.h"

#include <functional>
#include <vector>

namespace GameDatabase {

class Database;

// Picks ship builds step by step:
//
//     auto fleet = ShipBuildQuery::EnemyShips(database).Common().BelongToFaction(faction).SelectRandom(5, random);
//     for (const ShipBuild* build : fleet.All()) ...
//
// The builds are looked up when somebody asks for them, and each time anew: `random` is drawn from then, in the order
// of the steps, and must live until then. Enemy fleets depend on that order. To use a result twice, keep it.
class ShipBuildQuery {
public:
    using Builds = std::vector<const ShipBuild*>;
    using Test = std::function<bool(const ShipBuild&)>;

    // What decides whether a build shows up at a distance from the home star.
    enum class FilterMode {
        Size = 1,
        Faction = 2,
        SizeAndFaction = 3,
        Difficulty = 4,
        SizeAndDifficulty = 5,
        All = 65535
    };

    static ShipBuildQuery AllShips(const Database& database);
    static ShipBuildQuery EnemyShips(const Database& database); // ordinary ships and flagships
    static ShipBuildQuery PlayerShips(const Database& database);
    static ShipBuildQuery Starbases(const Database& database);
    static ShipBuildQuery Drones(const Database& database);

    ShipBuildQuery Where(Test test) const;
    ShipBuildQuery TryApplyFilter(Test test) const; // all of them when none passes
    ShipBuildQuery Common() const;
    ShipBuildQuery CommonAndRare() const;
    ShipBuildQuery Flagships() const;
    ShipBuildQuery HiddenShips() const; // none so far
    ShipBuildQuery WithSizeClass(SizeClass min, SizeClass max) const;
    ShipBuildQuery BelongToFaction(const Faction& faction) const;
    ShipBuildQuery WithDifficulty(DifficultyClass min, DifficultyClass max) const;
    ShipBuildQuery WithMinDifficulty(DifficultyClass min) const;
    ShipBuildQuery WithBestAvailableClass(DifficultyClass max) const; // those of the highest class up to `max`
    ShipBuildQuery FilterByStarDistance(int distance, FilterMode mode) const;

    ShipBuildQuery Append(const ShipBuild* build) const; // none changes nothing
    ShipBuildQuery Prepend(const ShipBuild* build) const;
    ShipBuildQuery Concat(const ShipBuildQuery& other) const;
    ShipBuildQuery Concat(Builds builds) const;
    ShipBuildQuery Take(int count) const;
    ShipBuildQuery Shuffle(Common::Random& random) const;
    ShipBuildQuery SelectRandom(int quantity, Common::Random& random) const; // may take a build several times
    ShipBuildQuery SelectUniqueRandom(int quantity, Common::Random& random) const;

    Builds All() const { return _find(); }
    const ShipBuild*
    Random(Common::Random& random) const; // none when there is none, or a second reading lacks the one that was drawn

private:
    using Find = std::function<Builds()>;

    ShipBuildQuery(const Database& database, Find find) : _database(&database), _find(std::move(find)) {}
    ShipBuildQuery Then(std::function<Builds(Builds)> step) const;

    const Database* _database;
    Find _find;
};

} // namespace GameDatabase
