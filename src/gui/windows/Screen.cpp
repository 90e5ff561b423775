#include "gui/windows/Screen.h"

#include "engine/controls/layout/Layout.h"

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

} // namespace

Screen::Screen(Engine::Context& context) : _opened(context), _closed(context) {
    SetActive(false);
    _transition.OnFinished = [this] { Finished(); };
    _transition.OnTimeOut = [this] { Close(WindowExitCode::Cancel); };
}

bool Screen::Apply(std::string_view attribute, std::string_view value, const Engine::Vocabulary& vocabulary) {
    if (attribute == "id")
        _id = value;
    else if (attribute == "class")
        _class = Choose(Classes, value);
    else if (attribute == "escape")
        _escapeAction = Choose(EscapeActions, value);
    else if (attribute == "reports-late") {
        _reportsOpeningLate = value.find("open") != value.npos;
        _reportsClosingLate = value.find("close") != value.npos;
    } else if (attribute == "shown")
        _shownFromTheBeginning = Engine::ToBool(value);
    else if (attribute == "open-sound")
        _openSound = value;
    else if (attribute == "close-sound")
        _closeSound = value;
    else
        return _transition.Apply(attribute, value) || Form::Apply(attribute, value, vocabulary);
    return true;
}

void Screen::SetEnabled(bool enabled) {
    if (!Changes(_isEnabled, enabled)) return;
    SetInteractable(enabled);
    if (IsVisible()) Activated(enabled);
}

void Screen::Open(const WindowArgs& args) {
    _exitCode = WindowExitCode::Cancel;
    const bool wasAlwaysThere = _shownFromTheBeginning && Number() == 0;
    if (_transition.Show(true)) {
        MoveToFront();
        if (wasAlwaysThere) _transition.Finish();
        Activated(_isEnabled);
        if (!_reportsOpeningLate) ReportOpened();
    }
    _transition.RestartTime();
    Opened(args);
}

void Screen::Close(WindowExitCode code) {
    _exitCode = code;
    if (!_transition.Show(false)) return;
    Activated(false);
    if (!_reportsClosingLate) ReportClosed();
}

void Screen::ReportOpened() {
    if (_id.empty()) return;
    if (!IsPanel()) Play(_openSound);
    _opened.Fire(_id);
}

void Screen::ReportClosed() {
    if (_id.empty()) return;
    _closed.Fire(_id, _exitCode);
    if (!IsPanel()) Play(_closeSound);
}

void Screen::Finished() {
    if (IsVisible()) {
        if (_reportsOpeningLate) ReportOpened();
    } else {
        if (_reportsClosingLate) ReportClosed();
        Closed();
    }
}

} // namespace Gui
