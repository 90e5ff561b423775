/*
 * Scrolls contents by shifting the arranged children, with one Way of state per axis. Finger,
 * wheel, run-on and spring all change the position through Move, which shifts the children and
 * then tells Moved and OnScrolled. Drag moves at once, while Scroll only adds to a glide that Run
 * works off frame by frame. LateTick then passes the outcome to the bars. Arrange decides whether
 * a bar takes room, which narrows the viewport of the other axis.
 */
#include "engine/controls/scrolling/ScrollView.h"

#include "engine/controls/layout/Layout.h"

#include <algorithm>
#include <cmath>

namespace Engine {
namespace {

constexpr float SpeedKept = 0.135f; // after a second of running on
constexpr float SpringTime = 0.1f;  // until the ends are back
constexpr float NotchLength = 90;   // of the wheel
constexpr float GlideRate = 18;     // how quickly it gets there, per second
constexpr float BarRoom = ScrollBar::Thickness + 8;

// Beyond an end the contents follow the finger less and less.
float Stretched(float over, float viewport) {
    // The result nears the viewport's length but never reaches it. With a viewport of 400, a
    // finger 100 beyond the end moves the contents by about 48.
    if (viewport <= 0) return 0;
    float way = std::abs(over);
    return std::copysign((1 - 1 / (way * 0.55f / viewport + 1)) * viewport, over);
}

} // namespace

ScrollView::ScrollView() {
    Prepare();
}

ScrollView::ScrollView(Form& form, std::string_view name) : Control(form, name) {
    Prepare();
}

void ScrollView::Prepare() {
    for (auto axis : BothAxes) {
        auto& bar = Add<ScrollBar>(axis);
        bar.OnDragged = [this, axis](float share) { SetShare(axis, share); };
        _bars[std::size_t(axis)] = &bar;
    }
    // This switches the bars on and off, so both must exist by now.
    SetDirections(false, true);
}

void ScrollView::SetDirections(bool horizontal, bool vertical) {
    _ways[0].IsOpen = horizontal;
    _ways[1].IsOpen = vertical;
    for (auto axis : BothAxes) _bars[std::size_t(axis)]->SetActive(_ways[std::size_t(axis)].IsOpen);
    NeedLayout();
}

void ScrollView::HangBarsOn(Control& frame) {
    for (auto* bar : _bars) frame.Attach(*bar);
    // Arrange then sets no room aside for them, but LateTick goes on feeding them through _bars.
    _hasOwnBars = false;
}

void ScrollView::TakeLook(const Vocabulary& vocabulary) {
    for (auto* bar : _bars) bar->TakeLook(vocabulary);
}

bool ScrollView::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "bars") {
        for (auto* bar : _bars) bar->SetOpacity(ToBool(value) ? 1 : 0);
        return true;
    }
    if (attribute != "scroll") return Control::Apply(attribute, value, vocabulary);
    if (value != "across" && value != "down" && value != "both") throw std::invalid_argument("is no direction");
    SetDirections(value != "down", value != "across");
    return true;
}

float ScrollView::Viewport(Axis axis) const {
    float room = Length(axis) - Padding().Total(axis);
    return _ways[std::size_t(Other(axis))].HasBar ? std::max(0.0f, room - BarRoom) : room;
}

float ScrollView::ContentLength(Axis axis) const {
    float length = 0;
    // The longest child counts, not the sum, as Arrange starts them all at the same place.
    for (const auto* child : Arranged()) length = std::max(length, child->Length(axis));
    return length;
}

float ScrollView::Range(Axis axis) const {
    return _ways[std::size_t(axis)].IsOpen ? std::max(0.0f, ContentLength(axis) - Viewport(axis)) : 0;
}

float ScrollView::Share(Axis axis) const {
    float range = Range(axis);
    return range > 0 ? std::clamp(Position(axis) / range, 0.0f, 1.0f) : 0;
}

void ScrollView::SetPosition(Axis axis, float position) {
    auto& way = _ways[std::size_t(axis)];
    position = std::clamp(position, 0.0f, Range(axis));
    // Otherwise a run or glide under way would carry the contents on from the new place.
    way.Velocity = way.Glide = 0;
    way.Finger = position;
    Move(axis, position);
}

void ScrollView::ShiftBy(Axis axis, float way) {
    auto& state = _ways[std::size_t(axis)];
    // All three move together: the finger keeps its hold, and Run sees no jump between Before and
    // Position that it would take for speed. Neither Moved nor OnScrolled is called.
    state.Position += way;
    state.Finger += way;
    state.Before += way;
    Show();
}

void ScrollView::Move(Axis axis, float position) {
    auto& way = _ways[std::size_t(axis)];
    if (way.Position == position) return;
    way.Position = position;
    Show();
    Moved();
    if (OnScrolled) OnScrolled();
}

void ScrollView::Show() {
    // A larger position moves contents left, but up on the vertical axis, where Y grows upwards.
    for (auto* child : Arranged()) child->SetShift({-_ways[0].Position, _ways[1].Position});
}

void ScrollView::Tick(float elapsedTime) {
    if (elapsedTime > 0)
        for (auto axis : BothAxes) Run(axis, elapsedTime);
}

