#include "world/battle/model/QuickBattle.h"

#include "common/containers/Sequences.h"
#include "database/Database.h"
#include "database/LegacyNames.h"
#include "database/records/Builds.h"
#include "database/records/Settings.h"
#include "database/ShipBuildQuery.h"
#include "session/SessionContent.h"
#include "session/SessionData.h"

#include <algorithm>
#include <charconv>
#include <span>
#include <string_view>

using Galaxy::Fleet;
using Galaxy::TestFleet;
using GameDatabase::Database;
using GameDatabase::ShipBuild;
using GameDatabase::ShipBuildQuery;
using Builds = ShipBuildQuery::Builds;

namespace Game {
namespace {

constexpr int FleetSize = 12;
constexpr int EasyAiLevel = 0;
constexpr int NoAi = -1;
constexpr std::string_view StarterBuilds[] = {"f0s1", "f1s1", "f2s1", "f3s1", "f4s1", "f5s1", "f6s1", "f7s1"};

Builds NamedBuilds(std::string_view text, const Database& database) {
    Builds builds;
    while (true) {
        text.remove_prefix(std::min(text.find_first_of("0123456789"), text.size()));
        if (text.empty()) return builds;
        int id = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), id);
        if (const auto* build = database.Find<ShipBuild>(id); build && error == std::errc()) builds.push_back(build);
        text.remove_prefix(static_cast<std::size_t>(end - text.data()));
    }
}

Builds UnlockedBuilds(const Database& database, Session::SessionData& session) {
    Builds builds;
    for (const auto name : StarterBuilds)
        Common::AddIfNotExists(builds, database.Find<ShipBuild>(GameDatabase::LegacyShipBuildNames.GetId(name)));

    const auto playable = ShipBuildQuery::PlayerShips(database).All();
    for (const int shipId : session->Statistics.UnlockedShips) {
        const auto build =
            std::ranges::find(playable, shipId, [](const ShipBuild* one) { return one->Ship->Id.Value; });
        if (build != playable.end()) Common::AddIfNotExists(builds, *build);
    }
    return Common::NotNull(std::move(builds));
}

Builds PickFleet(std::span<const ShipBuild* const> builds, Common::Random& random) {
    Builds picks;
    Common::RandomUniqueElements(builds, FleetSize, random, [&](const ShipBuild* build) { picks.push_back(build); });
    return picks;
}

CombatSetup SetUpTest(const Builds& named, std::string_view text, int aiLevel, const Database& database,
                      Common::Random& random) {
    auto player = PickFleet(database.All<ShipBuild>(), random);
    auto enemy = PickFleet(database.All<ShipBuild>(), random);
    if (text.find('*') != text.npos) enemy.clear();
    if (text.find('#') != text.npos) aiLevel = NoAi;

    // A single build fights its own copy. Of several, the enemy begins with the last.
    player.insert(player.begin(), named.front());
    enemy.insert(enemy.begin(), named.rbegin(), named.size() > 1 ? named.rend() - 1 : named.rend());
    return {TestFleet(database, player, Fleet::BestAiLevel), TestFleet(database, enemy, aiLevel)};
}

CombatSetup SetUpSkirmish(const Builds& unlocked, int aiLevel, const Database& database, Common::Random& random) {
    CombatSetup setup;
    for (auto* fleet : {&setup.PlayerFleet, &setup.EnemyFleet}) {
        auto builds = PickFleet(unlocked, random);
        *fleet = TestFleet(database, Common::Shuffle(builds, random), aiLevel);
    }
    return setup;
}

} // namespace

CombatSetup SetUpQuickBattle(const QuickBattleSettings& settings, const Database& database,
                             Session::SessionData& session, Common::Random& random) {
    const int aiLevel = settings.EasyMode ? EasyAiLevel : Fleet::BestAiLevel;
    const auto named = database.IsEditable() ? NamedBuilds(settings.TestShipId, database) : Builds();
    auto setup = named.empty() ? SetUpSkirmish(UnlockedBuilds(database, session), aiLevel, database, random)
                               : SetUpTest(named, settings.TestShipId, aiLevel, database, random);
    setup.Rules = database.Settings<GameDatabase::GalaxySettings>().QuickCombatRules;
    return setup;
}

} // namespace Game
