#pragma once

#include "engine/controls/layout/Groups.h"
#include "gui/windows/Screen.h"
#include "screens/battle/hud/ShipsBelow.h"

namespace Engine {
class Time;
}
namespace Game {
class CombatModel;
class CombatTimer;
} // namespace Game
namespace Services {
class Localization;
}

namespace Screens {

// Says below the battle's clock who has just arrived, and what happens when the time is up.
class BattleNews : public Gui::Screen {
public:
    explicit BattleNews(Engine::Context& scene);

protected:
    void Tick(float elapsedTime) override;

private:
    void Announce(const Combat::Ship& enemy);
    std::string WhatTheClockMeans() const; // It is empty when the clock shows nothing.

    const Game::CombatModel& _model;
    const Game::CombatTimer& _timer;
    const Services::Localization& _localization;
    const Engine::Time& _clock;
    const ShipsBelow _shipsBelow;
    float _timeLeft = 0; // of the latest news
    Engine::Column _lines{*this, "Lines"};
    Text _arrival{*this, "Arrival"};
    Text _countdown{*this, "Countdown"};
    Common::Subscription _created;
};

} // namespace Screens