void ScrollView::Run(Axis axis, float elapsedTime) {
    auto& way = _ways[std::size_t(axis)];
    if (!way.IsOpen) return;
    if (_dragged) {
        // What it has when the finger leaves.
        float speed = (way.Position - way.Before) / elapsedTime;
        // Smooths out uneven frames: at 60 frames per second a sixth of the difference is taken
        // over, and from a tenth of a second on all of it.
        way.Velocity = std::lerp(way.Velocity, speed, std::min(1.0f, elapsedTime * 10));
        way.Before = way.Position;
        return;
    }
    float end = std::clamp(way.Position, 0.0f, Range(axis));
    if (way.Position != end) {
        // A critically damped spring, solved exactly for the elapsed time, so that a long frame
        // can't make it swing out. From 40 beyond the end and at rest, about 16 are left after 0.1
        // seconds. The last bit is cut off below, since the curve itself never quite arrives.
        float pull = 2 / SpringTime, over = way.Position - end;
        float rush = way.Velocity + pull * over, rest = std::exp(-pull * elapsedTime);
        way.Velocity = (way.Velocity - pull * rush * elapsedTime) * rest;
        way.Glide = 0;
        over = (over + rush * elapsedTime) * rest;
        if (std::abs(over) < 0.5f && std::abs(way.Velocity) < 10) over = way.Velocity = 0;
        Move(axis, end + over);
    } else if (way.Glide != 0) {
        // At 60 frames per second, a notch of 90 moves about 23 in its first frame. The last half
        // unit goes in one step, so that the glide ends.
        float step = std::abs(way.Glide) < 0.5f ? way.Glide : way.Glide * (1 - std::exp(-GlideRate * elapsedTime));
        way.Glide -= step;
        Move(axis, std::clamp(way.Position + step, 0.0f, Range(axis)));
    } else if (way.Velocity != 0) {
        // The power makes the slowing independent of the frame rate. The position isn't clamped
        // here: contents may run past an end with their speed, and the spring takes over in the
        // next frame.
        way.Velocity *= std::pow(SpeedKept, elapsedTime);
        if (std::abs(way.Velocity) < 5) way.Velocity = 0;
        Move(axis, way.Position + way.Velocity * elapsedTime);
    }
}

void ScrollView::LateTick(float) {
    for (auto axis : BothAxes) {
        float length = ContentLength(axis);
        // Empty contents give a size of 1, which hides the bar.
        _bars[std::size_t(axis)]->Set(length > 0 ? Viewport(axis) / length : 1, Share(axis));
    }
}

Extent ScrollView::Measure(Axis axis) {
    auto result = Control::Measure(axis);
    if (_ways[std::size_t(Other(axis))].HasBar) result.Preferred += BarRoom;
    // An open axis may be squeezed below the length of its contents, since the rest can be
    // scrolled to.
    if (_ways[std::size_t(axis)].IsOpen) result.Min = 0;
    return result;
}

void ScrollView::Arrange(Axis axis) {
    float room = Viewport(axis), longest = 0;
    auto& way = _ways[std::size_t(axis)];
    for (auto* child : Arranged()) {
        // On an open axis a short child still fills the room; on a closed one it gets exactly the
        // room.
        float length = way.IsOpen ? std::max(room, child->Wanted(axis).Preferred) : room;
        child->Place(axis, Padding().Before(axis), length);
        longest = std::max(longest, length);
    }
    // A bar takes room from the other axis, so that everything is laid out once more.
    bool hasBar = _hasOwnBars && way.IsOpen && longest > room + 0.5f;
    if (std::exchange(way.HasBar, hasBar) != hasBar) NeedLayout();
    Show();
}

void ScrollView::Touched() {
    // Contents beyond an end still spring back, as Run goes by their position there.
    for (auto& way : _ways) way.Velocity = way.Glide = 0;
}

// Only where there is something to scroll, and not for a finger that clearly goes the other way.
bool ScrollView::BeginDrag(PointerEvent& event) {
    auto way = event.Position - event.PressedAt;
    bool across = Range(Axis::Horizontal) > 0, down = Range(Axis::Vertical) > 0;
    // The way along an open axis must be at least half of the way across it: 10 across and 18 down
    // still scrolls sideways, 10 and 25 doesn't.
    bool fits = (across && 2 * std::abs(way.X) >= std::abs(way.Y)) || (down && 2 * std::abs(way.Y) >= std::abs(way.X));
    if (!fits) return false;
    _dragged = true;
    for (auto& state : _ways) {
        state.Finger = state.Before = state.Position;
        state.Velocity = state.Glide = 0;
    }
    return true;
}

void ScrollView::Drag(PointerEvent& event) {
    auto scale = OnScreen().Size;
    for (auto axis : BothAxes) {
        auto& way = _ways[std::size_t(axis)];
        float range = Range(axis);
        if (range <= 0) continue;
        // Finger adds up the way without any stretching, in the view's own units. Stretching is
        // worked out anew from it, so a finger that turns back retraces its path.
        way.Finger += axis == Axis::Horizontal ? -event.Delta.X / scale.X : event.Delta.Y / scale.Y;
        float end = std::clamp(way.Finger, 0.0f, range);
        Move(axis, end + Stretched(way.Finger - end, Viewport(axis)));
    }
}

void ScrollView::EndDrag(PointerEvent&) {
    _dragged = false;
}

bool ScrollView::Scroll(PointerEvent& event) {
    bool down = Range(Axis::Vertical) > 0;
    // Where nothing scrolls down, an ordinary wheel scrolls across. Quick notches add up in Glide.
    auto axis = down && event.Notches.Y != 0 ? Axis::Vertical : Axis::Horizontal;
    if (Range(axis) <= 0) return false;
    float notches = event.Notches.X != 0 && axis == Axis::Horizontal ? event.Notches.X : -event.Notches.Y;
    auto& way = _ways[std::size_t(axis)];
    way.Glide += notches * NotchLength;
    way.Velocity = 0;
    return true;
}

} // namespace Engine
