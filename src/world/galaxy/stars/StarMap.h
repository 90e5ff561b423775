#pragma once

#include "engine/Context.h"
#include "world/galaxy/stars/Star.h"

#include <vector>

namespace Galaxy {

// Answers what concerns more than one star: distances, what lies in a part of the map, and the way back.
class StarMap : public Engine::Service {
public:
    explicit StarMap(Engine::Context& context) : _stars(context) {}

    Star GetStarById(int starId) const { return {starId, _stars}; }
    float Distance(int star1, int star2) const; // in a straight line; neighbours are about 1 apart

    // The stars of all cells that a rectangle touches, row by row. `min` is its corner with the smaller coordinates.
    std::vector<Star> GetVisibleStars(Common::Vector2 min, Common::Vector2 max) const;

    // The nearest one of the first ring around the star that has any; -1 when there is none within nine steps.
    int GetNearestVisited(int starId, bool shouldBeSafe) const;

private:
    StarData& _stars;
};

} // namespace Galaxy
