#include "gui/keys/KeyNavigator.h"

#include "engine/controls/display/Glass.h"
#include "engine/controls/gestures/ZoomView.h"
#include "engine/controls/interactive/Pressable.h"
#include "engine/controls/interactive/Slider.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "engine/input/Input.h"
#include "gui/Interface.h"
#include "gui/keys/FrontButtons.h"
#include "gui/keys/KeyUser.h"
#include "gui/windows/GuiManager.h"

#include <algorithm>
#include <utility>

using Common::Rect;
using Common::Vector2;
using Engine::Axis;

namespace Gui {
namespace {

enum class Command { Move, Press, Escape };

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

// A slider keeps the keys to its sides, but another press at its end leaves it.
bool MoveSlider(Engine::Control& marked, Vector2 direction, bool isHeld) {
    auto* slider = dynamic_cast<Engine::Slider*>(&marked);
    if (!slider || direction.X == 0) return false;
    return slider->Step(direction.X > 0 ? 1 : -1, isHeld) || isHeld;
}

Engine::Control& NextTo(Engine::Control& marked, Vector2 direction, bool isHeld, const FrontButtons& front) {
    if (MoveSlider(marked, direction, isHeld)) return marked;
    auto* next = front.Neighbor(marked, direction);
    if (next == &marked && direction.Y != 0)
        for (auto* window : front.Windows()) ScrollTexts(*window, direction.Y);
    return *next;
}

// Pressed again on what is chosen, it goes on to the main button beside it, however long the list between them is.
Engine::Control* MainButtonFor(const Engine::Control& button, const FrontButtons& front) {
    if (!FrontButtons::IsChosen(&button)) return nullptr;
    return front.Nearest(button.ScreenArea().Center(), &FrontButtons::IsSuggested);
}

} // namespace

struct KeyNavigator::Key {
    std::string_view Path;
    Command Does;
    Vector2 Direction = {};
};

KeyNavigator::KeyNavigator(Engine::Context& context) : _input(context), _interface(context), _windows(context) {
    _windowOpened = context.Get<WindowOpenedSignal>().Subscribe([this](const std::string& id) { OnOpened(id); });
}

void KeyNavigator::OnOpened(const std::string& id) {
    // A panel only comes back. Any other window begins anew, and not at the button that had closed it.
    const auto* window = _windows.FindWindow(id);
    const auto* screen = dynamic_cast<const Engine::Control*>(window);
    if (screen && !MustBeOpenedAutomatically(window->Class()))
        std::erase_if(_trail, [screen](const Spot& spot) { return spot.Window == screen->Number(); });

    // Any of a dialog's answers may lie under a gamepad's pointer, so the mark takes over.
    if (_input.HasOwnPointer() && _windows.IsDialogOpen()) _isInUse = true;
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
        {"<Keyboard>/enter", Command::Press},
        {"<Keyboard>/numpadEnter", Command::Press},
        {"<Gamepad>/buttonSouth", Command::Press},
        {PadBack, Command::Escape},
        {PadStart, Command::Escape},
        {PadSelect, Command::Escape},
    };

    // Who only turns the wheel, as a gamepad's triggers do, points at nothing.
    const auto isPointing = [](const Engine::PointerChange& change) {
        return change.What == Engine::PointerChange::Down || change.What == Engine::PointerChange::Move;
    };
    if (std::ranges::any_of(_input.PointerChanges(), isPointing)) {
        _isInUse = false;
        _trail.clear();
    }

    if (_held && !_input.IsDown(_held->Key->Path)) Release(*std::exchange(_held, std::nullopt));
    for (const auto& key : Keys)
        if (_input.WasPressed(key.Path)) Press(key);
    if (_held && _held->Key->Does == Command::Move && _isInUse && _interface.Controls().Time() >= _held->RepeatsAt)
        Press(*_held->Key, true);

    _mark.reset();
    if (!_isInUse && !_input.HasLostPad()) return; // Who uses a pointer needs no search in each frame.
    const FrontButtons front(_interface.Controls());
    if (const auto* marked = Follow(front)) _mark = marked->ScreenArea();

    // A ship whose gamepad is unplugged must not fly on.
    if (_input.HasLostPad() && front.IsInFlight()) _windows.Escape();
}

