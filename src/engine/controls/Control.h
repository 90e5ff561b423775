#pragma once

#include "common/math/Color.h"
#include "common/math/Vector2.h"
#include "engine/graphics/Canvas.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Shape.h"
#include "engine/Guard.h"

#include <array>
#include <memory>
#include <optional>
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

// The size that a control wants along one axis. It never gets less than `Min`, it gets `Preferred` if there is room,
// and spare room is shared out in proportion to `Flexible`.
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

// The position of a control in a parent that does not arrange its children. `Min` and `Max` are fractions of the
// parent's size. Along an axis on which they differ, the control stretches between them. Where they are equal, it keeps
// its own size and its pivot lies on that point.
struct Anchor {
    Common::Vector2 Min = {0, 0};
    Common::Vector2 Max = {1, 1};
    Common::Vector2 Offset; // It moves the control from there. Positive y is up.

    static constexpr Anchor At(Common::Vector2 share, Common::Vector2 offset = {}) { return {share, share, offset}; }
    constexpr bool operator==(const Anchor&) const = default;
};

// An event of a finger or the mouse. Positions are in screen units.
struct PointerEvent {
    int Pointer = 0;
    Common::Vector2 Position;
    Common::Vector2 PressedAt;
    Common::Vector2 Delta;   // The movement since the last event of this pointer.
    Common::Vector2 Notches; // How far the mouse wheel was turned.
    bool IsDouble = false;   // the second half of a double click or tap
    bool IsDragging = false;
    bool IsCancelled = false; // The pointer was taken away, for example with the focus, and not lifted.
    Control* Pressed = nullptr;
    Control* DragTarget = nullptr; // The control that begins a drag may hand it to another one.
};

// A control is a rectangle on the screen, and a node in the tree of the user interface.
//
// A plain control places its children by their anchors; groups such as rows and columns arrange them. Layout measures
// from the leaves up and then places from the root down, first the widths and then the heights, and only in subtrees
// that have changed. The shapes that a control paints are cached until it calls `NeedPaint`.
class Control {
public:
    Control() = default;
    // Makes the control a member of a form. The layout's element of this name decides its place and its attributes.
    Control(Form& form, std::string_view name);
    Control(const Control&) = delete;
    Control& operator=(const Control&) = delete;
    virtual ~Control();

    const std::string& Name() const { return _name; }
    void SetName(std::string_view name) { _name = name; }
    // No other control ever has the same number. It is zero until the control is first shown. Whoever only wants to
    // recognize a control remembers this, because a pointer may outlive it.
    unsigned Number() const { return _number; }
    double ShownAt() const { return _shownAt; } // when it last came to light, by the tree's time
    std::string Describe() const;               // Its class, its name and the forms that contain it, for the log.
    // Runs a callback of this control. What it throws is logged under the control's description.
    template <class Call> void Guarded(Call&& call) const {
        Guard(call, [this] { return Describe(); });
    }
    Control* Parent() const { return _parent; }
    bool Contains(const Control* other) const; // at any depth, and itself; null is nowhere
    const std::vector<Control*>& Children() const { return _children; }
    virtual ControlTree* Tree() { return _parent ? _parent->Tree() : nullptr; }

    template <class T, class... Args> T& Add(Args&&... args) {
        return static_cast<T&>(Adopt(std::make_unique<T>(std::forward<Args>(args)...)));
    }
    Control& Adopt(std::unique_ptr<Control> child); // This control becomes the owner of the child.
    void Attach(Control& child);                    // The child stays with its owner, who must keep it alive.
    void MoveTo(std::size_t position);
    void MoveToFront();
    // Takes the control out of the tree at once. If its parent owned it, it is destroyed at the end of the frame.
    void Remove();

    bool IsActive() const { return _active; }
    void SetActive(bool active);
    void Exclude();                         // Hides it permanently, for devices that have no use for it.
    bool IsShown() const { return _shown; } // It is in the tree, and it and all its ancestors are active.

    // These three settings also apply to all descendants.
    virtual void SetInteractable(bool interactable) { _interactable = interactable; }
    bool IsInteractable() const;
    void SetPointers(bool pointers) { _pointers = pointers; } // If off, pointers reach what lies behind it.
    bool TakesPointers() const { return _pointers; }
    void SetOpacity(float opacity) { _opacity = opacity; }
    float Opacity() const { return _opacity; }

    void SetTint(Common::Color tint) { _tint = tint; }
    Common::Color Tint() const { return _tint; }
    void SetMaterial(std::optional<Material> material) { _material = std::move(material); }

    // These sizes override what the content asks for.
    void SetWidth(float width) { SetWish(Axis::Horizontal, width, width); }
    void SetHeight(float height) { SetWish(Axis::Vertical, height, height); }
    void SetWish(Axis axis, float min, float preferred); // A negative size leaves it to the content.
    void SetGrow(float weight);                          // The weight decides its share of the spare room.
    void SetAnchor(const Anchor& anchor);
    const Anchor& GetAnchor() const { return _anchor; }
    void SetPivot(Common::Vector2 pivot);
    void SetPadding(const Margins& padding);
    const Margins& Padding() const { return _padding; }
    void SetFloating(bool floating); // A floating control is placed by its anchor, even in a group.

