#pragma once

#include "common/math/Color.h"
#include "common/math/Vector2.h"
#include "engine/graphics/Canvas.h"
#include "engine/graphics/Shape.h"

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace Engine {

class Control;
class ControlTree;
class Form;
struct Vocabulary;

enum class Axis { Horizontal, Vertical };
constexpr Axis BothAxes[] = {Axis::Horizontal, Axis::Vertical};
constexpr Axis Other(Axis axis) {
    return axis == Axis::Horizontal ? Axis::Vertical : Axis::Horizontal;
}

// What a control asks for along one axis: never less than `Min`, `Preferred` where there is room, and its share of what
// is left over.
struct Extent {
    float Min = 0;
    float Preferred = 0;
    float Flexible = 0;
};

struct Margins {
    float Left = 0;
    float Right = 0;
    float Top = 0;
    float Bottom = 0;

    constexpr float Before(Axis axis) const { return axis == Axis::Horizontal ? Left : Top; }
    constexpr float Total(Axis axis) const { return axis == Axis::Horizontal ? Left + Right : Top + Bottom; }
    constexpr bool operator==(const Margins&) const = default;
};

// Where a control stands in a parent that doesn't arrange it. Between two different shares of the parent it fills what
// lies between them; where both are the same it keeps its own size and holds on with its pivot.
struct Anchor {
    Common::Vector2 Min = {0, 0};
    Common::Vector2 Max = {1, 1};
    Common::Vector2 Offset; // moves it from there, y up

    static constexpr Anchor At(Common::Vector2 share, Common::Vector2 offset = {}) { return {share, share, offset}; }
    constexpr bool operator==(const Anchor&) const = default;
};

// What a finger or the mouse does to a control. Positions are in units of the screen.
struct PointerEvent {
    int Pointer = 0;
    Common::Vector2 Position;
    Common::Vector2 PressedAt;
    Common::Vector2 Delta;   // since the last event of this pointer
    Common::Vector2 Notches; // of the wheel
    bool IsDragging = false;
    Control* Pressed = nullptr;
    Control* DragTarget = nullptr; // whoever begins a drag may hand it to another control
};

// A rectangle on the screen: a node of the only tree that the engine has.
//
// A plain control puts all its children into the same place, or where their anchors say; the groups arrange them. Sizes
// go up the tree and places come down, first the widths, then the heights, and only below what has changed. What a
// control shows is kept as shapes until something changes.
class Control {
public:
    Control() = default;
    // A member of the class that brings a layout to life, put into place by the layout's element of this name.
    Control(Form& form, std::string_view name);
    Control(const Control&) = delete;
    Control& operator=(const Control&) = delete;
    virtual ~Control();

    const std::string& Name() const { return _name; }
    void SetName(std::string_view name) { _name = name; }
    Control* Parent() const { return _parent; }
    const std::vector<Control*>& Children() const { return _children; }
    virtual ControlTree* Tree() { return _parent ? _parent->Tree() : nullptr; }

    template <class T, class... Args> T& Add(Args&&... args) {
        return static_cast<T&>(Adopt(std::make_unique<T>(std::forward<Args>(args)...)));
    }
    Control& Adopt(std::unique_ptr<Control> child); // becomes its owner
    void Attach(Control& child);                    // its owner keeps it alive
    void MoveTo(std::size_t position);
    void MoveToFront();
    // Takes the control out at once. What its parent owned is freed at the end of the frame.
    void Remove();

    bool IsActive() const { return _active; }
    void SetActive(bool active);
    void Exclude();                         // hides it for good: this device has no use for it
    bool IsShown() const { return _shown; } // itself and everything above it is active

    // These three act on all that is below, too.
    virtual void SetInteractable(bool interactable) { _interactable = interactable; }
    bool IsInteractable() const;
    void SetPointers(bool pointers) { _pointers = pointers; } // off: fingers reach what lies behind
    bool TakesPointers() const { return _pointers; }
    void SetOpacity(float opacity) { _opacity = opacity; }
    float Opacity() const { return _opacity; }

    void SetTint(Common::Color tint) { _tint = tint; }
    Common::Color Tint() const { return _tint; }
    void SetMaterial(const Material* material) { _material = material; }

    // Wishes for the layout; they replace what the contents ask for.
    void SetWidth(float width) { SetWish(Axis::Horizontal, width, width); }
    void SetHeight(float height) { SetWish(Axis::Vertical, height, height); }
    void SetWish(Axis axis, float min, float preferred); // below 0: as the contents ask
    void SetGrow(float weight);                          // its share of the room that is left over
    void SetAnchor(const Anchor& anchor);
    const Anchor& GetAnchor() const { return _anchor; }
    void SetPivot(Common::Vector2 pivot);
    void SetPadding(const Margins& padding);
    const Margins& Padding() const { return _padding; }
    void SetFloating(bool floating); // stands by its anchor, also in a group

    // Moves, turns and scales what is seen; the layout doesn't notice.
    void SetShift(Common::Vector2 shift) { _shift = shift; }
    Common::Vector2 Shift() const { return _shift; }
    void SetRotation(float degrees) { _rotation = degrees; }
    float Rotation() const { return _rotation; }
    void SetScale(float scale) { _scale = scale; }

    float Width() const { return _length[0]; }
    float Height() const { return _length[1]; }
    float Length(Axis axis) const { return _length[int(axis)]; }
    float Start(Axis axis) const { return _start[int(axis)]; } // from the parent's left or top edge
    Common::Rect Area() const;                                 // about its pivot
    Placement OnScreen() const;
    Common::Rect ScreenArea() const; // of a control that isn't turned
    Common::Vector2 ToLocal(Common::Vector2 screenPoint) const;

    // For whoever arranges this control. Vertical positions count down from the parent's top edge.
    const Extent& Wanted(Axis axis) const { return _wanted[int(axis)]; }
    void Place(Axis axis, float start, float length);
    // The same, but a control with a size of its own keeps it and holds on by its pivot.
    void Fill(Axis axis, float start, float room);
    // Brings this part of the tree up to date at once.
    void LayOut();
    // The same for a control that is as long as this across, and along as its contents ask.
    void Fit(Axis across, float length);

    void NeedLayout();
    void NeedPaint() { _needsPaint = true; }

    // How controls of its kind look before their attributes change it.
    virtual void TakeLook(const Vocabulary&) {}
    // An attribute of the control's element in a layout. Says whether it is known; throws when the value is none.
    virtual bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary);
    // Texts by key are looked up again after the language has changed.
    virtual void Translate(const Vocabulary& vocabulary);

protected:
    virtual void Created() {} // once, when it is first shown
    virtual void Enabled() {} // each time it is shown, and hidden
    virtual void Disabled() {}
    virtual void Tick(float) {}     // while it is shown; unscaled seconds
    virtual void LateTick(float) {} // after the layout
    virtual void SizeChanged() {}

    virtual Extent Measure(Axis axis); // heights are asked for once the width is settled
    virtual void Arrange(Axis axis);
    virtual void Paint(std::vector<Shape>&) {} // positions are about the pivot
    virtual void DrawPicture(Canvas& canvas, const Placement& placement, const Look& look); // draws what it painted
    virtual bool Clips() const { return false; }

    // An event goes to the nearest control, from the one that was hit upward, that answers true.
    virtual bool Hits(Common::Vector2) const { return false; } // about the pivot
    virtual void Touched() {}                                  // a finger came down on it or in it, whoever takes it
    virtual bool PointerDown(PointerEvent&) { return false; }
    virtual void PointerUp(PointerEvent&) {}
    virtual void PointerClick(PointerEvent&) {} // went up over the control where it came down
    virtual bool BeginDrag(PointerEvent&) { return false; }
    virtual void Drag(PointerEvent&) {}
    virtual void EndDrag(PointerEvent&) {}
    virtual bool Scroll(PointerEvent&) { return false; }
    virtual bool Hovers() const { return false; } // wants to know when a pointer is over it
    virtual void PointerEnter() {}
    virtual void PointerExit() {}
    virtual void FocusChanged(bool) {} // typed text comes here

    // For `BeginDrag`: hands the drag to the next control above that takes it. Says whether there is one.
    bool PassDragOn(PointerEvent& event);
    void Play(const std::string& sound); // none when it is empty

    // For setters: takes a value over and says whether it is a new one.
    template <class T> static bool Changes(T& member, std::type_identity_t<T> value) {
        if (member == value) return false;
        member = std::move(value);
        return true;
    }
    // A point about the pivot, as a place to draw at.
    static Placement Within(const Placement& placement, Common::Vector2 point);

    // The children that a group arranges: active and not floating.
    std::vector<Control*> Arranged() const;
    void PlaceByAnchor(Control& child, Axis axis);

    friend class ControlTree;

private:
    void Detach();
    void UpdateShown();
    void MeasureTree(Axis axis);
    void ArrangeTree(Axis axis, std::vector<Control*>& resized);
    void TickTree(float elapsedTime);
    void LateTickTree(float elapsedTime);
    void DrawTree(Canvas& canvas, const Placement& placement, float opacity, const Common::Rect& seen);
    Placement PlacementIn(const Placement& parent) const;
    Control* HitBy(Common::Vector2 point, const Placement& placement);

    std::string _name;
    Control* _parent = nullptr;
    std::vector<Control*> _children;              // in the order in which they are drawn
    std::vector<std::unique_ptr<Control>> _owned; // those of them that nobody else keeps

    bool _active = true;
    bool _excluded = false;
    bool _shown = false;
    bool _created = false;
    bool _interactable = true;
    bool _pointers = true;
    bool _floating = false;
    bool _needsLayout = true;
    bool _needsPaint = true;
    bool _resized = false;

    float _opacity = 1;
    float _rotation = 0;
    float _scale = 1;
    Common::Vector2 _shift;
    Common::Color _tint;
    const Material* _material = nullptr;

    Anchor _anchor;
    Common::Vector2 _pivot = {0.5f, 0.5f};
    Margins _padding;
    std::array<Extent, 2> _wish = {Extent{-1, -1, -1}, Extent{-1, -1, -1}};
    std::array<Extent, 2> _wanted;
    std::array<float, 2> _start = {};
    std::array<float, 2> _length = {};
    std::vector<Shape> _picture;
};

} // namespace Engine
