/*
 * Builds queries for ship builds that do their work when they are read. A source such as AllShips
 * supplies a function that reads the database, and Then wraps it in another that runs what came
 * before and passes the result to its own step. Reading the last query thus runs the chain from
 * the front. A step leaves its query unchanged, so one query can be the start of several others.
 * The database, factions and generators are held by reference or pointer and must outlive the last
 * reading.
 */
#include "database/ShipBuildQuery.h"

#include "database/Database.h"
#include "database/records/Builds.h"
#include "database/records/Factions.h"
#include "database/records/Settings.h"

namespace GameDatabase {
namespace {

// Leaves out starbases and drones, which have queries of their own.
bool IsFighter(const ShipBuild& build) {
    return build.Ship->ShipType == ShipType::Common || build.Ship->ShipType == ShipType::Flagship;
}

ShipBuildQuery EnemiesOfType(const Database& database, ShipType type) {
    return ShipBuildQuery::AllShips(database).Where(
        [=](const ShipBuild& build) { return build.AvailableForEnemy && build.Ship->ShipType == type; });
}

} // namespace

ShipBuildQuery ShipBuildQuery::AllShips(const Database& database) {
    return {database, [&database] {
                const auto builds = database.All<ShipBuild>();
                return Builds(builds.begin(), builds.end());
            }};
}

ShipBuildQuery ShipBuildQuery::EnemyShips(const Database& database) {
    return AllShips(database).Where([](const ShipBuild& build) { return build.AvailableForEnemy && IsFighter(build); });
}

ShipBuildQuery ShipBuildQuery::PlayerShips(const Database& database) {
    return AllShips(database).Where(
        [](const ShipBuild& build) { return build.AvailableForPlayer && IsFighter(build); });
}

ShipBuildQuery ShipBuildQuery::Starbases(const Database& database) {
    return EnemiesOfType(database, ShipType::Starbase);
}

ShipBuildQuery ShipBuildQuery::Drones(const Database& database) {
    return EnemiesOfType(database, ShipType::Drone);
}

// The new query holds its own copy of the earlier function, so it doesn't depend on this object,
// which is often a temporary in a chain of calls.
ShipBuildQuery ShipBuildQuery::Then(std::function<Builds(Builds)> step) const {
    return {*_database, [find = _find, step = std::move(step)] { return step(find()); }};
}

ShipBuildQuery ShipBuildQuery::Where(Test test) const {
    return Then([test = std::move(test)](Builds builds) {
        std::erase_if(builds, [&](const ShipBuild* build) { return !test(*build); });
        return builds;
    });
}

// When nothing passes, the earlier steps run a second time. If they are random, the builds
// returned are a new draw, not the ones that failed the test.
ShipBuildQuery ShipBuildQuery::TryApplyFilter(Test test) const {
    return {*_database, [all = *this, some = Where(std::move(test))] {
                auto builds = some.All();
                return builds.empty() ? all.All() : builds;
            }};
}

ShipBuildQuery ShipBuildQuery::Common() const {
    return Where([](const ShipBuild& build) {
        return build.Ship->ShipType == ShipType::Common && build.Ship->ShipRarity == ShipRarity::Normal;
    });
}

ShipBuildQuery ShipBuildQuery::CommonAndRare() const {
    return Where([](const ShipBuild& build) {
        const auto rarity = build.Ship->ShipRarity;
        return build.Ship->ShipType == ShipType::Common && (rarity == ShipRarity::Normal || rarity == ShipRarity::Rare);
    });
}

ShipBuildQuery ShipBuildQuery::Flagships() const {
    return Where([](const ShipBuild& build) { return build.Ship->ShipType == ShipType::Flagship; });
}

// A reading still runs the earlier steps, so their draws take place although nothing comes out.
ShipBuildQuery ShipBuildQuery::HiddenShips() const {
    return Where([](const ShipBuild&) { return false; });
}

ShipBuildQuery ShipBuildQuery::WithSizeClass(SizeClass min, SizeClass max) const {
    return Where([=](const ShipBuild& build) { return build.Ship->SizeClass >= min && build.Ship->SizeClass <= max; });
}

// Compares addresses, so `faction` must be the database's own record and not a copy of it.
ShipBuildQuery ShipBuildQuery::BelongToFaction(const Faction& faction) const {
    return Where([&faction](const ShipBuild& build) { return build.Faction() == &faction; });
}

ShipBuildQuery ShipBuildQuery::WithDifficulty(DifficultyClass min, DifficultyClass max) const {
    return Where([=](const ShipBuild& build) { return build.DifficultyClass >= min && build.DifficultyClass <= max; });
}

ShipBuildQuery ShipBuildQuery::WithMinDifficulty(DifficultyClass min) const {
    return Where([=](const ShipBuild& build) { return build.DifficultyClass >= min; });
}

ShipBuildQuery ShipBuildQuery::WithBestAvailableClass(DifficultyClass max) const {
    return Then([=, input = *this](Builds builds) {
        auto best = DifficultyClass::Default;
        // Builds above `max` don't raise `best`, and so drop out at the end. If `max` is Class1
        // and there are nothing but Default builds, `best` stays Default and those are kept.
        for (const auto* build : builds)
            if (build->DifficultyClass <= max) best = std::max(best, build->DifficultyClass);
        // When `best` equals `max`, the first reading serves. Otherwise this one advances the
        // generators of random steps again, so leaving it out would change what is drawn
        // afterwards.
        if (best != max) builds = input.All(); // a second look, with its own draws
        std::erase_if(builds, [=](const ShipBuild* build) { return build->DifficultyClass != best; });
        return builds;
    });
}

ShipBuildQuery ShipBuildQuery::FilterByStarDistance(int distance, FilterMode mode) const {
    // A mode is a set of bits: SizeAndFaction is 3, Size 1 plus Faction 2, and switches on both
    // checks.
    const auto checks = [=](FilterMode flag) { return static_cast<int>(mode) & static_cast<int>(flag); };
    const auto easiest = distance > 49 ? DifficultyClass::Class1 : DifficultyClass::Default;
    // Whole division: distance 49 gives 1 with Default as the easiest class, distance 50 gives 2
    // with Class1 as the easiest.
    const auto hardest = static_cast<DifficultyClass>(distance / 25);
    // Read once, when the step is added, while the builds are read anew each time.
    const auto minDistance = _database->Settings<GalaxySettings>().ShipMinSpawnDistance;
    return Where([=](const ShipBuild& build) {
        if (checks(FilterMode::Faction)) {
            const auto& faction = *build.Faction();
            if (faction.NoWanderingShips || !faction.WanderingShipsRange.Contains(distance)) return false;
        }
        if (checks(FilterMode::Difficulty) && (build.DifficultyClass < easiest || build.DifficultyClass > hardest))
            return false;
        return !checks(FilterMode::Size) || minDistance(build.Ship->SizeClass) <= distance;
    });
}

ShipBuildQuery ShipBuildQuery::Append(const ShipBuild* build) const {
    return build ? Concat(Builds{build}) : *this;
}

ShipBuildQuery ShipBuildQuery::Prepend(const ShipBuild* build) const {
    // Null has to be turned away here, since the tests of later steps dereference the pointers.
    if (!build) return *this;
    return Then([=](Builds builds) {
        builds.insert(builds.begin(), build);
        return builds;
    });
}

ShipBuildQuery ShipBuildQuery::Concat(const ShipBuildQuery& other) const {
    // `other` is read after this query's own builds, so its draws come second. A build found in
    // both appears twice.
    return Then([other](Builds builds) {
        const auto others = other.All();
        builds.insert(builds.end(), others.begin(), others.end());
        return builds;
    });
}

ShipBuildQuery ShipBuildQuery::Concat(Builds builds) const {
    return Concat(ShipBuildQuery(*_database, [builds = std::move(builds)] { return builds; }));
}

ShipBuildQuery ShipBuildQuery::Take(int count) const {
    return Then([=](Builds builds) {
        // A negative count becomes 0 before it turns unsigned, where it would be huge. With 5
        // builds, a count of 8 keeps 5.
        builds.resize(std::min<std::size_t>(builds.size(), std::max(count, 0)));
        return builds;
    });
}

ShipBuildQuery ShipBuildQuery::Shuffle(Common::Random& random) const {
    return Then([&random](Builds builds) {
        std::vector<std::pair<int, const ShipBuild*>> keyed;
        // One number is drawn per build, in list order, and equal numbers keep that order. Keys 7,
        // 3, 7 for builds A, B, C give B, A, C.
        for (const auto* build : builds) keyed.emplace_back(random.Next(), build);
        std::ranges::stable_sort(keyed, {}, [](const auto& pair) { return pair.first; });
        std::ranges::transform(keyed, builds.begin(), [](const auto& pair) { return pair.second; });
        return builds;
    });
}

// How many there are to choose from is settled right away, which may draw from the generators of earlier steps. If
// those steps are random, a later reading may be shorter, and gives fewer builds.
ShipBuildQuery ShipBuildQuery::SelectRandom(int quantity, Common::Random& random) const {
    // The earlier steps are not read at all here, so their generators stay where they are.
    if (quantity < 1) return {*_database, [] { return Builds(); }};
    return Then([=, &random, size = static_cast<int>(All().size())](const Builds& builds) {
        Builds picks;
        Common::RandomElements(builds, quantity, size, random, [&](const ShipBuild* build) { picks.push_back(build); });
        return picks;
    });
}

ShipBuildQuery ShipBuildQuery::SelectUniqueRandom(int quantity, Common::Random& random) const {
    // Counts at once, as SelectRandom does, but without its early exit: the earlier steps are read
    // even for a quantity below 1.
    return Then([=, &random, size = static_cast<int>(All().size())](const Builds& builds) {
        Builds picks;
        Common::RandomUniqueElements(builds, quantity, size, random,
                                     [&](const ShipBuild* build) { picks.push_back(build); });
        return picks;
    });
}

const ShipBuild* ShipBuildQuery::Random(Common::Random& random) const {
    // Reads twice, with the draw in between. If 5 are counted, index 4 is drawn and the second
    // reading has 3 builds, the answer is null. An empty first reading ends before that draw.
    const auto count = static_cast<int>(All().size());
    if (count == 0) return nullptr;
    const int index = random.Next(count);
    const auto builds = All();
    return index < std::ssize(builds) ? builds[index] : nullptr;
}

} // namespace GameDatabase
