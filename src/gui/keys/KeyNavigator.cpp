#include "gui/keys/KeyNavigator.h"

#include "engine/controls/display/Glass.h"
#include "engine/controls/gestures/ZoomView.h"
#include "engine/controls/interactive/Pressable.h"
#include "engine/controls/interactive/Slider.h"
#include "engine/controls/interactive/TextField.h"
#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "engine/input/Input.h"
#include "gui/Interface.h"
#include "gui/keys/FrontButtons.h"
#include "gui/keys/KeyUser.h"
#include "gui/windows/GuiManager.h"
#include "services/scenes/SceneManager.h"

#include <algorithm>
#include <utility>

using Common::Rect;
using Common::Vector2;
using Engine::Axis;

namespace Gui {
namespace {

enum class Command { Move, Press, Escape };

constexpr std::string_view Enter = "<Keyboard>/enter";
constexpr std::size_t RememberedWindows = 8;
constexpr double FirstRepeat = 0.4, NextRepeat = 0.12; // seconds

Rect Grown(const Rect& area, float margin) {
    return {area.X - margin, area.Y - margin, area.Width + 2 * margin, area.Height + 2 * margin};
}

// How far an area reaches beyond what is seen, to the right and up.
Vector2 Overhang(const Rect& area, const Rect& seen) {
    const auto beyond = [](float low, float high) { return std::max(high, 0.0f) - std::max(low, 0.0f); };
    return {beyond(seen.X - area.X, area.Right() - seen.Right()), beyond(seen.Y - area.Y, area.Top() - seen.Top())};
}

// The margin brings the next row into sight too, which a long list only makes when it is seen.
void ScrollIntoSight(const Engine::Control& button) {
    constexpr float Margin = 48;
    for (auto* above = button.Parent(); above; above = above->Parent()) {
        const auto way = Overhang(Grown(button.ScreenArea(), Margin), above->ScreenArea());
        if (auto* view = dynamic_cast<Engine::ScrollView*>(above)) {
            if (way.X != 0) view->SetPosition(Axis::Horizontal, view->Position(Axis::Horizontal) + way.X);
            if (way.Y != 0) view->SetPosition(Axis::Vertical, view->Position(Axis::Vertical) - way.Y);
        } else if (auto* zoom = dynamic_cast<Engine::ZoomView*>(above); zoom && way != Vector2()) {
            zoom->SetCenter(zoom->Center() + way / zoom->Value());
        }
    }
}

bool HoldsButton(const Engine::Control& control) {
    return dynamic_cast<const Engine::Pressable*>(&control) ||
           std::ranges::any_of(control.Children(), [](const auto* child) { return HoldsButton(*child); });
}

// A text has no button that the mark could follow, so it is scrolled by half of what is in sight.
void ScrollTexts(const Engine::Control& parent, float up) {
    for (auto* child : parent.Children()) {
        if (!child->IsShown()) continue;
        if (auto* view = dynamic_cast<Engine::ScrollView*>(child); view && !HoldsButton(*view))
            view->SetPosition(Axis::Vertical, view->Position(Axis::Vertical) - up * view->Height() / 2);
        else
            ScrollTexts(*child, up);
    }
}

// A window that is closing still shows its buttons, but takes no pointers.
bool CanBePressed(const Engine::Control& button) {
    for (auto* control = &button; control; control = control->Parent())
        if (!control->TakesPointers()) return false;
    return button.IsInteractable();
}

// A slider keeps the keys to its sides, but another press at its end leaves it.
bool MoveSlider(Engine::Control& marked, Vector2 direction, bool isHeld) {
    auto* slider = dynamic_cast<Engine::Slider*>(&marked);
    if (!slider || direction.X == 0) return false;
    return slider->Step(direction.X > 0 ? 1 : -1, isHeld) || isHeld;
}

bool IsChosenAlready(const Engine::Control& button) {
    const auto* toggle = dynamic_cast<const Engine::Toggle*>(&button);
    return toggle && toggle->IsChosen() && (toggle->IsInGroup() || FrontButtons::IsInList(toggle));
}

} // namespace

struct KeyNavigator::Key {
    std::string_view Path;
    Command Does;
    Vector2 Direction = {};
};

KeyNavigator::KeyNavigator(Engine::Context& context) : _input(context), _interface(context), _windows(context) {
    // The buttons of a new scene may stand in the memory of those that a spot remembers.
    _sceneLoaded = context.Get<Services::SceneLoadedSignal>().Subscribe([this](Services::GameScene) { Forget(); });
    _windowOpened = context.Get<WindowOpenedSignal>().Subscribe([this](const std::string& id) { OnOpened(id); });
}

void KeyNavigator::Forget() {
    _marked.clear();
    _found.reset();
}

void KeyNavigator::OnOpened(const std::string& id) {
    _found.reset();
    // A large window begins anew, and not at the button that had closed it.
    const auto* window = _windows.FindWindow(id);
    if (window && window->Class() == WindowClass::TopLevel)
        std::erase_if(_marked, [screen = dynamic_cast<const Engine::Control*>(window)](const auto& spot) {
            return spot.Window == screen;
        });

    // Any of a dialog's answers may lie under a gamepad's pointer, so the mark takes over.
    _takesOver = _takesOver || (_input.HasOwnPointer() && _windows.IsDialogOpen());
}

void KeyNavigator::Tick(float) {
    static constexpr Key Keys[] = {
        {"<Keyboard>/leftArrow", Command::Move, {-1, 0}},
        {"<Keyboard>/rightArrow", Command::Move, {1, 0}},
        {"<Keyboard>/upArrow", Command::Move, {0, 1}},
        {"<Keyboard>/downArrow", Command::Move, {0, -1}},
        {"<Gamepad>/dpad/left", Command::Move, {-1, 0}},
        {"<Gamepad>/dpad/right", Command::Move, {1, 0}},
        {"<Gamepad>/dpad/up", Command::Move, {0, 1}},
        {"<Gamepad>/dpad/down", Command::Move, {0, -1}},
        {"<Gamepad>/leftStick/left", Command::Move, {-1, 0}},
        {"<Gamepad>/leftStick/right", Command::Move, {1, 0}},
        {"<Gamepad>/leftStick/up", Command::Move, {0, 1}},
        {"<Gamepad>/leftStick/down", Command::Move, {0, -1}},
        {Enter, Command::Press},
        {"<Keyboard>/numpadEnter", Command::Press},
        {"<Gamepad>/buttonSouth", Command::Press},
        {"<Gamepad>/buttonEast", Command::Escape},
        {PadStart, Command::Escape},
        {PadSelect, Command::Escape},
    };

    // The Enter that ends a text has taken the focus from its field already. A gamepad writes nothing, so it can leave.
    const bool isWriting = dynamic_cast<Engine::TextField*>(_interface.Controls().Focus()) != nullptr;
    const bool isTextInTheWay = std::exchange(_wasWriting, isWriting) || isWriting;
    if (isTextInTheWay || !_input.PointerChanges().empty()) {
        _isInUse = false;
        Forget();
    }
    if (std::exchange(_takesOver, false)) _isInUse = true;

    if (_held && !_input.IsDown(_held->Key->Path)) OnReleased(*std::exchange(_held, std::nullopt));
    for (const auto& key : Keys)
        if (!(isTextInTheWay && key.Path.starts_with("<Keyboard>")) && _input.WasPressed(key.Path)) OnPressed(key);
    RepeatMove();
    PlaceMark();

    // A ship whose gamepad is unplugged must not fly on.
    if (_input.HasLostPad() && FrontButtons(_interface.Controls()).WindowUses(Enter)) _windows.Escape();
}

void KeyNavigator::RepeatMove() {
    if (!_moving || _interface.Controls().Time() < _nextMove) return;
    const auto* key = std::exchange(_moving, nullptr);
    if (!_isInUse || !_input.IsDown(key->Path)) return;
    OnPressed(*key, true);
    _nextMove = _interface.Controls().Time() + NextRepeat;
}

void KeyNavigator::OnPressed(const Key& key, bool isRepeated) {
    const FrontButtons buttons(_interface.Controls());
    if (buttons.WindowUses(key.Path)) return;
    _input.Use(key.Path);
    _found.reset();
    if (key.Does == Command::Move) {
        _moving = &key;
        _nextMove = _interface.Controls().Time() + FirstRepeat;
    }

    // The first key only shows the mark, unless it presses a button that shines anyway.
    const bool wasInUse = std::exchange(_isInUse, true);
    auto* button = MarkedButton(buttons);
    const bool isLeaving = key.Does == Command::Escape; // The mark then returns to where it stood in for another.
    if (button && !isLeaving) _marked.back().IsNew = _marked.back().IsStandIn = false;
    if (isLeaving) {
        _held = {&key, buttons.Window()};
    } else if (button && key.Does == Command::Press) {
        if (wasInUse || FrontButtons::IsSuggested(*button)) _held = {&key, buttons.Window()};
    } else if (button && !(wasInUse && MoveSlider(*button, key.Direction, isRepeated))) {
        auto* next = wasInUse ? buttons.Neighbor(*button, key.Direction) : button;
        if (wasInUse && next == button && key.Direction.Y != 0) ScrollTexts(*buttons.Window(), key.Direction.Y);
        MoveMark(*next);
    }
}

void KeyNavigator::MoveMark(Engine::Control& to) {
    _found.reset();
    auto& spot = _marked.back();
    if (FrontButtons::IsInList(spot.Button) && IsChosenAlready(*spot.Button)) spot.Chosen = spot.Button;
    spot.Button = &to;
    ScrollIntoSight(to);
}

// A key acts when it is let go, as a pointer does. Otherwise the button that resumes a battle would fire a weapon.
// Pressed again on what is chosen, it goes on to the main button beside it, however long the list between them is.
void KeyNavigator::OnReleased(const HeldKey& held) {
    auto& controls = _interface.Controls();
    const FrontButtons buttons(controls);
    if (buttons.Window() != held.Window) return;
    if (held.Key->Does == Command::Escape) return controls.Focus() ? controls.SetFocus(nullptr) : _windows.Escape();
    auto* button = _isInUse ? MarkedButton(buttons) : nullptr;
    if (!button) return;
    if (IsChosenAlready(*button))
        if (auto* next = buttons.NearestSuggested(button->ScreenArea().Center())) return MoveMark(*next);
    if (auto* pressable = dynamic_cast<Engine::Pressable*>(button))
        pressable->Guarded([pressable] { pressable->Press(); });
}

// When a dialog closes, the mark returns to the button that it was on before, or to the nearest one if that has gone.
Engine::Control* KeyNavigator::MarkedButton(const FrontButtons& buttons) {
    if (buttons.WindowUses(Enter)) { // Nothing can be pressed, as in flight.
        Forget();
        return nullptr;
    }
    if (!buttons.Default()) return nullptr;

    const auto isThere = [&](const MarkedSpot& spot) { return buttons.Contains(spot.Button); };
    auto known = std::ranges::find_if(_marked, isThere);
    if (known == _marked.end()) known = std::ranges::find(_marked, buttons.Window(), &MarkedSpot::Window);
    if (known != _marked.end()) {
        _marked.erase(known + 1, _marked.end());
        auto& spot = _marked.back();
        if (spot.IsNew) {
            spot.Button = buttons.Default();
        } else if (spot.IsStandIn || !isThere(spot)) {
            spot.Button = buttons.Contains(spot.Chosen) ? spot.Chosen : buttons.Nearest(spot.Place.Center());
            spot.IsStandIn = true;
        }
    } else {
        if (_marked.size() == RememberedWindows) _marked.erase(_marked.begin());
        _marked.push_back({buttons.Default(), buttons.Window(), buttons.Default()->ScreenArea()});
    }
    return _marked.back().Button;
}

// The mark follows its button in every frame, but the windows are searched only after something has changed.
void KeyNavigator::PlaceMark() {
    _mark.reset();
    if (!_isInUse) return;

    auto& controls = _interface.Controls();
    const bool isCurrent = _found && _found->Revision == controls.Revision();
    if (!isCurrent || !_found->Button || !CanBePressed(*_found->Button))
        _found = {MarkedButton(FrontButtons(controls)), controls.Revision()};
    if (!_found->Button) return;
    _mark = _found->Button->ScreenArea();
    if (!_marked.back().IsStandIn) _marked.back().Place = *_mark;
}

void KeyNavigator::Draw(Engine::Canvas& canvas) {
    constexpr float Gap = 5, CutOff = 13, LineWidth = 2;
    if (!_mark) return;
    const auto color = _interface.Theme().GetColor("Selection");
    Engine::Shape outline;
    Engine::AddOutline(outline, Grown(*_mark, Gap), CutOff, LineWidth, Engine::Even(color));
    canvas.UseScreen();
    canvas.Draw(outline);
}

} // namespace Gui
