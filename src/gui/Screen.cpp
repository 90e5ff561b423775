#include "gui/Screen.h"

#include "engine/controls/Layout.h"

#include <algorithm>
#include <array>
#include <stdexcept>

namespace Gui {
namespace {

template <class Value, std::size_t count>
Value Choose(const std::array<std::pair<std::string_view, Value>, count>& choices, std::string_view name) {
    for (const auto& [choice, value] : choices)
        if (choice == name) return value;
    throw std::invalid_argument("is no choice");
}

constexpr std::array<std::pair<std::string_view, WindowClass>, 6> Classes = {{
    {"HudElement", WindowClass::HudElement},
    {"TopLevel", WindowClass::TopLevel},
    {"Singleton", WindowClass::Singleton},
    {"Common", WindowClass::Common},
    {"ModalDialog", WindowClass::ModalDialog},
    {"Balloon", WindowClass::Balloon},
}};
constexpr std::array<std::pair<std::string_view, EscapeKeyAction>, 3> EscapeActions = {{
    {"none", EscapeKeyAction::None},
    {"block", EscapeKeyAction::Block},
    {"close", EscapeKeyAction::Close},
}};
constexpr std::array<std::pair<std::string_view, Common::Vector2>, 5> Sides = {{
    {"nowhere", {0, 0}},
    {"left", {-1, 0}},
    {"right", {1, 0}},
    {"top", {0, 1}},
    {"bottom", {0, -1}},
}};

} // namespace

Screen::Screen(Engine::Context& context) : _opened(context), _closed(context) {
    SetActive(false);
}

bool Screen::Apply(std::string_view attribute, std::string_view value, const Engine::Vocabulary& vocabulary) {
    if (attribute == "id")
        _id = value;
    else if (attribute == "class")
        _class = Choose(Classes, value);
    else if (attribute == "escape")
        _escapeAction = Choose(EscapeActions, value);
    else if (attribute == "from")
        _transition.SetSide(Choose(Sides, value));
    else if (attribute == "late")
        _reportsLate = Engine::ToBool(value);
    else if (attribute == "shown")
        _shownFromTheBeginning = Engine::ToBool(value);
    else
        return Form::Apply(attribute, value, vocabulary);
    return true;
}

void Screen::SetEnabled(bool enabled) {
    _isEnabled = enabled;
    SetInteractable(enabled);
}

void Screen::Open(const WindowArgs& args) {
    _exitCode = WindowExitCode::Cancel;
    if (!_isOpen) {
        _isOpen = true;
        _isMoving = true;
        _transition.Show(true);
        SetPointers(true);
        MoveToFront();
        SetActive(true);
        if (!_reportsLate) ReportOpened();
        if (!IsShown() || _shownFromTheBeginning) Finish(); // nobody sees it move, or it was always there
    }
    Opened(args);
}

void Screen::Close(WindowExitCode code) {
    _exitCode = code;
    if (!_isOpen) return;
    _isOpen = false;
    _isMoving = true;
    _transition.Show(false);
    SetPointers(false);
    if (!_reportsLate) ReportClosed();
    if (!IsShown()) Finish();
}

void Screen::ReportOpened() {
    if (!_id.empty()) _opened.Fire(_id);
}

void Screen::ReportClosed() {
    if (!_id.empty()) _closed.Fire(_id, _exitCode);
}

void Screen::Tick(float elapsedTime) {
    if (!_isMoving) return;
    _transition.Tick(elapsedTime);
    if (!_transition.IsRunning()) Finish();
}

// Also when something above it was hidden on the way, so that nothing half open keeps catching fingers.
void Screen::Disabled() {
    if (_isMoving) Finish();
}

void Screen::Finish() {
    _isMoving = false;
    _transition.Finish();
    if (_isOpen) {
        if (_reportsLate) ReportOpened();
    } else {
        SetActive(false);
        if (_reportsLate) ReportClosed();
        Closed();
    }
}

} // namespace Gui
