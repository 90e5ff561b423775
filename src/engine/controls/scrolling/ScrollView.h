#pragma once

#include "engine/controls/scrolling/ScrollBar.h"

#include <array>
#include <functional>

namespace Engine {

// A window on contents that are larger than itself. They follow the finger, run on, and spring back at their ends.
class ScrollView : public Control {
public:
    ScrollView();
    ScrollView(Form& form, std::string_view name);

    std::function<void()> OnScrolled; // also when code scrolls

    void SetDirections(bool horizontal, bool vertical);

    // How far the contents are scrolled, in units from their upper left corner.
    float Position(Axis axis) const { return _ways[int(axis)].Position; }
    void SetPosition(Axis axis, float position);
    // The same from 0 to 1.
    float Share(Axis axis) const;
    void SetShare(Axis axis, float share) { SetPosition(axis, share * Range(axis)); }
    float Velocity(Axis axis) const { return _ways[int(axis)].Velocity; }
    void SetVelocity(Axis axis, float velocity) { _ways[int(axis)].Velocity = velocity; }

    // Contents that scroll both ways would pass under the bars. On a frame around the view they stand beside them.
    void HangBarsOn(Control& frame);
    const ScrollBar& Bar(Axis axis) const { return *_bars[int(axis)]; }
    void TakeLook(const Vocabulary& vocabulary) override;
    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

protected:
    float Viewport(Axis axis) const;
    virtual float ContentLength(Axis axis) const;
    float Range(Axis axis) const; // the last position
    virtual void Moved() {}
    // The contents grew or shrank before what is in sight, which stays where it is: also under a finger.
    void ShiftBy(Axis axis, float way);
    bool IsDragged() const { return _dragged; }

    void Disabled() override { _dragged = false; }
    void Tick(float elapsedTime) override;
    void LateTick(float elapsedTime) override;
    Extent Measure(Axis axis) override;
    void Arrange(Axis axis) override;
    bool Clips() const override { return true; }
    bool Hits(Common::Vector2 point) const override { return Area().Contains(point); }
    void Touched() override;
    bool BeginDrag(PointerEvent& event) override;
    void Drag(PointerEvent& event) override;
    void EndDrag(PointerEvent&) override;
    bool Scroll(PointerEvent& event) override;

private:
    struct Way {
        bool IsOpen = false;
        bool HasBar = false; // there is more than fits
        float Position = 0;
        float Velocity = 0;
        float Finger = 0; // where the contents would be without their ends
        float Before = 0; // position in the last frame
        float Glide = 0;  // what the wheel has still to go
    };
    void Prepare();
    void Run(Axis axis, float elapsedTime);
    void Move(Axis axis, float position);
    void Show(); // puts the contents where they are scrolled to

    std::array<Way, 2> _ways;
    std::array<ScrollBar*, 2> _bars = {};
    bool _hasOwnBars = true;
    bool _dragged = false;
};

} // namespace Engine
