#include "screens/battle/BattleNews.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "constructor/stats/ShipSpecification.h"
#include "engine/Time.h"
#include "services/text/Localization.h"
#include "world/battle/CombatTimer.h"
#include "world/battle/model/CombatModel.h"

using GameDatabase::TimeOutMode;

namespace Screens {
namespace {

constexpr float NewsTime = 5; // seconds
constexpr int LastSeconds = 10;

} // namespace

BattleNews::BattleNews(Engine::Context& scene)
    : Screen(scene),
      _model(scene),
      _timer(scene),
      _localization(scene),
      _clock(scene),
      _shipsBelow(scene.Get<Combat::Scene>()) {
    _created = scene.Get<Combat::ShipCreatedSignal>().Subscribe([this](const Combat::Ship& ship) {
        if (ship.Class() == Combat::UnitClass::Ship && ship.Side() == Combat::UnitSide::Enemy) Announce(ship);
    });
}

void BattleNews::Announce(const Combat::Ship& enemy) {
    const auto& specification = enemy.Specification();
    const auto name = _localization.GetString(specification.Stats.ShipModel().Name);
    const int level = specification.Info.Level;
    _arrival.Set(level > 0 ? _localization.GetString("$EnemyOfLevelArrives", name, level)
                           : _localization.GetString("$EnemyArrives", name));
    _timeLeft = NewsTime;
}

void BattleNews::Tick(float elapsedTime) {
    Screen::Tick(elapsedTime);
    _lines.SetActive(_timer.IsRunning()); // Without a ship in the field, the player is choosing one.
    if (!_timer.IsRunning()) return;
    _shipsBelow.Fade(_lines, elapsedTime);
    _timeLeft -= _clock.Elapsed();
    const bool isNew = _timeLeft > 0;
    const int seconds = _timer.ShownTime();
    _arrival.SetActive(isNew);
    _countdown.SetActive(isNew || seconds <= LastSeconds);
    if (_countdown.IsActive()) _countdown.Set(WhatTheClockMeans());
}

std::string BattleNews::WhatTheClockMeans() const {
    const auto mode = _model.Rules.Rules->TimeOutMode;
    const int seconds = _timer.ShownTime();
    if (mode == TimeOutMode::DrainPlayerHp && _timer.IsOutOfTime()) return _localization.GetString("$TimeIsUp");
    if (seconds <= 0) return "";
    if (mode == TimeOutMode::DrainPlayerHp) return _localization.GetString("$TimeToDrain", seconds);
    return _localization.GetString(_model.EnemyFleet.IsAnyShipLeft() ? "$TimeToNextEnemy" : "$TimeToDraw", seconds);
}

} // namespace Screens
