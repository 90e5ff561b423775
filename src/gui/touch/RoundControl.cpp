/*
 * Tracks the fingers on a round control and reports them to derived classes through Pressed, Moved
 * and Released. PointerDown reports the first finger, Drag passes on positions, and PointerUp or
 * LetGo reports the release once no finger is left. The list of fingers changes before Pressed and
 * Released run, so IsHeld() is already right inside them. Painting depends on the shine and on
 * Charge().
 */
#include "gui/touch/RoundControl.h"

#include "engine/controls/display/Glass.h"
#include "engine/controls/layout/Vocabulary.h"
#include "gui/touch/Circles.h"
#include "gui/touch/ControlLayout.h"

#include <algorithm>
#include <utility>

namespace Gui {
namespace {

constexpr float DrawnShare = 0.9f; // of the size

} // namespace

RoundControl::RoundControl() {
    Prepare();
}

RoundControl::RoundControl(Engine::Form& form, std::string_view name) : Control(form, name) {
    Prepare();
}

void RoundControl::Prepare() {
    _icon.SetAnchor({{0.33f, 0.33f}, {0.67f, 0.67f}, {}});
    _keyName.SetAnchor({{0.28f, 0.14f}, {0.72f, 0.34f}, {}});
}

void RoundControl::TakeLook(const Engine::Vocabulary& vocabulary) {
    _glassColor = vocabulary.Color("Button");
    _iconColor = vocabulary.Color("ButtonIcon");
    _lockedColor = vocabulary.Color("WarningButton");
    _rechargingColor = vocabulary.Color("Recharging");
    _icon.SetTint(_iconColor);
    for (const auto& [attribute, value] :
         {std::pair("style", "pale"), {"color", "HeaderText"}, {"align", "center"}, {"wrap", "no"}, {"shrink", "10"}})
        _keyName.Apply(attribute, value, vocabulary);
}

bool RoundControl::Apply(std::string_view attribute, std::string_view value, const Engine::Vocabulary& vocabulary) {
    if (attribute == "picture") return _icon.Apply(attribute, value, vocabulary);
    return Control::Apply(attribute, value, vocabulary);
}

void RoundControl::SetShine(Shine shine) {
    if (!Changes(_shine, shine)) return;
    const bool isLit = shine == Shine::Pressed || shine == Shine::Locked;
    const float strength = shine == Shine::Disabled ? Engine::PaleOpacity : 1;
    // Multiplying keeps the transparency that the icon color has of its own.
    _icon.SetTint(isLit ? Common::Color() : _iconColor.WithAlpha(_iconColor.A * strength));
    NeedPaint();
}

float RoundControl::Radius() const {
    // A width of 180 draws a radius of 81, while Hits accepts fingers up to 90.
    return Width() / 2 * DrawnShare;
}

void RoundControl::Paint(std::vector<Engine::Shape>& picture) {
    constexpr float LineWidth = 5, GlowWidth = 16;
    constexpr Common::Color Backing = {0, 0, 0, 0.3f};
    const bool isLit = _shine == Shine::Pressed || _shine == Shine::Locked;
    const auto glass = _shine == Shine::Locked ? _lockedColor : _glassColor;
    const float light = isLit ? 0.5f : 0.2f;
    // Half a line further in, so that the ring ends at the rim of the disc.
    const float ring = Radius() - LineWidth / 2;
    auto& shape = picture.emplace_back();
    if (isLit) AddGlow(shape, Radius(), GlowWidth, glass.WithAlpha(0.35f));
    AddDisc(shape, {}, Radius(), Backing, Backing); // It keeps the icon readable over a bright planet.
    AddDisc(shape, {}, Radius(), glass.WithAlpha(light), glass.WithAlpha(light));
    // A faint full ring lies beneath, and the charged part is drawn over it: a charge of 0.25
    // covers the first quarter.
    if (Charge() < 1) {
        AddRing(shape, {}, ring, LineWidth, glass.WithAlpha(0.3f));
        AddRing(shape, {}, ring, LineWidth, _rechargingColor, Charge());
    } else {
        AddRing(shape, {}, ring, LineWidth, isLit ? Common::Color() : _icon.Tint());
    }
}

void RoundControl::Disabled() {
    // Clearing the list directly, not with LetGo, keeps Released from being called.
    _fingers.clear();
    SetShine(Shine::Normal);
}

void RoundControl::LetGo() {
    if (!std::exchange(_fingers, {}).empty()) Released(true);
}

bool RoundControl::PointerDown(Engine::PointerEvent& event) {
    // A control that follows its finger refuses a second one, which would make the direction jump.
    // Others let several fingers hold them.
    if (!IsInteractable() || (IsHeld() && FollowsFinger())) return false;
    const bool wasHeld = IsHeld();
    _fingers.push_back(event.Pointer);
    if (!wasHeld) Pressed();
    // This reports the first position at once, so a joystick steers before the finger moves.
    Drag(event);
    return true;
}

void RoundControl::Drag(Engine::PointerEvent& event) {
    // After LetGo a finger may still be down, but its moves no longer count.
    if (!std::ranges::count(_fingers, event.Pointer)) return;
    const auto place = ToLocal(event.Position);
    const bool hasOther = _fingers.size() > 1;
    // A finger that slides off is dropped only while another one holds the control. The last one
    // stays even outside, so this never leaves the control unheld without a Released.
    if (hasOther && !Hits(place)) std::erase(_fingers, event.Pointer);
    Moved(place);
}

void RoundControl::PointerUp(Engine::PointerEvent& event) {
    // Lifting a finger that was dropped earlier erases nothing and so reports nothing.
    if (std::erase(_fingers, event.Pointer) && !IsHeld()) Released(event.IsCancelled);
}

// Both sides must be equal: Hits measures by the width, Joystick by the height.
void PlaceControl(Engine::Control& control, const ControlPlace& place) {
    control.SetWidth(place.Size);
    control.SetHeight(place.Size);
    control.SetAnchor(Engine::Anchor::At({0, 0}, place.Position));
}

} // namespace Gui
