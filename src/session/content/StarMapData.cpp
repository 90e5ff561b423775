/*
 * Keeps the player's place and what is known of each star in the star map section of the saved
 * game. Who is at a star is not stored as such: two sets of stars hold it, and GetEnemy and
 * SetEnemy translate between them and Occupant. Both setters write first and fire their signal
 * last, so a listener already finds the new state.
 */
#include "session/content/StarMapData.h"

namespace Session {
namespace {

bool IsSecured(Occupant occupant) {
    return occupant == Occupant::Empty || occupant == Occupant::Passive;
}

// Unknown is in neither set, Empty only in the secured one, Aggressive only in the one with
// enemies, and Passive in both.
bool HasEnemies(Occupant occupant) {
    return occupant == Occupant::Passive || occupant == Occupant::Aggressive;
}

// The star takes the upper 32 bits, so star 3 and planet 5 give 3 * 4294967296 + 5 = 12884901893.
std::int64_t PlanetKey(std::int32_t starId, std::int32_t planetId) {
    return std::int64_t(starId) * (std::int64_t(1) << 32) + planetId;
}

} // namespace

void StarMapData::SetPlayerPosition(std::int32_t starId) {
    if (starId == PlayerPosition()) return;
    _lastPlayerPosition = PlayerPosition();
    _starMap.PlayerPosition = starId;
    SetVisited(starId);
    _signals.PlayerPosition.Fire(starId);
}

Occupant StarMapData::GetEnemy(std::int32_t starId) const {
    const bool hasEnemies = _starMap.EnemiesOnStars.Get(starId);
    if (_starMap.SecuredStars.Get(starId)) return hasEnemies ? Occupant::Passive : Occupant::Empty;
    return hasEnemies ? Occupant::Aggressive : Occupant::Unknown;
}

void StarMapData::SetEnemy(std::int32_t starId, Occupant occupant) {
    const auto before = GetEnemy(starId);
    _starMap.SecuredStars.Set(starId, IsSecured(occupant));
    _starMap.EnemiesOnStars.Set(starId, HasEnemies(occupant));
    // Going from Passive to Empty fires nothing, as the star was secured before.
    if (IsSecured(occupant) && !IsSecured(before)) _signals.StarSecured.Fire(starId);
}

std::uint32_t StarMapData::GetPlanetData(std::int32_t starId, std::int32_t planetId) const {
    return static_cast<std::uint32_t>(_starMap.PlanetData.ValueOr(PlanetKey(starId, planetId)));
}

void StarMapData::SetPlanetData(std::int32_t starId, std::int32_t planetId, std::uint32_t value) {
    _starMap.PlanetData.SetValue(PlanetKey(starId, planetId), static_cast<std::int32_t>(value));
}

void StarMapData::SetBookmark(std::int32_t starId, const std::string& text) {
    if (text.empty()) {
        _starMap.Bookmarks.Remove(starId);
    } else {
        _starMap.Bookmarks.SetValue(starId, text);
    }
}

void StarMapData::Reset() {
    _starMap.PlayerPosition = 0;
    _lastPlayerPosition = 0;
    _starMap.SecuredStars.Clear();
    _starMap.EnemiesOnStars.Clear();
    _starMap.Bookmarks.Clear();
    _starMap.PlanetData.Clear();
}

} // namespace Session
