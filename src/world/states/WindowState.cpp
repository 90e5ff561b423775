#include "world/states/WindowState.h"

#include <utility>

namespace Game {

WindowState::WindowState(Engine::Context& context, Setup setup)
    : GameState(context),
      _windows(context),
      _setup(std::move(setup)) {}

// Without a window to close, the game would stand still for ever. The state leaves a frame later, because the one below
// may ask for the same window again at once.
void WindowState::Update(float) {
    if (_lacksWindow && IsActive()) Unload();
}

void WindowState::OpenWindow() {
    // A window may outlive its state, and it reports that it has closed when its scene ends.
    const auto onClosed = [this, alive = weak_from_this()](Gui::WindowExitCode code) {
        if (const auto state = alive.lock()) OnWindowClosed(code);
    };
    try {
        _windows.OpenWindow(_setup.Window, _setup.Prepare ? _setup.Prepare() : Gui::WindowArgs(), onClosed);
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
        _lacksWindow = true;
    }
}

void WindowState::OnWindowClosed(Gui::WindowExitCode code) {
    if (Condition() == GameStateCondition::Suspended)
        throw BadGameStateException(_setup.Window + " has closed under another state");
    if (!IsActive()) return;

    Unload();
    if (const auto action = std::exchange(_setup.OnClosed, {})) action(code);
}

} // namespace Game
