#pragma once

#include "common/math/Vector2.h"
#include "world/galaxy/stars/StarObjects.h"
#include "world/game/GameServiceBase.h"

#include <map>
#include <string>

namespace Game {
class HolidayManager;
class RandomGenerator;
} // namespace Game
namespace Session {
class SessionData;
}

namespace Galaxy {

class Region;
class RegionMap;

struct StarContentChangedSignal : Common::Signal<int> {}; // the star

// All that there is to know of a star, by its id. Place, name and contents follow from the game's seed and are never
// stored. The session holds only what the player has changed.
class StarData : public Game::GameServiceBase {
public:
    static constexpr int HomeStarId = 0;

    explicit StarData(Engine::Context& context);

    Common::Vector2 GetPosition(int starId) const;
    int GetLevel(int starId) const;
    std::string GetName(int starId) const;
    Region& GetRegion(int starId) const;

    StarObjects GetObjects(int starId) const;
    bool HasStarBase(int starId) const;
    bool CanBeAggressive(int starId) const; // Its occupants are hostile, or have not been met yet.

    bool IsVisited(int starId) const;
    void SetVisited(int starId);

    bool HasBookmark(int starId) const;
    std::string GetBookmark(int starId) const;
    void SetBookmark(int starId, const std::string& text); // An empty text removes it.

private:
    void OnSessionDataLoaded() override;
    void DealFirstObjects();
    StarObjects DrawObjects(int starId) const;

    Session::SessionData& _session;
    RegionMap& _regions;
    const Game::RandomGenerator& _random;
    const Game::HolidayManager& _holidays;
    StarContentChangedSignal& _contentChanged;
    std::map<int, StarObjects> _dealtObjects; // of the stars around the home star
};

} // namespace Galaxy
