#pragma once

#include "engine/graphics/Shape.h"
#include "world/galaxy/stars/Star.h"

#include <functional>
#include <vector>

namespace Galaxy {

// The part of a region around one of its stars. The parts of neighbouring stars join into one surface with a smooth
// border. It is in world units.
class StarSurface {
public:
    StarSurface(Star star, const StarData& stars, const std::function<bool(int starId)>& isInside);

    // These put it around a place. The border is a band along the inner side. If told which neighbours are known, it
    // fades out towards the others, because they have no border yet.
    void AddBorder(Engine::Shape& band, Common::Vector2 star, float width,
                   const std::function<bool(int starId)>& isKnown = {}) const;
    void AddFill(Engine::Shape& fill, Common::Vector2 star) const;

private:
    struct Neighbor {
        int Id;
        Common::Vector2 Way;
        bool IsInside;
    };
    struct Piece { // of the border: a quadratic Bézier curve
        Common::Vector2 Start;
        Common::Vector2 Control;
        Common::Vector2 End;
    };

    Piece PieceToward(std::size_t neighbor) const;
    const Neighbor& After(std::size_t neighbor) const { return _ring[(neighbor + 1) % _ring.size()]; }
    const Neighbor& Before(std::size_t neighbor) const { return _ring[(neighbor + _ring.size() - 1) % _ring.size()]; }

    std::vector<Neighbor> _ring; // counter-clockwise
};

// The stretch of a hostile region's border that passes around one of its stars, in world units from that star. Neutral
// space and captured regions have none.
Engine::Shape CreateStarBorder(Star star, const StarData& stars);

} // namespace Galaxy
