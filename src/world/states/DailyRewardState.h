#pragma once

#include "world/states/WindowState.h"

namespace Game {

// Grants the day's gift, and then shows it over the main menu.
class DailyRewardState : public WindowState {
public:
    explicit DailyRewardState(Engine::Context& context);

private:
    Common::Subscription _exit;
};

} // namespace Game
