#pragma once

#include "session/StarLayout.h"
#include "world/galaxy/regions/Region.h"
#include "world/game/GameServiceBase.h"

#include <array>
#include <memory>
#include <unordered_map>
#include <vector>

namespace Game {
class RandomGenerator;
}

namespace Galaxy {

// Decides which regions exist and which of them a star belongs to. A region is made when it is first asked for and
// lives until another session is loaded, so keep its id and not the reference.
class RegionMap : public Game::GameServiceBase {
public:
    explicit RegionMap(Engine::Context& context);

    // Where there is no region, these give the unoccupied one.
    Region& operator[](int regionId);
    Region& GetStarRegion(int starId);
    // The same as an id. It makes no region known, so a picture may ask it about stars that nobody has seen.
    int FindStarRegion(int starId) const;
    Region& GetNearestRegion(int starId); // by the place of its home star alone

    // The faction regions that the game knows of whose home star is so many steps from the star, both bounds included.
    // They come in the order in which they were first asked for.
    std::vector<Region*> GetAdjacentRegions(int starId, int minDistance, int maxDistance);

    // The nearest faction region whose base has at least that level, on the way from the player's home past the star
    // and outward. It makes no other region known.
    Region& GetRegionAhead(int starId, int level);

    // Whether a captured region, or a place without any, is that near the star or next to the region.
    bool IsStarReachable(int starId, int maxDistance);
    bool IsRegionReachable(int regionId);

    // Regions have a wider grid of their own, see `Session::RegionLayout`.
    static bool IsHomeStar(Session::StarCell star);
    static int Distance(Session::StarCell star, Session::StarCell region); // in steps to the region's home star
    static std::array<Session::StarCell, 8> GetCandidateRegions(Session::StarCell star);

private:
    void OnSessionDataLoaded() override;
    Region& At(Session::StarCell region) { return (*this)[Session::RegionLayout::PositionToId(region.X, region.Y)]; }
    enum class Kind { None, PirateBase, Territory };
    Kind KindOf(int regionId) const;
    int FindStarRegion(int starId, const auto& sizeAt) const;
    std::unique_ptr<Region>& Enter(int regionId);

    const Game::RandomGenerator& _random;
    const Region::Surroundings _surroundings;
    Region _unoccupied{Region::UnoccupiedRegionId, false, _surroundings};
    std::unordered_map<int, std::unique_ptr<Region>> _regions; // An entry is empty until its region is needed.
    std::vector<int> _order;                                   // of the entries
};

} // namespace Galaxy
