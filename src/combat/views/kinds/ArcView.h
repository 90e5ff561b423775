#pragma once

#include "combat/views/kinds/BaseColor.h"
#include "combat/views/View.h"

#include <memory>
#include <vector>

namespace Combat {

class Artwork;

// The points of an arc through the origin whose centre is one unit behind it. Margins of 0 give a half circle.
std::vector<Vector2> TraceArc(float margins);

// A bolt in the shape of an arc, which grows as it fades.
class ArcView final : public View {
public:
    struct Options {
        Engine::Sprite Picture;
        BaseColor Color;
        std::vector<Vector2> Points;
        float GrowthRate = 1;
    };

    ArcView(Artwork& artwork, std::shared_ptr<const Options> options)
        : _artwork(artwork),
          _options(std::move(options)) {}

    void Draw(Engine::Canvas& canvas, const Body& body) const override;

private:
    Artwork& _artwork;
    std::shared_ptr<const Options> _options;
};

} // namespace Combat
