#include "world/encounters/fights/Challenge.h"

#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "database/records/Builds.h"
#include "database/records/Settings.h"
#include "database/records/Ships.h"
#include "database/ShipBuildQuery.h"
#include "session/SessionData.h"
#include "world/encounters/Encounters.h"
#include "world/galaxy/stars/Star.h"
#include "world/game/RandomGenerator.h"
#include "world/player/loot/LootGenerator.h"

#include <algorithm>
#include <stdexcept>
#include <string>

using GameDatabase::ShipBuild;
using GameDatabase::ShipBuildQuery;

namespace Galaxy {
namespace {

constexpr GameDatabase::ItemId<ShipBuild> DefaultShipBuild{39};
constexpr int RewardLevelsPerDuel = 10;
constexpr int ComponentSeedOffset = 3456;
constexpr int StarsSeedOffset = 98765;
constexpr int MostStars = 3;
constexpr int EnemyAiLevel = 104;

// Saved games depend on the order of equal hulls. Three builds are sorted by swaps, which is not stable.
void SortBySize(ShipBuildQuery::Builds& builds) {
    const auto size = [](const ShipBuild* build) { return build->Ship->Layout.CellCount(); };
    if (builds.size() != 3) return void(std::ranges::stable_sort(builds, {}, size));

    for (const auto& [first, second] : {std::pair(0, 1), std::pair(0, 2), std::pair(1, 2)})
        if (size(builds[first]) > size(builds[second])) std::swap(builds[first], builds[second]);
}

} // namespace

int Challenge::CurrentLevel() const {
    return _world->Session->CommonObjects.GetIntValue(_starId);
}

const ShipBuild* Challenge::GetEnemyShip() const {
    using GameDatabase::DifficultyClass;
    Common::Random random(_starId);
    auto builds = ShipBuildQuery::EnemyShips(_world->Database)
                      .CommonAndRare()
                      .FilterByStarDistance(Star().Level(), ShipBuildQuery::FilterMode::SizeAndFaction)
                      .WithDifficulty(DifficultyClass::Default, DifficultyClass::Default)
                      .SelectUniqueRandom(MaxLevel, random)
                      .Take(MaxLevel)
                      .All();
    SortBySize(builds);

    const int level = CurrentLevel();
    if (level >= 0 && level < std::ssize(builds)) return builds[level];
    Common::Trace::LogError("Challenge: no more ships - " + std::to_string(level));
    return _world->Database.Find(DefaultShipBuild);
}

const ShipBuild* Challenge::GetPlayerShip() const {
    using GameDatabase::SizeClass;
    Common::Random random(_starId);
    const auto* build = ShipBuildQuery::PlayerShips(_world->Database)
                            .Common()
                            .FilterByStarDistance(Star().Level(), ShipBuildQuery::FilterMode::Faction)
                            .WithSizeClass(SizeClass::Frigate, SizeClass::Cruiser)
                            .Random(random);
    if (build) return build;

    const auto& starting = _world->Database.Settings<GameDatabase::GalaxySettings>().StartingShipBuilds;
    return !starting.empty() && starting[0] ? starting[0] : _world->Database.Find(DefaultShipBuild);
}

Player::Products Challenge::GetReward() const {
    Player::Products reward;
    const std::int64_t duel = CurrentLevel();
    const int distance = Common::Wrap(Star().Level() + RewardLevelsPerDuel * (duel + 1));
    const int seed = Common::Wrap(duel + _starId + ComponentSeedOffset);
    if (const auto component = _world->Loot.TryGetRandomComponent(distance, seed, false)) reward.push_back(*component);

    if (duel + 1 >= MaxLevel) {
        auto random = _world->Random.CreateRandom(Common::Wrap(std::int64_t(_starId) + StarsSeedOffset));
        reward.push_back(Player::GetProduct(Common::Price::Premium(random.Next(1, MostStars + 1)), _world->Items));
    }
    return reward;
}

void Challenge::Attack() const {
    if (IsCompleted()) throw std::logic_error("The challenge is completed");

    const auto* lent = GetPlayerShip();
    const auto* enemy = GetEnemyShip();
    if (!lent || !enemy) throw std::logic_error("The database has no ships for a challenge");

    using Constructor::CommonShip;
    const Game::CombatSetup setup{
        .PlayerFleet = {{std::make_shared<CommonShip>(*lent, _world->Database)}, Fleet::BestAiLevel},
        .EnemyFleet = {{CommonShip::CreateEnemy(*enemy, _world->Database)}, EnemyAiLevel},
        .Rules = _world->Settings().ChallengeCombatRules,
        .SpecialRewards = GetReward()};
    _world->StartBattle(setup, [*this] {
        _world->Session->CommonObjects.SetIntValue(_starId, CurrentLevel() + 1);
        NotifyChanged();
    });
}

} // namespace Galaxy
