#pragma once

#include "common/Signal.h"
#include "engine/Context.h"

#include <cstdint>

namespace Engine {
class Time;
}
namespace Session {
class SessionData;
}

namespace Game {

// The time that the player has spent in the game itself, without menus and editors. Quests go by this clock.
class GameTime : public Engine::Service {
public:
    explicit GameTime(Engine::Context& context);
    void Tick(float elapsedTime) override;

    std::int64_t TotalPlayTime() const { return _totalPlayTime; } // in ticks
    void Save();                                                  // into the session

private:
    Session::SessionData& _session;
    const Engine::Time& _time;
    bool _isPaused = false;
    std::int64_t _totalPlayTime = 0;
    Common::Subscriptions _subscriptions;
};

} // namespace Game