    // These move, rotate and scale the control for drawing and for pointers. They do not affect the layout.
    void SetShift(Common::Vector2 shift) { _shift = shift; }
    Common::Vector2 Shift() const { return _shift; }
    void SetRotation(float degrees) { _rotation = degrees; }
    float Rotation() const { return _rotation; }
    void SetScale(float scale) { _scale = scale; }

    float Width() const { return _length[0]; }
    float Height() const { return _length[1]; }
    float Length(Axis axis) const { return _length[int(axis)]; }
    float Start(Axis axis) const { return _start[int(axis)]; } // It counts from the parent's left or top edge.
    Common::Rect Area() const;                                 // The origin is its pivot.
    Placement OnScreen() const;
    Common::Rect ScreenArea() const; // This ignores any rotation.
    Common::Vector2 ToLocal(Common::Vector2 screenPoint) const;

    // The parent calls these to arrange the control. Vertical positions count down from the parent's top edge.
    const Extent& Wanted(Axis axis) const { return _wanted[int(axis)]; }
    void Place(Axis axis, float start, float length);
    // Like `Place`, but a control with a fixed size keeps it and is aligned in the room by its pivot.
    void Fill(Axis axis, float start, float room);
    // Lays out this subtree now, and not at the end of the tick.
    void LayOut();
    // Like `LayOut`, with the given length along one axis and the preferred length along the other.
    void Fit(Axis across, float length);

    void NeedLayout();
    void NeedPaint() { _needsPaint = true; }

    // Takes the default look of its kind from the theme. The layout calls this before it applies the attributes.
    virtual void TakeLook(const Vocabulary&) {}
    // Applies an attribute of the control's layout element. Says whether the attribute is known, and throws if its
    // value is invalid.
    virtual bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary);
    // Looks up its localized texts again, after the language has changed.
    virtual void Translate(const Vocabulary& vocabulary);

protected:
    virtual void Created() {} // It is called once, when the control is first shown.
    virtual void Enabled() {} // These two are called each time it is shown or hidden.
    virtual void Disabled() {}
    virtual void Tick(float) {}     // It is called each frame while shown, with unscaled seconds.
    virtual void LateTick(float) {} // It is called after the layout of the frame.
    virtual void SizeChanged() {}

    virtual Extent Measure(Axis axis); // The height is measured when the width is already known.
    virtual void Arrange(Axis axis);
    virtual void Paint(std::vector<Shape>&) {}                                              // The origin is the pivot.
    virtual void DrawPicture(Canvas& canvas, const Placement& placement, const Look& look); // Draws the cached shapes.
    virtual bool Clips() const { return false; }

    // An event is offered to the control that was hit and then to its ancestors, until one returns true.
    virtual bool Hits(Common::Vector2) const { return false; } // The origin is the pivot.
    virtual void Touched() {}                                  // A pointer went down on it or on a descendant.
    virtual bool PointerDown(PointerEvent&) { return false; }
    virtual void PointerMove(PointerEvent&) {} // The pointer has moved, but not yet far enough to drag.
    virtual void PointerUp(PointerEvent&) {}
    virtual void PointerClick(PointerEvent&) {} // The pointer was released over the control that it pressed.
    virtual bool BeginDrag(PointerEvent&) { return false; }
    virtual void Drag(PointerEvent&) {}
    virtual void EndDrag(PointerEvent&) {}
    virtual bool Scroll(PointerEvent&) { return false; }
    virtual bool Hovers() const { return false; } // If true, it gets `PointerEnter` and `PointerExit`.
    virtual void PointerEnter() {}
    virtual void PointerExit() {}
    virtual void FocusChanged(bool) {} // The control with the focus gets the typed text.

    // Call this in `BeginDrag` to hand the drag to the nearest ancestor that takes it. Says whether there is one.
    bool PassDragOn(PointerEvent& event);
    void Play(const std::string& sound); // An empty name plays nothing.

    // Setters use this to assign a value and learn whether it has changed.
    template <class T> static bool Changes(T& member, std::type_identity_t<T> value) {
        if (member == value) return false;
        member = std::move(value);
        return true;
    }
    // Turns a point relative to the pivot into a placement for drawing.
    static Placement Within(const Placement& placement, Common::Vector2 point);

    // Gives the children that a group arranges, which are those that are active and not floating.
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
    unsigned _number = 0;
    double _shownAt = 0;
    Control* _parent = nullptr;
    std::vector<Control*> _children;              // They are drawn in this order.
    std::vector<std::unique_ptr<Control>> _owned; // These are the children that this control owns.

    bool _active = true;
    bool _excluded = false;
    bool _shown = false;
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
    std::optional<Material> _material;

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
