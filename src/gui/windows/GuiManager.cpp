#include "gui/windows/GuiManager.h"

#include "common/Trace.h"
#include "engine/Guard.h"
#include "engine/input/Input.h"
#include "engine/Time.h"

#include <algorithm>
#include <stdexcept>

namespace Gui {
namespace {

constexpr auto Question = "ConfirmationDialog", BuyQuestion = "BuyConfirmationDialog";

} // namespace

GuiManager::GuiManager(Engine::Context& context) : _input(context), _time(context), _escapeKeyPressed(context) {
    _subscriptions += context.Get<WindowOpenedSignal>().Subscribe([this](const std::string& id) { OnOpened(id); });
    _subscriptions += context.Get<WindowClosedSignal>().Subscribe(
        [this](const std::string& id, WindowExitCode code) { OnClosed(id, code); });
}

GuiManager::~GuiManager() {
    _windows.clear();
    _active.clear();
    _queued.clear();
    for (const auto& waiting : std::exchange(_closeActions, {}))
        Engine::Guard([&] { waiting.second(WindowExitCode::Cancel); },
                      [&] { return Common::TypeName(waiting.second.target_type()); });
}

void GuiManager::Register(std::span<Window* const> windows) {
    for (auto* window : windows) {
        if (!_windows.emplace(window->Id(), window).second)
            throw std::logic_error("Window already exists - " + window->Id());
        if (window->IsVisible()) _active.push_back(window);
    }
}

void GuiManager::Unregister(std::span<Window* const> windows) {
    for (auto* window : windows) {
        _windows.erase(window->Id());
        std::erase(_active, window);
        std::erase(_queued, window);
        RunCloseAction(*window, WindowExitCode::Cancel);
    }
}

Window* GuiManager::FindWindow(std::string_view id) const {
    const auto found = _windows.find(id);
    return found == _windows.end() ? nullptr : found->second;
}

bool GuiManager::IsAnyOpen(WindowClass kind) const {
    return std::ranges::any_of(_active, [kind](const Window* window) { return window->Class() == kind; });
}

void GuiManager::OpenWindow(std::string_view id, const WindowArgs& args, CloseAction onClose) {
    auto* window = FindWindow(id);
    if (!window) throw std::invalid_argument("There is no window " + std::string(id));
    if (onClose && !_closeActions.emplace(window, std::move(onClose)).second)
        Common::EngineLog().LogWarning("Window already opened with another onclose action - " + std::string(id));
    window->Open(args);
}

// The window is on the screen already; here it turns out whether it may stay.
void GuiManager::OnOpened(const std::string& id) {
    auto* opened = FindWindow(id);
    if (!opened) throw std::logic_error("invalid window id: " + id);
    bool enabled = true;
    std::vector<Window*> toClose;
    for (auto* other : std::vector(_active)) {
        if (other == opened) continue;
        if (CantBeOpenedDueTo(opened->Class(), other->Class())) return opened->Close(WindowExitCode::Cancel);
        if (MustBeClosedDueTo(other->Class(), opened->Class())) {
            toClose.push_back(other);
            continue;
        }
        if (MustBeDisabledDueTo(other->Class(), opened->Class())) other->SetEnabled(false);
        if (MustBeDisabledDueTo(opened->Class(), other->Class())) enabled = false;
    }
    opened->SetEnabled(enabled);
    if (std::ranges::find(_active, opened) == _active.end()) _active.push_back(opened);
    for (auto* window : toClose) window->Close(WindowExitCode::Cancel);
}

void GuiManager::OnClosed(const std::string& id, WindowExitCode code) {
    auto* window = FindWindow(id);
    if (!window) return;
    std::erase(_active, window);
    UpdateEnabled();
    OpenQueued(); // first, since the action may open a dialog, and that stands over them
    RunCloseAction(*window, code);
    const bool isStillHere = FindWindow(id) == window; // the action may have ended its scene
    if (isStillHere && code != WindowExitCode::Ok && MustBeOpenedAutomatically(window->Class())) Queue(*window);
    OpenQueued();
}

void GuiManager::RunCloseAction(Window& window, WindowExitCode code) {
    if (const auto action = _closeActions.extract(&window)) action.mapped()(code);
}

void GuiManager::UpdateEnabled() {
    for (auto* window : std::vector(_active)) // one that answers again may open and close others
        window->SetEnabled(std::ranges::none_of(_active, [window](const Window* other) {
            return other != window && MustBeDisabledDueTo(window->Class(), other->Class());
        }));
}

void GuiManager::Queue(Window& window) {
    std::erase_if(_queued, [&](const Window* queued) {
        return queued == &window || MustBeClosedDueTo(queued->Class(), window.Class());
    });
    _queued.push_back(&window);
}

void GuiManager::OpenQueued() {
    const auto canOpen = [this](const Window* window) {
        return std::ranges::none_of(_active, [window](const Window* active) {
            return CantBeOpenedDueTo(window->Class(), active->Class()) ||
                   MustBeClosedDueTo(window->Class(), active->Class());
        });
    };
    for (int round = 0; _autoWindowsAllowed; ++round) {
        if (round == 100) throw std::logic_error("Windows close each other without end");
        const auto next = std::ranges::find_if(_queued, canOpen);
        if (next == _queued.end()) return;
        auto* window = *next;
        _queued.erase(next);
        if (!window->IsVisible()) window->Open(WindowArgs());
    }
}

void GuiManager::SetAutoWindowsAllowed(bool allowed) {
    if (allowed == _autoWindowsAllowed) return;
    _autoWindowsAllowed = allowed;
    if (allowed) OpenQueued();
}

void GuiManager::CloseAllWindows(const std::function<bool(const Window&)>& which) {
    const bool allowed = _autoWindowsAllowed;
    _autoWindowsAllowed = false;
    try {
        for (auto* window : std::vector(_active))
            if (!which || which(*window)) window->Close(WindowExitCode::Cancel);
    } catch (...) {
        _autoWindowsAllowed = allowed;
        throw;
    }
    SetAutoWindowsAllowed(allowed);
}

void GuiManager::ShowMessage(const std::string& message) {
    OpenWindow("ShowMessageWindow", WindowArgs(message));
}

void GuiManager::ShowMessageBox(const std::string& message) {
    OpenWindow("MessageBoxWindow", WindowArgs(message));
}

void GuiManager::ShowConfirmationDialog(const std::string& message, std::function<void()> action) {
    Ask(Question, WindowArgs(message), std::move(action));
}

void GuiManager::ShowBuyConfirmationDialog(const std::string& message, const Common::Price& price,
                                           std::function<void()> action) {
    Ask(BuyQuestion, WindowArgs(message, price), std::move(action));
}

// An answer belongs to the question that the player reads, not to one that stood there before.
void GuiManager::Ask(const char* dialog, const WindowArgs& args, std::function<void()> action) {
    _closeActions.erase(FindWindow(dialog));
    OpenWindow(dialog, args, [action = std::move(action)](WindowExitCode code) {
        if (code == WindowExitCode::Ok) action();
    });
}

void GuiManager::CancelQuestions() {
    for (const auto* id : {Question, BuyQuestion}) {
        auto* dialog = FindWindow(id);
        _closeActions.erase(dialog);
        if (dialog && dialog->IsVisible()) dialog->Close(WindowExitCode::Cancel);
    }
}

void GuiManager::Tick(float) {
    if (!_input.WasPressed(Engine::Input::Escape)) return;
    _input.Use(Engine::Input::Escape);
    Escape();
}

// Half of a double press still closes a window, but doesn't lead on from the star map to the main menu.
void GuiManager::Escape() {
    const double now = _time.UnscaledSinceStart();
    const bool isDouble = now - std::exchange(_escapedAt, now) < Engine::Input::DoublePressTime;
    Window* foremost = nullptr;
    for (auto* window : _active) {
        if (window->EscapeAction() == EscapeKeyAction::Block) return;
        if (window->EscapeAction() != EscapeKeyAction::Close || !window->IsEnabled()) continue;
        if (!foremost || HasHigherClosePriority(window->Class(), foremost->Class())) foremost = window;
    }
    if (foremost) // A panel that is cancelled comes back.
        foremost->Close(MustBeOpenedAutomatically(foremost->Class()) ? WindowExitCode::Ok : WindowExitCode::Cancel);
    else if (!isDouble)
        _escapeKeyPressed.Fire();
}

} // namespace Gui
