#pragma once

#include "common/math/Vector2.h"

#include <functional>
#include <map>
#include <optional>

namespace Engine {

// Turns pointers and the wheel into clicks, panning with inertia, zooming, and things that are carried and dropped.
//
//     gestures.OnClick = [this](Vector2 point) { SelectStarAt(point); };
//     gestures.OnPan = [this](Vector2 offset) { _camera.Position -= offset * UnitsPerScreenUnit(); };
//     gestures.OnZoom = [this](float factor) { _camera.HalfHeight *= factor; };
//
// Positions are in screen units. A `GestureArea` feeds a tracker with the pointers that no other control takes.
class GestureTracker {
public:
    using Vector2 = Common::Vector2;

    // A press becomes a drag when it has moved this far along either axis. A finger may slip further.
    static constexpr float MouseSlip = 5;
    static constexpr float HoldTime = 0.1f; // A press that waits this many seconds before it moves may pick up.

    std::function<bool(Vector2 position)> IsAllowedPointerPosition; // A refused press only reports `OnPointerUp`.
    std::function<void(int pointer, Vector2 position)> OnPointerDown, OnPointerUp, OnBeginDrag, OnDrag, OnEndDrag;
    std::function<void(Vector2 notches)> OnMouseScroll;

    std::function<void(Vector2 position)> OnClick;
    std::function<void(Vector2 offset)> OnPan; // It goes on for a moment after a fling.
    std::function<void(float factor)> OnZoom;  // A factor above 1 zooms out.
    bool SmoothsZoom = true;                   // A zoom is spread over about a fifth of a second.

    // If this answers true for the place where a held press began, that pointer carries something and does not pan.
    std::function<bool(Vector2 position)> OnPickUp;
    std::function<void(Vector2 position)> OnCarry;
    std::function<void(std::optional<Vector2> position)> OnDrop; // It has no position when the pointer was cancelled.

    void Press(int pointer, Vector2 position);
    void Move(int pointer, Vector2 position);
    void Release(int pointer, Vector2 position);
    void Cancel(int pointer); // It ends the pointer without a click and without a fling.
    void Scroll(Vector2 notches);
    void Tick(float elapsedTime);

    void Stop();  // It ends the fling and the pending zoom.
    void Clear(); // It also cancels all pointers.

    const std::map<int, Vector2>& Touches() const { return _touches; } // These pointers are dragging.
    Vector2 AveragePosition() const;

private:
    struct Click {
        Vector2 Position;
        float Age = 0;
    };

    void BeginDrag(int pointer, Click click, Vector2 position);
    void EndDrag(int pointer, Vector2 position);
    void FollowTouches();
    void RestartFollowing();
    void AddZoom(float amount);

    std::map<int, Click> _clicks; // These pointers are down and have not moved far yet.
    std::map<int, Vector2> _touches;
    std::optional<int> _carrier;

    Vector2 _center;   // The average position of the touches when they were last followed.
    float _spread = 0; // Their mean distance from it.
    Vector2 _pannedInFrame;
    Vector2 _velocity;
    float _pendingZoom = 0;
};

} // namespace Engine
