/*
 * Sorts each pointer into one of three states: a click that has hardly moved, a touch that drags,
 * or the one carrier. `Press` starts a click, `Move` promotes it through `BeginDrag`, and
 * `Release` or `Cancel` takes the pointer out of its state. Panning and pinching come from the
 * centre and the spread of all touches, which `FollowTouches` compares with the last ones it saw.
 * `Tick` has to run every frame, as it reports pans, updates the fling and pays out smoothed zoom.
 */
#include "engine/input/GestureTracker.h"

#include "engine/input/Input.h"

#include <algorithm>
#include <cmath>
#include <utility>

using Common::Vector2;

namespace Engine {
namespace {

constexpr float Damping = 5;     // The share of a fling or a zoom that is used up in a second.
constexpr float MinSpeed = 5;    // screen units a second
constexpr float MaxSpeed = 4500; // along each axis
constexpr float ZoomPerNotch = 0.1f;
constexpr float MinZoomFactor = 0.1f; // A wild pinch must not turn the view inside out.

// Listeners are optional, and calling an empty `std::function` would throw.
template <class Listener, class... Args> void Notify(const Listener& listener, Args... args) {
    if (listener) listener(args...);
}

} // namespace

void GestureTracker::Press(int pointer, Vector2 position) {
    if (IsAllowedPointerPosition && !IsAllowedPointerPosition(position)) return;
    _clicks[pointer] = {position};
    // A new press stops a running fling, but one that joins a drag leaves its speed alone.
    if (_touches.empty()) _velocity = {};
    Notify(OnPointerDown, pointer, position);
}

void GestureTracker::Move(int pointer, Vector2 position) {
    if (_carrier == pointer) return Notify(OnCarry, position);
    if (const auto touch = _touches.find(pointer); touch != _touches.end()) {
        touch->second = position;
        return Notify(OnDrag, pointer, position);
    }
    const auto click = _clicks.find(pointer);
    if (click == _clicks.end()) return;
    const auto moved = position - click->second.Position;
    const float slip = pointer == Pointer::Mouse ? MouseSlip : Pointer::FingerSlip;
    // Both axes must stay under the limit, so a mouse that moved by (5, 0) already drags.
    if (std::abs(moved.X) < slip && std::abs(moved.Y) < slip) return;
    // The click is taken out first, so that `BeginDrag` finds only the other pointers in
    // `_clicks`.
    BeginDrag(pointer, _clicks.extract(click).mapped(), position);
}

void GestureTracker::BeginDrag(int pointer, Click click, Vector2 position) {
    const bool isAlone = _clicks.empty() && _touches.empty() && !_carrier; // Two fingers are a pinch.
    // The pick-up is decided by where the press began, not by where the pointer has slipped to.
    if (isAlone && click.Age >= HoldTime && OnPickUp && OnPickUp(click.Position)) {
        _carrier = pointer;
        return Notify(OnCarry, position);
    }
    // What the other touches have moved is reported before the new one shifts the centre.
    FollowTouches();
    _touches[pointer] = position;
    RestartFollowing();
    Notify(OnBeginDrag, pointer, position);
}

void GestureTracker::EndDrag(int pointer, Vector2 position) {
    _touches[pointer] = position;
    // The last stretch still counts as panning, so it has to be followed before the touch is
    // erased.
    FollowTouches();
    _touches.erase(pointer);
    RestartFollowing();
    Notify(OnEndDrag, pointer, position);
}

void GestureTracker::Release(int pointer, Vector2 position) {
    if (_clicks.erase(pointer)) {
        Notify(OnClick, position);
    } else if (_touches.contains(pointer)) {
        EndDrag(pointer, position);
    } else if (_carrier == pointer) {
        _carrier.reset();
        Notify(OnDrop, position);
    }
    Notify(OnPointerUp, pointer, position);
}

void GestureTracker::Cancel(int pointer) {
    if (const auto click = _clicks.extract(pointer)) {
        Notify(OnPointerUp, pointer, click.mapped().Position);
    } else if (_touches.contains(pointer)) {
        Release(pointer, _touches[pointer]);
        _velocity = {};
    } else if (_carrier == pointer) {
        _carrier.reset();
        Notify(OnDrop, std::nullopt);
    }
}

void GestureTracker::Scroll(Vector2 notches) {
    Notify(OnMouseScroll, notches);
    // One notch of +1 adds -0.1, which makes a factor of about 0.9 and zooms in.
    AddZoom(-ZoomPerNotch * (notches.X + notches.Y));
}

void GestureTracker::Tick(float elapsedTime) {
    for (auto& [pointer, click] : _clicks) click.Age += elapsedTime;
    const float share = std::clamp(Damping * elapsedTime, 0.0f, 1.0f);
    _velocity *= 1 - share;

    FollowTouches();
    // It is emptied even without touches, so that an ended drag adds no speed to the next.
    const auto panned = std::exchange(_pannedInFrame, {});
    if (!_touches.empty()) {
        // At 0.02 seconds a frame, 0.81 of the old speed stays and 0.2 of the current one is
        // added, so a steady drag settles near its own speed. The lower limit of 0.01 keeps very
        // short frames from blowing it up.
        const auto velocity = _velocity * 0.9f + panned * (0.2f / std::max(elapsedTime, 0.01f));
        _velocity = {std::clamp(velocity.X, -MaxSpeed, MaxSpeed), std::clamp(velocity.Y, -MaxSpeed, MaxSpeed)};
    } else if (_velocity.Length() > MinSpeed) {
        Notify(OnPan, _velocity * elapsedTime);
    }

    if (std::abs(_pendingZoom) <= 0.001f) return;
    const float zoom = _pendingZoom * share;
    _pendingZoom -= zoom;
    Notify(OnZoom, std::max(1 + zoom, MinZoomFactor));
}

void GestureTracker::FollowTouches() {
    const auto center = _center;
    const float spread = _spread;
    RestartFollowing();
    if (_touches.empty()) return;
    _pannedInFrame += _center - center;
    if (_center != center) Notify(OnPan, _center - center);
    // A spread that grows from 100 to 110 gives -0.1 and zooms in. A single touch has no spread
    // and never zooms.
    if (spread > 0.001f && _spread > 0 && _spread != spread) AddZoom(1 - _spread / spread);
}

// A finger that comes or goes moves the centre and changes the spread, but must neither pan nor zoom.
void GestureTracker::RestartFollowing() {
    _center = AveragePosition();
    _spread = 0;
    for (const auto& [pointer, position] : _touches) _spread += (position - _center).Length() / float(_touches.size());
}

void GestureTracker::AddZoom(float amount) {
    if (SmoothsZoom)
        _pendingZoom += amount;
    else
        Notify(OnZoom, std::max(1 + amount, MinZoomFactor));
}

void GestureTracker::Stop() {
    _velocity = {};
    _pendingZoom = 0;
}

void GestureTracker::Clear() {
    while (!_clicks.empty()) Cancel(_clicks.begin()->first);
    while (!_touches.empty()) Cancel(_touches.begin()->first);
    if (_carrier) Cancel(*_carrier);
    // This comes last, because cancelling a touch follows it once more and may add zoom.
    Stop();
}

Vector2 GestureTracker::AveragePosition() const {
    Vector2 sum;
    for (const auto& [pointer, position] : _touches) sum += position;
    return _touches.empty() ? sum : sum / float(_touches.size());
}

} // namespace Engine