void KeyNavigator::Press(const Key& key, bool isRepeated) {
    auto& controls = _interface.Controls();
    if (FrontButtons(controls).WindowUses(key.Path)) return;
    _input.Use(key.Path);
    // A quick thumb presses the next key before the other one lets go, so each acts before the next one does.
    if (_held) Release(*std::exchange(_held, std::nullopt));
    const FrontButtons front(controls);
    const bool wasInUse = std::exchange(_isInUse, true);
    auto* button = Follow(front);
    if (!wasInUse && button) _cameAt = button->ShownAt(); // Without the mark, the player has looked at the button.
    // Half of a double press leaves alone what the other half has brought.
    if (key.Does == Command::Press && controls.Time() - _cameAt < Engine::Input::DoublePressTime) return;
    _held = {&key, controls.Time() + (isRepeated ? NextRepeat : FirstRepeat)};

    // The first key only shows the mark, unless it presses a button that shines anyway. A list that was scrolled may
    // have taken the mark out of sight again.
    const bool isFirst = !wasInUse || (button && FrontButtons::IsScrolledAway(*button));
    if (key.Does == Command::Escape) {
        _held->Target = front.Window();
    } else if (button) {
        if (key.Does == Command::Press && (!isFirst || FrontButtons::IsSuggested(button)))
            _held->Target = button->Number();
        if (key.Does == Command::Move && !isFirst) button = &NextTo(*button, key.Direction, isRepeated, front);
        MoveTo(*button, front);
        if (key.Does == Command::Move) _cameAt = -1;
    }
}

// A key acts when it is let go, as a pointer does. Otherwise the button that resumes a battle would fire a weapon.
void KeyNavigator::Release(const HeldKey& held) {
    auto& controls = _interface.Controls();
    const FrontButtons front(controls);
    if (held.Key->Does == Command::Escape) {
        if (front.Window() == held.Target) controls.Focus() ? controls.SetFocus(nullptr) : _windows.Escape();
        return;
    }
    auto* button = _isInUse ? front.Find(held.Target) : nullptr;
    if (!button) return;
    if (auto* next = MainButtonFor(*button, front)) return MoveTo(*next, front);
    if (auto* pressable = dynamic_cast<Engine::Pressable*>(button))
        pressable->Guarded([pressable] { pressable->Press(); });
    // Where no main button follows, another press would undo the choice.
    if (FrontButtons::IsChosen(button) && !MainButtonFor(*button, FrontButtons(controls))) _cameAt = controls.Time();
}

// The first one that still stands in front. Those behind it were in windows that have closed since.
std::vector<KeyNavigator::Spot>::iterator KeyNavigator::SpotIn(const FrontButtons& front) {
    return std::ranges::find_first_of(_trail, front.Windows(), {}, &Spot::Window, &Engine::Control::Number);
}

// Nothing is remembered until a key is pressed, as windows and lists change while they fill.
Engine::Control* KeyNavigator::Marked(const FrontButtons& front) {
    if (!_isInUse) return nullptr;
    const auto spot = SpotIn(front);
    if (spot == _trail.end()) return front.Default();
    auto* button = front.Find(spot->Button);
    if (!button) return front.InsteadOf(spot->Place);
    spot->Place = front.PlaceOf(*button);
    return button;
}

// Gives the marked button, and notices when the mark has come to another one, or to one that was away meanwhile. But
// the next row of a list may be chosen at once.
Engine::Control* KeyNavigator::Follow(const FrontButtons& front) {
    auto* button = Marked(front);
    const auto seen = button ? Sight{front.WindowOf(*button), button->Number(), button->ShownAt()} : Sight();
    const auto before = std::exchange(_seen, seen);
    const bool isNextRow =
        seen.Window == before.Window && FrontButtons::IsChoice(button) && !FrontButtons::IsChosen(button);
    if (seen != before && !isNextRow) _cameAt = _interface.Controls().Time();
    return button;
}

void KeyNavigator::MoveTo(Engine::Control& button, const FrontButtons& front) {
    ScrollIntoSight(button);
    _trail.erase(SpotIn(front), _trail.end());
    if (_trail.size() == RememberedWindows) _trail.erase(_trail.begin());
    _trail.push_back({button.Number(), front.WindowOf(button), button.ScreenArea()});
    _seen = {front.WindowOf(button), button.Number(), button.ShownAt()};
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
