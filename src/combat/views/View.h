#pragma once

#include "combat/Forward.h"

#include <stdexcept>

namespace Combat {

// How a unit looks. The unit writes the values, and the view draws from them where the unit's body is.
class View {
public:
    virtual ~View() = default;

    Vector2 Position; // relative to the body
    float Rotation = 0;
    float Size = 1;
    Common::Color Color;
    float Life = 1; // It is 1 when the unit is whole and 0 at its end.

    // Repaints a hull, a turret or a segment of a tail. Other views throw.
    virtual void ApplyHsv(float /* hue */, float /* saturation */) {
        throw std::logic_error("This view can't be repainted");
    }
    // A harpoon draws its rope to this body, until it is given none. Other views have no rope.
    virtual void SetRope(const Body* /* anchor */, float /* maxLength */) {}

    virtual void Update(const Body&, float /* elapsedTime */) {} // once a frame, for what is animated
    virtual void Draw(Engine::Canvas& canvas, const Body& body) const = 0;
};

// The view of what is not seen.
class EmptyView final : public View {
public:
    void Draw(Engine::Canvas&, const Body&) const override {}
};

} // namespace Combat
