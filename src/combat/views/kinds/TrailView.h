#pragma once

#include "combat/motion/Body.h"
#include "combat/views/drawing/Trails.h"
#include "combat/views/kinds/BaseColor.h"
#include "combat/views/View.h"

namespace Combat {

// The exhaust behind a rocket. It narrows toward its end.
class TrailView final : public View {
public:
    // The offset is ahead of the body, in its frame.
    TrailView(Trails& trails, BaseColor color, float offset)
        : _emitter(trails, {.Duration = 0.7f, .EndWidthFactor = 0.5f, .LongestJump = 1}),
          _color(color),
          _offset(offset) {}

    void Update(const Body& body, float elapsedTime) override {
        constexpr float Width = 0.4f; // of the body's size
        const auto place = PlaceOf(body);
        _emitter.Update(place.Position + Direction(place.Rotation) * (_offset * place.Size.X),
                        Size * Width * place.Size.X, Faded(_color.Combine(Color), 0.8f), Life, elapsedTime);
    }
    void Draw(Engine::Canvas&, const Body&) const override {} // The trails are drawn together.

private:
    TrailEmitter _emitter;
    BaseColor _color;
    float _offset;
};

} // namespace Combat
