#include "engine/controls/interactive/Pressable.h"

#include "engine/controls/display/Glass.h"
#include "engine/controls/display/Panel.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/layout/Layout.h"

#include <algorithm>

namespace Engine {
namespace {

constexpr float CutOff = 10;
constexpr float EdgeWidth = 3;
constexpr float IconSize = 26;
constexpr float FadeTime = 0.1f;
constexpr float BackingOpacity = 0.9f;

bool StandsOnPanel(const Control& control) {
    for (const auto* parent = control.Parent(); parent; parent = parent->Parent())
        if (dynamic_cast<const Panel*>(parent)) return true;
    return false;
}

} // namespace

Pressable::Pressable() {
    Prepare();
}

Pressable::Pressable(Form& form, std::string_view name) : Row(form, name) {
    Prepare();
}

void Pressable::Prepare() {
    SetPadding({.Left = 24, .Right = 24});
    SetGap(16);
    SetWish(Axis::Vertical, 60, -1);
}

void Pressable::SetInteractable(bool interactable) {
    Row::SetInteractable(interactable);
    SetOpacity(interactable ? 1 : PaleOpacity);
}

Text& Pressable::Caption() {
    if (!_caption) {
        _caption = &Add<Text>();
        _caption->SetWrapping(false);
        _caption->SetGrow(1);
        _caption->SetAlignment(_icon ? Horizontal::Left : Horizontal::Center);
        _caption->SetTint(Mix(_textColor, {}, _light));
    }
    return *_caption;
}

Picture& Pressable::Icon() {
    if (!_icon) {
        _icon = &Add<Picture>();
        _icon->MoveTo(0);
        _icon->SetWidth(IconSize);
        _icon->SetHeight(IconSize);
        Light();
        if (_caption) _caption->SetAlignment(Horizontal::Left);
    }
    return *_icon;
}

void Pressable::SetIconTinted(bool tinted) {
    _iconTinted = tinted;
    Light();
}

void Pressable::SetText(std::string_view text) {
    Caption().Set(text);
}

void Pressable::SetRole(std::string_view role, const Vocabulary& vocabulary) {
    _isWarning = role == "Warning";
    _color = vocabulary.Color(std::string(role) + "Button");
    _textColor = vocabulary.Color(std::string(role) + "ButtonText");
    _iconColor = vocabulary.Color(std::string(role) + "ButtonIcon");
    _focusColor = vocabulary.Color(std::string(role) + "ButtonFocus");
    Light();
    NeedPaint();
}

void Pressable::SetColor(Common::Color color) {
    _color = _focusColor = color;
    NeedPaint();
}

void Pressable::SetStrong(bool strong) {
    if (Changes(_strong, strong)) Light();
}

bool Pressable::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "role")
        SetRole(value, vocabulary);
    else if (attribute == "picture")
        Icon().Set(vocabulary.Picture(value));
    else if (attribute == "text" || attribute == "style" || attribute == "shrink")
        Caption().Apply(attribute, value, vocabulary);
    else if (attribute == "align") {
        // In the middle, a caption takes no more room than its words, and its icon stands beside them.
        Caption().Apply(attribute, value, vocabulary);
        Caption().SetGrow(value == "center" ? 0 : 1);
        SetAlignment(0.5f);
    } else if (attribute == "icon-tinted")
        SetIconTinted(ToBool(value));
    else if (attribute == "strong")
        SetStrong(ToBool(value));
    else if (attribute == "sound")
        _clickSound = value;
    else if (attribute == "press-sound")
        _pressSound = value;
    else
        return Row::Apply(attribute, value, vocabulary);
    return true;
}

// Lights up at once and fades slowly.
void Pressable::Light() {
    _light = std::max(_light, Target());
    if (_caption) _caption->SetTint(Mix(_textColor, {}, _light));
    if (_icon) _icon->SetTint(_iconTinted ? Mix(_iconColor, {}, _light) : Common::Color());
    NeedPaint();
}

float Pressable::Target() const {
    if (_pressed || IsChosen()) return 1;
    return _hovered && IsInteractable() ? 0.35f : 0;
}

void Pressable::Enabled() {
    _light = Target();
    Light();
}

void Pressable::Disabled() {
    _hovered = _pressed = false;
}

void Pressable::Tick(float elapsedTime) {
    float target = Target();
    if (_light <= target) return;
    _light = std::max(target, _light - elapsedTime / FadeTime);
    Light();
}

void Pressable::PointerEnter() {
    _hovered = true;
    Light();
}

void Pressable::PointerExit() {
    _hovered = false;
}

bool Pressable::PointerDown(PointerEvent&) {
    if (!IsInteractable()) return true;
    _pressed = true;
    Light();
    Play(_pressSound);
    return true;
}

void Pressable::PointerUp(PointerEvent&) {
    _pressed = false;
}

void Pressable::PointerClick(PointerEvent&) {
    if (IsInteractable()) Press();
}

// An icon on its own stands in the middle, however narrow the button is.
void Pressable::Arrange(Axis axis) {
    Row::Arrange(axis);
    if (axis != Axis::Horizontal || !_icon || Arranged().size() != 1) return;
    float length = _icon->Length(axis);
    _icon->Place(axis, (Length(axis) - length) / 2, length);
}

void Pressable::Paint(std::vector<Shape>& picture) {
    auto area = Area();
    auto& glass = picture.emplace_back();
    // Without dark glass behind it, stars would shine through the label.
    if (!StandsOnPanel(*this))
        AddFilled(glass, Cut(area, CutOff), Even(GlassBottom(_color).WithAlpha(BackingOpacity * _color.A)));
    auto hue = Mix(_color, _focusColor, _light);
    auto left = hue.WithAlpha(_color.A * std::lerp(0.26f, 0.62f, _light));
    auto right = hue.WithAlpha(_color.A * std::lerp(0.07f, 0.22f, _light));
    AddFilled(glass, Cut(area, CutOff), Across(area, left, right));
    glass.Add({area.X, area.Y, EdgeWidth, area.Height - CutOff}, _color);
}

} // namespace Engine
