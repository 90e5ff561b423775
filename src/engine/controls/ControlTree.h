#pragma once

#include "engine/controls/Control.h"
#include "engine/controls/layout/Vocabulary.h"

#include <map>

namespace Engine {

class Input;
struct PointerChange;

// The root of all controls. Its children are the windows, the last one in front. It ticks them and routes pointers.
class ControlTree : public Control {
public:
    explicit ControlTree(Input& input);
    ~ControlTree() override;

    Engine::Vocabulary& Vocabulary() { return _vocabulary; }
    Input& Devices() { return _input; }
    ControlTree* Tree() override { return this; }

    void Resize(Common::Vector2 size);     // the width is always 1600
    void Tick(float elapsedTime) override; // pointers, then controls, then what has to be laid out; unscaled seconds
    void Draw(Canvas& canvas) { Draw(canvas, *this); }
    void Draw(Canvas& canvas, Control& part); // The other controls are not touched, so they may be half built.

    Control* ControlAt(Common::Vector2 position) { return HitBy(position, OnScreen()); } // that a pointer would hit
    bool IsOver(Common::Vector2 position) { return ControlAt(position) != nullptr; }
    // Whether this finger belongs to a control: what lies below the controls leaves it alone until it is lifted.
    bool Holds(int pointer) const;

    // Typed text goes to this control until another one takes it.
    void SetFocus(Control* control);
    Control* Focus() const { return _focus; }

    double Time() const { return _time; } // since it was made, in unscaled seconds

    // Removed controls are freed with the next tick, because one of them may be at work. Who knows that none is can
    // free them at once.
    void FreeRemoved() { std::exchange(_removed, {}).clear(); }

    // A language was chosen.
    void TranslateAll() { Translate(_vocabulary); }

private:
    friend class Control;

    // What became of a finger since it came down.
    struct Touch {
        PointerEvent Event;
        Control* Hit = nullptr; // where it came down last; null as soon as that hides
        Control* Hovered = nullptr;
        bool IsDown = false;
        bool IsHeld = false;  // by a control
        bool IsStray = false; // half of a double tap whose button has gone; it can hold and drag, but clicks nothing
        double TappedAt = -1; // when it was last lifted, if that was a tap
    };

    void Forget(const Control& control);
    void FreeLater(std::unique_ptr<Control> control) { _removed.push_back(std::move(control)); }
    void Handle(const PointerChange& change);
    void Down(Touch& touch);
    void Move(Touch& touch);
    void Up(Touch& touch, bool clicked);
    void Hover(Touch& touch, Control* control);

    Input& _input;
    Engine::Vocabulary _vocabulary;
    std::map<int, Touch> _touches;
    Control* _focus = nullptr;
    double _time = 0;
    unsigned _lastNumber = 0; // that a control has got
    std::vector<std::unique_ptr<Control>> _removed;
};

} // namespace Engine
