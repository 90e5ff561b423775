#include "engine/input/GestureTracker.h"

#include <gtest/gtest.h>

#include <string>

using Common::Vector2;

namespace {

class GestureTrackerTest : public testing::Test {
protected:
    GestureTrackerTest() {
        _gestures.OnClick = [this](Vector2) { _events += "click "; };
        _gestures.OnBeginDrag = [this](int, Vector2) { _events += "begin "; };
        _gestures.OnEndDrag = [this](int, Vector2) { _events += "end "; };
        _gestures.OnPointerUp = [this](int, Vector2) { _events += "up "; };
        _gestures.OnPan = [this](Vector2 offset) { _panned += offset; };
        _gestures.OnZoom = [this](float factor) { _zoom *= factor; };
    }
    void Frames(int count, float elapsedTime = 0.02f) {
        for (int i = 0; i < count; ++i) _gestures.Tick(elapsedTime);
    }
    void Grab(int pointer, Vector2 position) {
        _gestures.Press(pointer, position - Vector2{0, 20});
        _gestures.Move(pointer, position);
    }

    Engine::GestureTracker _gestures;
    std::string _events;
    Vector2 _panned;
    float _zoom = 1;
};

TEST_F(GestureTrackerTest, TellsClicksFromDrags) {
    _gestures.IsAllowedPointerPosition = [](Vector2 position) { return position.X >= 0; };
    constexpr int Mouse = 0, Finger = 1;
    const struct {
        int Pointer;
        Vector2 From, To;
        const char* Events;
    } cases[] = {
        {Mouse, {0, 0}, {4.9f, -4.9f}, "click up "},
        {Mouse, {0, 0}, {0, -5}, "begin end up "},
        {Finger, {0, 0}, {15.9f, -15.9f}, "click up "},
        {Finger, {0, 0}, {0, -16}, "begin end up "},
        {Finger, {-1, 0}, {50, 0}, "up "},
    };
    for (const auto& [pointer, from, to, events] : cases) {
        _events.clear();
        _gestures.Press(pointer, from);
        _gestures.Move(pointer, to);
        _gestures.Release(pointer, to);
        EXPECT_EQ(_events, events);
    }
}

TEST_F(GestureTrackerTest, AFlingGlidesToAStopAndALongFrameNeverTurnsItBack) {
    for (const float frame : {0.02f, 0.5f}) {
        _panned = {};
        Grab(1, {0, 0});
        for (int i = 1; i <= 10; ++i) {
            _gestures.Move(1, {10.0f * i, 0});
            Frames(1);
        }
        _gestures.Release(1, {110, 0});
        EXPECT_EQ(_panned, (Vector2{110, 0}));
        Frames(100, frame);
        const float rest = _panned.X;
        EXPECT_EQ(rest > 150, frame < 0.2f);
        EXPECT_GE(rest, 110);
        Frames(10);
        EXPECT_EQ(_panned.X, rest);
    }
}

TEST_F(GestureTrackerTest, ASecondFingerPinchesWithoutAJump) {
    _gestures.SmoothsZoom = false;
    Grab(1, {100, 0});
    Frames(1);
    Grab(2, {300, 0});
    Frames(1);
    EXPECT_EQ(_zoom, 1);
    _gestures.Move(1, {90, 0});
    _gestures.Move(2, {310, 0});
    Frames(1);
    EXPECT_FLOAT_EQ(_zoom, 0.9f);
    _gestures.Release(2, {310, 0});
    Frames(1);
    EXPECT_EQ(_panned, Vector2());
    EXPECT_FLOAT_EQ(_zoom, 0.9f);
}

TEST_F(GestureTrackerTest, OnlyAHeldPressPicksUpAndACancelledOneDropsNowhere) {
    _gestures.OnPickUp = [](Vector2 position) { return position == Vector2{1, 1}; };
    _gestures.OnDrop = [this](std::optional<Vector2> position) { _events += position ? "drop " : "back "; };
    const struct {
        int HeldFrames;
        bool IsCancelled;
        const char* Events;
    } cases[] = {{2, false, "begin end up "}, {6, false, "drop up "}, {6, true, "back "}};
    for (const auto& [heldFrames, isCancelled, events] : cases) {
        _events.clear();
        _gestures.Press(1, {1, 1});
        Frames(heldFrames);
        _gestures.Move(1, {50, 1});
        isCancelled ? _gestures.Clear() : _gestures.Release(1, {50, 1});
        EXPECT_EQ(_events, events);
    }
}

} // namespace
