#include "services/Application.h"

#include "engine/Time.h"
#include "services/GameSettings.h"

namespace Services {

Application::Application(Engine::Context& context)
    : _time(context),
      _settings(context),
      _gamePaused(context),
      _activated(context) {}

bool Application::IsActive() const {
    return !_inBackground && (_focused || _settings.RunInBackground);
}

Application::Pause& Application::Pause::operator=(Pause&& other) noexcept {
    End();
    _application = std::exchange(other._application, nullptr);
    _id = other._id;
    return *this;
}

void Application::Pause::End() {
    auto* application = std::exchange(_application, nullptr);
    if (application && application->_pauses.erase(_id) && application->_pauses.empty()) application->ApplyPause();
}

Application::Pause Application::RequestPause() {
    _pauses.insert(++_lastPause);
    if (_pauses.size() == 1) ApplyPause();
    return Pause(*this, _lastPause);
}

void Application::OnFocusChanged(bool focused) {
    if (focused == _focused) return;
    _focused = focused;
    _activated.Fire(IsActive());
    ApplyPause();
}

void Application::OnBackgroundChanged(bool inBackground) {
    if (inBackground == _inBackground) return;
    _inBackground = inBackground;
    _activated.Fire(IsActive());
    ApplyPause();
}

void Application::ApplyPause() {
    _time.SetScale(Paused() ? 0 : 1);
    _gamePaused.Fire(Paused());
}

} // namespace Services
