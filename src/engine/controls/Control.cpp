#include "engine/controls/Control.h"

#include "engine/controls/ControlTree.h"
#include "engine/controls/layout/Form.h"

#include <algorithm>
#include <cmath>
#include <numbers>

using Common::Rect;
using Common::Vector2;

namespace Engine {
namespace {

Vector2 Turn(Vector2 vector, float degrees) {
    if (degrees == 0) return vector;
    float angle = degrees * std::numbers::pi_v<float> / 180;
    float sine = std::sin(angle), cosine = std::cos(angle);
    return {vector.X * cosine - vector.Y * sine, vector.X * sine + vector.Y * cosine};
}

Vector2 Inside(const Placement& placement, Vector2 point) {
    auto local = Turn(point - placement.Position, -placement.Rotation);
    return {placement.Size.X ? local.X / placement.Size.X : 0, placement.Size.Y ? local.Y / placement.Size.Y : 0};
}

Rect Outside(const Placement& placement, const Rect& area) {
    return {placement.Position.X + area.X * placement.Size.X, placement.Position.Y + area.Y * placement.Size.Y,
            area.Width * placement.Size.X, area.Height * placement.Size.Y};
}

bool Touch(const Rect& a, const Rect& b) {
    return a.X < b.Right() && b.X < a.Right() && a.Y < b.Top() && b.Y < a.Top();
}

} // namespace

Control::Control(Form& form, std::string_view name) : _name(name) {
    form.Expect(*this);
}

Control::~Control() {
    while (!_owned.empty()) _owned.pop_back();
    _shown = false;
    for (auto* child : std::exchange(_children, {})) {
        child->UpdateShown(); // while it still finds the tree, which may hold it under a finger
        child->_parent = nullptr;
    }
    if (!_parent) return;
    if (auto* tree = _parent->Tree()) tree->Forget(*this);
    Detach();
}

bool Control::Contains(const Control* other) const {
    while (other && other != this) other = other->_parent;
    return other != nullptr;
}

std::string Control::Describe() const {
    auto text = Common::TypeName(typeid(*this));
    if (!_name.empty()) text += " \"" + _name + '"';
    for (const auto* above = _parent; above; above = above->_parent)
        if (dynamic_cast<const Form*>(above)) return text + " in " + above->Describe();
    return text;
}

// The tree

Control& Control::Adopt(std::unique_ptr<Control> child) {
    auto& control = *child;
    _owned.push_back(std::move(child));
    Attach(control);
    return control;
}

void Control::Attach(Control& child) {
    if (child._parent == this) return;
    if (child._parent) {
        auto& owned = child._parent->_owned;
        auto own = std::ranges::find(owned, &child, &std::unique_ptr<Control>::get);
        if (own != owned.end()) {
            _owned.push_back(std::move(*own));
            owned.erase(own);
        }
        child.Detach();
    }
    child._parent = this;
    _children.push_back(&child);
    NeedLayout();
    child.UpdateShown();
}

void Control::Detach() {
    auto& siblings = _parent->_children;
    auto place = std::find(siblings.rbegin(), siblings.rend(), this);
    if (place != siblings.rend()) siblings.erase(std::next(place).base());
    _parent->NeedLayout();
    _parent = nullptr;
}

void Control::MoveTo(std::size_t position) {
    if (!_parent) return;
    auto& siblings = _parent->_children;
    auto from = std::ranges::find(siblings, this);
    auto to = siblings.begin() + std::min(position, siblings.size() - 1);
    if (from == to) return;
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    _parent->NeedLayout();
}

void Control::MoveToFront() {
    if (_parent) MoveTo(_parent->_children.size() - 1);
}

void Control::Remove() {
    if (!_parent) return;
    auto* tree = Tree();
    bool active = std::exchange(_active, false);
    UpdateShown();
    _active = active;

    auto& owned = _parent->_owned;
    auto own = std::ranges::find(owned, this, &std::unique_ptr<Control>::get);
    std::unique_ptr<Control> self;
    if (own != owned.end()) {
        self = std::move(*own);
        owned.erase(own);
    }
    Detach();
    if (self && tree) tree->FreeLater(std::move(self));
}

void Control::SetActive(bool active) {
    if (!Changes(_active, active && !_excluded)) return;
    if (_parent) _parent->NeedLayout();
    UpdateShown();
}

void Control::Exclude() {
    SetActive(false);
    _excluded = true;
}

void Control::UpdateShown() {
    auto* tree = Tree();
    bool shown = _active && (_parent ? _parent->_shown : tree != nullptr);
    if (shown == _shown) return;
    _shown = shown;
    if (shown) {
        _shownAt = tree->_time;
        if (_number == 0) {
            _number = ++tree->_lastNumber;
            Guarded([this] { Created(); });
        }
        Guarded([this] { Enabled(); });
    } else {
        if (tree) tree->Forget(*this);
        Guarded([this] { Disabled(); });
    }
    for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->UpdateShown();
}

bool Control::IsInteractable() const {
    for (auto* control = this; control; control = control->_parent)
        if (!control->_interactable) return false;
    return true;
}

// Layout

void Control::SetWish(Axis axis, float min, float preferred) {
    auto& wish = _wish[int(axis)];
    if (wish.Min == min && wish.Preferred == preferred) return;
    wish.Min = min;
    wish.Preferred = preferred;
    NeedLayout();
}

void Control::SetGrow(float weight) {
    if (_wish[0].Flexible == weight) return;
    _wish[0].Flexible = _wish[1].Flexible = weight;
    NeedLayout();
}

void Control::SetAnchor(const Anchor& anchor) {
    if (!Changes(_anchor, anchor)) return;
    if (_parent) _parent->NeedLayout();
}

void Control::SetPivot(Vector2 pivot) {
    if (!Changes(_pivot, pivot)) return;
    NeedPaint();
    if (_parent) _parent->NeedLayout();
}

void Control::SetPadding(const Margins& padding) {
    if (Changes(_padding, padding)) NeedLayout();
}

void Control::SetFloating(bool floating) {
    if (!Changes(_floating, floating)) return;
    if (_parent) _parent->NeedLayout();
}

// Whoever is marked has a marked parent, up to the root or to a hidden control: its parent is marked when it is shown.
void Control::NeedLayout() {
    for (auto* control = this; control && !control->_needsLayout;
         control = control->_active ? control->_parent : nullptr)
        control->_needsLayout = true;
}

void Control::Place(Axis axis, float start, float length) {
    _start[int(axis)] = start;
    if (_length[int(axis)] == length) return;
    _length[int(axis)] = length;
    _resized = _needsPaint = _needsLayout = true;
}

void Control::MeasureTree(Axis axis) {
    for (auto* child : _children)
        if (child->_active && child->_needsLayout) child->MeasureTree(axis);
    auto& wanted = _wanted[int(axis)];
    const auto& wish = _wish[int(axis)];
    wanted = Measure(axis);
    if (wish.Min >= 0) wanted.Min = wish.Min;
    if (wish.Preferred >= 0) wanted.Preferred = wish.Preferred;
    if (wish.Flexible >= 0) wanted.Flexible = wish.Flexible;
    wanted.Preferred = std::max(wanted.Min, wanted.Preferred);
}

void Control::ArrangeTree(Axis axis, std::vector<Control*>& resized) {
    if (axis == Axis::Vertical) {
        _needsLayout = false;
        if (std::exchange(_resized, false)) resized.push_back(this);
    }
    Arrange(axis);
    for (auto* child : _children) {
        if (!child->_active) continue;
        if (child->_floating) PlaceByAnchor(*child, axis);
        if (child->_needsLayout) child->ArrangeTree(axis, resized);
    }
}

void Control::LayOut() {
    // A size that follows from the other axis, or a handler that changes something, asks for another round.
    for (int round = 0; _needsLayout && round < 5; ++round) {
        std::vector<Control*> resized;
        for (auto axis : BothAxes) {
            MeasureTree(axis);
            ArrangeTree(axis, resized);
        }
        for (auto* control : resized) control->Guarded([control] { control->SizeChanged(); });
    }
}

void Control::Fit(Axis across, float length) {
    Place(across, Start(across), length);
    if (!_needsLayout) return;
    std::vector<Control*> resized;
    for (auto axis : BothAxes) {
        MeasureTree(axis);
        if (axis != across) Place(axis, Start(axis), Wanted(axis).Preferred);
        ArrangeTree(axis, resized);
    }
    for (auto* control : resized) control->Guarded([control] { control->SizeChanged(); });
}

std::vector<Control*> Control::Arranged() const {
    std::vector<Control*> result;
    for (auto* child : _children)
        if (child->_active && !child->_floating) result.push_back(child);
    return result;
}

Extent Control::Measure(Axis axis) {
    Extent result;
    for (const auto* child : Arranged()) {
        const auto& wanted = child->Wanted(axis);
        result.Min = std::max(result.Min, wanted.Min);
        result.Preferred = std::max(result.Preferred, wanted.Preferred);
        result.Flexible = std::max(result.Flexible, wanted.Flexible);
    }
    result.Min += _padding.Total(axis);
    result.Preferred += _padding.Total(axis);
    return result;
}

void Control::Arrange(Axis axis) {
    for (auto* child : Arranged()) PlaceByAnchor(*child, axis);
}

void Control::Fill(Axis axis, float start, float room) {
    if (_wish[int(axis)].Preferred < 0) return Place(axis, start, room);
    float own = Wanted(axis).Preferred;
    Place(axis, start + (room - own) * (axis == Axis::Horizontal ? _pivot.X : 1 - _pivot.Y), own);
}

void Control::PlaceByAnchor(Control& child, Axis axis) {
    bool horizontal = axis == Axis::Horizontal;
    const auto& anchor = child._anchor;
    // Shares and pivot in the direction in which places count.
    float from = horizontal ? anchor.Min.X : 1 - anchor.Max.Y;
    float to = horizontal ? anchor.Max.X : 1 - anchor.Min.Y;
    float pivot = horizontal ? child._pivot.X : 1 - child._pivot.Y;
    float room = Length(axis) - _padding.Total(axis);
    float start = _padding.Before(axis) + from * room + (horizontal ? anchor.Offset.X : -anchor.Offset.Y);
    if (from < to) return child.Fill(axis, start, (to - from) * room);
    float own = child.Wanted(axis).Preferred;
    child.Place(axis, start - own * pivot, own);
}

// Places

Rect Control::Area() const {
    return {-_pivot.X * Width(), -_pivot.Y * Height(), Width(), Height()};
}

Placement Control::PlacementIn(const Placement& parent) const {
    auto room = _parent->Area();
    Vector2 pivot = {room.X + _start[0] + _pivot.X * Width(), room.Top() - _start[1] - (1 - _pivot.Y) * Height()};
    auto place = Within(parent, pivot + _shift);
    return {place.Position, place.Rotation + _rotation, {place.Size.X * _scale, place.Size.Y * _scale}};
}

Placement Control::OnScreen() const {
    if (_parent) return PlacementIn(_parent->OnScreen());
    return {{_pivot.X * Width(), _pivot.Y * Height()}, _rotation, _scale};
}

Rect Control::ScreenArea() const {
    return Outside(OnScreen(), Area());
}

Vector2 Control::ToLocal(Vector2 screenPoint) const {
    return Inside(OnScreen(), screenPoint);
}

// Frames

void Control::TickTree(float elapsedTime) {
    if (!_shown) return;
    Guarded([&] { Tick(elapsedTime); });
    for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->TickTree(elapsedTime);
}

void Control::LateTickTree(float elapsedTime) {
    if (!_shown) return;
    Guarded([&] { LateTick(elapsedTime); });
    for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->LateTickTree(elapsedTime);
}

void Control::DrawTree(Canvas& canvas, const Placement& placement, float opacity, const Rect& seen) {
    opacity *= _opacity;
    if (!_shown || opacity <= 0) return;
    bool turned = placement.Rotation != 0;
    auto area = Outside(placement, Area());
    bool hidden = !turned && !Touch(area, seen);
    if (Clips() && hidden) return;

    if (!hidden) {
        if (std::exchange(_needsPaint, false)) {
            _picture.clear();
            Guarded([this] { Paint(_picture); });
        }
        DrawPicture(canvas, placement,
                    {.Tint = _tint.WithAlpha(_tint.A * opacity), .Material = _material ? &*_material : nullptr});
    }
    auto inside = Clips() ? canvas.BeginClip(area) : seen;
    for (auto* child : _children) child->DrawTree(canvas, child->PlacementIn(placement), opacity, inside);
    if (Clips()) canvas.EndClip();
}

Placement Control::Within(const Placement& placement, Vector2 point) {
    auto way = Turn({point.X * placement.Size.X, point.Y * placement.Size.Y}, placement.Rotation);
    return {placement.Position + way, placement.Rotation, placement.Size};
}

void Control::DrawPicture(Canvas& canvas, const Placement& placement, const Look& look) {
    for (const auto& shape : _picture) canvas.Draw(shape, placement, look);
}

Control* Control::HitBy(Vector2 point, const Placement& placement) {
    if (!_shown || !_pointers) return nullptr;
    auto local = Inside(placement, point);
    if (Clips() && !Area().Contains(local)) return nullptr;
    for (auto child = _children.rbegin(); child != _children.rend(); ++child)
        if (auto* hit = (*child)->HitBy(point, (*child)->PlacementIn(placement))) return hit;
    return Hits(local) ? this : nullptr;
}

bool Control::PassDragOn(PointerEvent& event) {
    for (auto* above = _parent; above; above = above->_parent) {
        if (!above->BeginDrag(event)) continue;
        if (!event.DragTarget) event.DragTarget = above;
        return true;
    }
    return false;
}

void Control::Play(const std::string& sound) {
    auto* tree = Tree();
    if (tree && !sound.empty()) tree->Vocabulary().Play(sound);
}

void Control::Translate(const Vocabulary& vocabulary) {
    for (auto* child : _children) child->Translate(vocabulary);
}

} // namespace Engine
