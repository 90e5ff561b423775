/*
 * Stores the thumb's offset from the middle and draws a ring with a knob at that place. The stored
 * offset has no limit; only the painted knob is kept inside the ring.
 */
#include "gui/touch/Joystick.h"

#include "gui/touch/Circles.h"

#include <algorithm>

namespace Gui {
namespace {

constexpr float KnobShare = 0.38f; // of the ring's radius

} // namespace

void Joystick::Moved(Common::Vector2 fromMiddle) {
    _direction = fromMiddle / (Height() / 2);
    NeedPaint();
}

void Joystick::Released(bool) {
    // The finger is already gone here, so Direction() is zero and the knob is painted in the
    // middle.
    NeedPaint();
    if (OnReleased) OnReleased();
}

void Joystick::Paint(std::vector<Engine::Shape>& picture) {
    const float knobRadius = Radius() * KnobShare;
    // Only offsets longer than 1 are shortened: (3, 4) becomes (0.6, 0.8). At full length the
    // knob's rim touches the ring.
    const auto knob = Direction() / std::max(Direction().Length(), 1.0f) * (Radius() - knobRadius);
    const float light = IsHeld() ? 1 : 0.5f;
    auto& shape = picture.emplace_back();
    AddDisc(shape, {}, Radius(), GlassColor().WithAlpha(0), GlassColor().WithAlpha(0.08f));
    AddRing(shape, {}, Radius(), 2, GlassColor().WithAlpha(0.55f));
    AddDisc(shape, knob, knobRadius, IconColor().WithAlpha(0.6f * light), GlassColor().WithAlpha(0.35f * light));
    AddRing(shape, knob, knobRadius, 2, IconColor().WithAlpha(light));
}

} // namespace Gui
