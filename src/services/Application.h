#pragma once

#include "common/Signal.h"
#include "engine/Context.h"

#include <set>
#include <utility>

namespace Engine {
class Time;
}

namespace Services {

class GameSettings;

struct GamePausedSignal : Common::Signal<bool> {}; // fired whenever it is worked out anew, changed or not
struct AppActivatedSignal : Common::Signal<bool> {};

// Joins the two reasons for a pause: the program is not in front, and somebody in the game asked for one.
class Application : public Engine::Service {
public:
    explicit Application(Engine::Context& context);
    void Initialize() override { ApplyPause(); }

    // Without the focus a desktop program may go on when the player wants that; in the background it never does.
    bool IsActive() const;
    bool Paused() const { return !_pauses.empty() || !IsActive(); }

    // Keeps the game paused for as long as it lives, so that nothing can pause it for ever.
    class Pause {
    public:
        Pause() = default;
        Pause(Pause&& other) noexcept : _application(std::exchange(other._application, nullptr)), _id(other._id) {}
        Pause& operator=(Pause&& other) noexcept;
        ~Pause() { End(); }
        void End();

    private:
        friend Application;
        Pause(Application& application, int id) : _application(&application), _id(id) {}
        Application* _application = nullptr;
        int _id = 0;
    };
    [[nodiscard]] Pause RequestPause();

    void OnFocusChanged(bool focused);
    void OnBackgroundChanged(bool inBackground);

private:
    void ApplyPause();

    Engine::Time& _time;
    GameSettings& _settings;
    GamePausedSignal& _gamePaused;
    AppActivatedSignal& _activated;

    std::set<int> _pauses;
    int _lastPause = 0;
    bool _inBackground = false;
    bool _focused = true;
};

} // namespace Services
