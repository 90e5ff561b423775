#pragma once

#include "session/model/SaveGameData.h"
#include "session/Signals.h"

namespace Session {

// Who is at a star besides the player.
enum class Occupant { Unknown, Empty, Passive, Aggressive };

// Where the mother ship is, and what the player knows of the stars.
class StarMapData {
public:
    StarMapData(Model::SaveGameData& model, const ContentSignals& signals)
        : _starMap(model.StarMap),
          _signals(signals) {}

    std::int32_t PlayerPosition() const { return _starMap.PlayerPosition; }
    void SetPlayerPosition(std::int32_t starId);
    std::int32_t LastPlayerPosition() const { return _lastPlayerPosition; } // not saved: 0 until the player moves

    // How near the player looks at the galaxy and at a single star. These alone are no reason to save.
    float MapScaleFactor() const { return _starMap.MapModeZoom; }
    void SetMapScaleFactor(float zoom) { _starMap.MapModeZoom = zoom; }
    float StarScaleFactor() const { return _starMap.StarModeZoom; }
    void SetStarScaleFactor(float zoom) { _starMap.StarModeZoom = zoom; }

    bool IsVisited(std::int32_t starId) const { return _starMap.DiscoveredStars.Get(starId); }
    void SetVisited(std::int32_t starId) { _starMap.DiscoveredStars.Add(starId); }
    std::int32_t FurthestVisitedStar() const { return _starMap.DiscoveredStars.LastIndex(); } // -1: none

    Occupant GetEnemy(std::int32_t starId) const;
    void SetEnemy(std::int32_t starId, Occupant occupant);

    std::uint32_t GetPlanetData(std::int32_t starId, std::int32_t planetId) const;
    void SetPlanetData(std::int32_t starId, std::int32_t planetId, std::uint32_t value);

    std::string GetBookmark(std::int32_t starId) const { return _starMap.Bookmarks.ValueOr(starId); }
    bool HasBookmark(std::int32_t starId) const { return _starMap.Bookmarks.ContainsKey(starId); }
    void SetBookmark(std::int32_t starId, const std::string& text); // without text: none

    void Reset(); // visited stars stay known

private:
    Model::StarMapData& _starMap;
    const ContentSignals& _signals;
    std::int32_t _lastPlayerPosition = 0;
};

} // namespace Session
