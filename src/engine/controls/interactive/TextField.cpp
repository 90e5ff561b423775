#include "engine/controls/interactive/TextField.h"

#include "engine/controls/ControlTree.h"
#include "engine/controls/display/Glass.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/layout/Layout.h"
#include "engine/input/Input.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

namespace Engine {
namespace {

constexpr float Margin = 16;
constexpr float BlinkTime = 1;

bool IsMiddleOfLetter(char byte) {
    return (byte & 0xC0) == 0x80;
}

std::size_t CountLetters(std::string_view text) {
    return std::size_t(std::ranges::count_if(text, [](char byte) { return !IsMiddleOfLetter(byte); }));
}

} // namespace

TextField::TextField() {
    Prepare();
}

TextField::TextField(Form& form, std::string_view name) : Control(form, name) {
    Prepare();
}

void TextField::Prepare() {
    SetHeight(52);
    SetWish(Axis::Horizontal, 0, -1); // A long text scrolls and takes no room from others.
    SetPadding({.Left = Margin, .Right = Margin});
    for (auto** text : {&_hint, &_shown}) {
        *text = &Add<Text>();
        (*text)->SetWrapping(false);
    }
    _hint->SetTint({1, 1, 1, 0.4f});
}

void TextField::SetInteractable(bool interactable) {
    Control::SetInteractable(interactable);
    SetOpacity(interactable ? 1 : PaleOpacity);
}

void TextField::Set(std::string_view text) {
    if (!Changes(_text, std::string(text))) return;
    _caret = _text.size();
    ShowText();
}

void TextField::TakeLook(const Vocabulary& vocabulary) {
    _color = vocabulary.Color("Window");
    _shown->TakeLook(vocabulary);
}

bool TextField::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "text")
        Set(vocabulary.Resolve(value));
    else if (attribute == "hint")
        _hint->Set(value, vocabulary);
    else if (attribute == "style")
        _shown->Apply(attribute, value, vocabulary);
    else if (attribute == "max-length")
        SetMaxLength(std::size_t(ToNumber(value)));
    else
        return Control::Apply(attribute, value, vocabulary);
    return true;
}

void TextField::PointerClick(PointerEvent& event) {
    if (!IsInteractable()) return;
    if (auto* tree = Tree()) tree->SetFocus(this);
    // The gap between two letters that is nearest to the finger.
    float x = ToLocal(event.Position).X - Area().X - Margin - _shown->Shift().X;
    std::size_t place = 0;
    while (place < _text.size() && (WidthTo(place) + WidthTo(Next(place))) / 2 < x) place = Next(place);
    _caret = place;
    ShowText();
}

void TextField::FocusChanged(bool focused) {
    // What was typed just before a click elsewhere has not been read yet.
    if (!focused && IsInteractable()) TakeTyped();
    _focused = focused;
    ShowText();
    if (focused) {
        ShowPlace();
        SDL_StartTextInput(); // It also brings up a phone's keyboard.
    } else {
        SDL_StopTextInput();
        if (OnEndEdit) OnEndEdit(_text);
    }
}

// The system moves the picture up where its keyboard would cover the field.
void TextField::ShowPlace() {
    const auto area = ScreenArea();
    const float scale = Tree()->Devices().WindowSize().X / Tree()->Width();
    const SDL_Rect place = {int(area.X * scale), int((Tree()->Height() - area.Top()) * scale), int(area.Width * scale),
                            int(area.Height * scale)};
    SDL_SetTextInputRect(&place);
}

void TextField::Disabled() {
    _focused = false;
}

void TextField::Tick(float elapsedTime) {
    if (!_focused) return;
    if (!IsInteractable()) return Tree()->SetFocus(nullptr); // a dialog has opened over it
    _blink = std::fmod(_blink + elapsedTime, BlinkTime);
    NeedPaint();
    TakeTyped();
}

void TextField::TakeTyped() {
    if (!_focused || !Tree()) return;
    for (const auto& typing : Tree()->Devices().TakeTyped()) {
        if (!_focused) return;
        typing.Key.empty() ? Insert(typing.Text) : Edit(typing.Key);
    }
}

void TextField::Insert(std::string_view text) {
    std::string line;
    auto letters = CountLetters(_text);
    for (char byte : text) {
        if (byte != '\t' && static_cast<unsigned char>(byte) < ' ') continue;
        if (!IsMiddleOfLetter(byte) && letters++ >= _maxLength) break;
        line += byte;
    }
    if (line.empty()) return;
    _text.insert(_caret, line);
    _caret += line.size();
    Changed();
}

void TextField::Edit(std::string_view key) {
    auto& devices = Tree()->Devices();
    bool command = devices.IsDown("<Keyboard>/leftCtrl") || devices.IsDown("<Keyboard>/rightCtrl") ||
                   devices.IsDown("<Keyboard>/leftMeta");
    if (key == "enter" || key == "numpadEnter") {
        devices.Use("<Keyboard>/" + std::string(key)); // It presses nothing else.
        return Tree()->SetFocus(nullptr);
    }
    if (command && key == "v") {
        if (char* text = SDL_GetClipboardText()) {
            Insert(text);
            SDL_free(text);
        }
        return;
    }
    if (key == "backspace")
        Erase(Previous(_caret), _caret);
    else if (key == "delete")
        Erase(_caret, Next(_caret));
    else if (key == "leftArrow")
        _caret = Previous(_caret);
    else if (key == "rightArrow")
        _caret = Next(_caret);
    else if (key == "home")
        _caret = 0;
    else if (key == "end")
        _caret = _text.size();
    ShowText();
}

void TextField::Erase(std::size_t from, std::size_t to) {
    if (from == to) return;
    _text.erase(from, to - from);
    _caret = from;
    Changed();
}

std::size_t TextField::Previous(std::size_t place) const {
    if (place > 0) --place;
    while (place > 0 && IsMiddleOfLetter(_text[place])) --place;
    return place;
}

std::size_t TextField::Next(std::size_t place) const {
    if (place < _text.size()) ++place;
    while (place < _text.size() && IsMiddleOfLetter(_text[place])) ++place;
    return place;
}

void TextField::Changed() {
    ShowText();
    if (OnChanged) OnChanged(_text);
}

void TextField::ShowText() {
    _blink = 0;
    _shown->Set(_text);
    _hint->SetActive(_text.empty());
    // A text that is too long moves until the caret is in sight.
    float room = Width() - 2 * Margin, shift = 0;
    if (_focused && room > 0) {
        float caret = WidthTo(_caret);
        shift = std::min(0.0f, std::clamp(_shown->Shift().X, -caret, room - caret));
    }
    _shown->SetShift({shift, 0});
    NeedPaint();
}

// A space at the end counts, too.
float TextField::WidthTo(std::size_t place) const {
    return Engine::Measure(_text.substr(0, place) + "|", _shown->Style()).X - Engine::Measure("|", _shown->Style()).X;
}

void TextField::Paint(std::vector<Shape>& picture) {
    auto area = Area();
    auto& shape = picture.emplace_back();
    AddFilled(shape, Cut(area, 10), Even({0, 0, 0, 0.35f}));
    float light = _focused ? 0.95f : 0.4f;
    AddOutline(shape, area, 10, 1.5f, Across(area, _color.WithAlpha(light), _color.WithAlpha(light * 0.4f)));
    if (!_focused || _blink > BlinkTime / 2) return;
    float x = area.X + Margin + _shown->Shift().X + WidthTo(_caret), height = _shown->Style().Size * 1.1f;
    shape.Add({x, area.Center().Y - height / 2, 2, height}, {});
}

} // namespace Engine
