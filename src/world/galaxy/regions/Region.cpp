#include "world/galaxy/regions/Region.h"

#include "common/math/Random.h"
#include "database/Database.h"
#include "database/RecordLists.h"
#include "database/records/Factions.h"
#include "database/records/Settings.h"
#include "session/SessionData.h"
#include "session/StarLayout.h"

#include <algorithm>
#include <iterator>

using GameDatabase::FactionsSettings;

namespace Galaxy {
namespace {

constexpr int TerritoryRadius = 3;
constexpr int BestRelations = 100;

const GameDatabase::Faction& Neutral() {
    return GameDatabase::Faction::Empty();
}

} // namespace

Region::Surroundings::Surroundings(Engine::Context& context)
    : Database(context),
      Session(context),
      BaseCaptured(context),
      FleetDefeated(context) {}

Region::Region(int id, bool isPirateBase, const Surroundings& surroundings)
    : _world(surroundings),
      _id(std::max(id, UnoccupiedRegionId)),
      _size(SizeOf(id, isPirateBase)),
      _homeStar(Session::RegionLayout::GetRegionHomeStar(_id)),
      _isCaptured(id <= PlayerHomeRegionId || _world.Session->Regions.IsRegionCaptured(id)),
      _faction(_size == 0 ? &FindOwner() : nullptr) {}

int Region::SizeOf(int id, bool isPirateBase) {
    return id <= PlayerHomeRegionId || isPirateBase ? 0 : TerritoryRadius;
}

int Region::HomeStarLevel() const {
    return Session::StarLayout::GetStarLevel(_homeStar, _world.Session->Game.Seed());
}

const GameDatabase::Faction& Region::Faction() const {
    if (!_faction) _faction = &FindFaction();
    return *_faction;
}

// A base without territory is neutral until the player has given it to a faction.
const GameDatabase::Faction& Region::FindOwner() const {
    if (IsUnoccupied()) return Neutral();
    const auto stored = _world.Session->Regions.TryGetRegionFactionId(_id);
    return stored ? *_world.Database.Find(*stored) : Neutral();
}

const GameDatabase::Faction& Region::FindFaction() const {
    auto& regions = _world.Session->Regions;
    if (const auto stored = regions.TryGetRegionFactionId(_id)) return *_world.Database.Find(*stored);

    const auto candidates =
        GameDatabase::FactionList(_world.Database.All<GameDatabase::Faction>()).WithStarbases(HomeStarLevel());
    Common::Random random(Common::Wrap(std::int64_t(_homeStar) + _world.Session->Game.Seed()));
    const auto* faction = Common::RandomElement(candidates, random);
    if (!faction) return Neutral(); // This is not stored, so that a mod may still bring a faction for the level.
    regions.SetRegionFactionId(_id, faction->Id);
    return *faction;
}

void Region::SetFaction(const GameDatabase::Faction& faction) {
    if (IsUnoccupied() || &faction == _faction) return;
    _faction = &faction;
    _world.Session->Regions.SetRegionFactionId(_id, faction.Id);
    _world.BaseCaptured.Fire(*this);
}

bool Region::IsPirateBase() const {
    return _faction == &Neutral();
}

void Region::SetCaptured(bool captured) {
    if (IsUnoccupied() || captured == _isCaptured) return;
    _isCaptured = captured;
    _world.Session->Regions.SetRegionCaptured(_id, captured);
    _world.Session->Regions.RecordBaseTakenFrom(Faction().Id); // One that is set free was taken before.
    _world.BaseCaptured.Fire(*this);
}

bool Region::IsVisited() const {
    return _isCaptured || _world.Session->StarMap.IsVisited(_homeStar);
}

int Region::PlayerReputation() const {
    return _world.Session->Quests.GetFactionRelations(_homeStar);
}

int Region::Relations() const {
    return _id == PlayerHomeRegionId || _isCaptured ? BestRelations : PlayerReputation();
}

int Region::OpenServices() const {
    if (_isCaptured) return static_cast<int>(std::size(ReputationForServices));
    return static_cast<int>(std::ranges::count_if(
        ReputationForServices, [reputation = PlayerReputation()](int needed) { return reputation >= needed; }));
}

int Region::BaseDefensePower() const {
    if (const auto stored = _world.Session->Regions.TryGetStarbaseDefensePower(_id))
        return Common::Money::ToInt(*stored);
    return _world.Database.Settings<FactionsSettings>().StarbaseInitialDefense(HomeStarLevel());
}

void Region::SetBaseDefensePower(int power) {
    if (IsUnoccupied()) return;
    const int least = _world.Database.Settings<FactionsSettings>().StarbaseMinDefense;
    _world.Session->Regions.SetStarbaseDefensePower(_id, static_cast<std::uint32_t>(std::max(power, least)));
}

int Region::BaseDefendersLevel() const {
    return Common::Money::ToInt(std::int64_t(HomeStarLevel()) * BaseDefensePower() / 100);
}

void Region::OnFleetDefeated() {
    Common::Trace::Log("RegionFleetDefeated: " + std::to_string(_id));
    if (IsUnoccupied()) return;
    SetBaseDefensePower(BaseDefensePower() - _world.Database.Settings<FactionsSettings>().DefenseLossPerEnemyDefeated);
    _world.FleetDefeated.Fire(*this);
}

} // namespace Galaxy
