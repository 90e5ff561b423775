#include "world/battle/CombatTimer.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "services/audio/MusicPlayer.h"
#include "world/battle/CombatManager.h"
#include "world/battle/scene/BattleSounds.h"

#include <algorithm>
#include <limits>

using Combat::UnitClass;
using Combat::UnitSide;
using GameDatabase::TimeOutMode;

namespace Game {
namespace {

constexpr int AlarmSeconds = 14; // before a draw

} // namespace

CombatTimer::CombatTimer(Engine::Context& scene)
    : _model(scene),
      _manager(scene),
      _scene(scene),
      _sounds(scene),
      _music(scene) {
    _subscriptions += scene.Get<Combat::ShipCreatedSignal>().Subscribe([this](const Combat::Ship& ship) {
        if (ship.Class() == UnitClass::Ship && ship.Side() == UnitSide::Enemy) ResetTimer();
    });
    _subscriptions += scene.Get<Combat::ShipDestroyedSignal>().Subscribe([this](auto& ship) { OnShipLeft(ship); });
}

void CombatTimer::OnShipLeft(const Combat::Ship& ship) {
    if (ship.Class() != UnitClass::Ship) return;
    const auto mode = _model.Rules.Rules->TimeOutMode;
    const bool isInExtension = mode == TimeOutMode::CallNextEnemyOrDraw && !_model.EnemyFleet.IsAnyShipLeft();
    if (ship.Side() == UnitSide::Enemy && !isInExtension) ResetTimer();
    if (ship.Side() == UnitSide::Player && mode == TimeOutMode::DrainPlayerHp) ResetTimer();
}

int CombatTimer::SecondsToLimit() const {
    return _model.Rules.TimeLimit - static_cast<int>(_elapsedTime);
}

int CombatTimer::TimeLeft() const {
    return std::max(SecondsToLimit(), 0);
}

void CombatTimer::Tick(float elapsedTime) {
    _elapsedTime += elapsedTime;
    _shownTime = 0;
    _isRunning = !_manager.IsOver() && _model.PlayerFleet.Count(ShipStatus::Active) > 0 &&
                 _model.EnemyFleet.Count(ShipStatus::Active) > 0;
    SetAlarm(_isRunning && _model.Rules.TimeLimit > 0 && EnforceLimit(elapsedTime));
}

bool CombatTimer::EnforceLimit(float elapsedTime) {
    switch (_model.Rules.Rules->TimeOutMode) {
    case TimeOutMode::CallNextEnemy:
        if (_manager.CanCallNextEnemy()) CountDownToNextEnemy();
        return false;
    case TimeOutMode::DrainPlayerHp: return CountDownToDrain(elapsedTime);
    case TimeOutMode::CallNextEnemyOrDraw:
        if (!_model.EnemyFleet.IsAnyShipLeft()) return CountDownToDraw();
        CountDownToNextEnemy();
        return false;
    }
    _shownTime = TimeLeft();
    return false;
}

void CombatTimer::CountDownToNextEnemy() {
    _shownTime = TimeLeft();
    if (_shownTime > 0 || !_manager.CanCallNextEnemy()) return;
    _manager.CallNextEnemy();
    ResetTimer();
}

// For each full second over time, the ship loses one more percent a second.
bool CombatTimer::CountDownToDrain(float elapsedTime) {
    _shownTime = TimeLeft();
    if (_shownTime > 0) return false;
    if (auto* ship = _scene.PlayerShip()) {
        const float percent = elapsedTime * static_cast<float>(-SecondsToLimit());
        for (auto* pool : {&ship->Stats().Armor, &ship->Stats().Shield}) pool->Take(percent * pool->MaxValue() / 100);
    }
    return true;
}

// The enemy has no reserve, so the time is extended by twice the limit.
bool CombatTimer::CountDownToDraw() {
    const auto seconds = SecondsToLimit() + 2 * static_cast<std::int64_t>(_model.Rules.TimeLimit);
    _shownTime = static_cast<int>(std::clamp<std::int64_t>(seconds, 0, std::numeric_limits<int>::max()));
    if (_shownTime > 0) return _shownTime <= AlarmSeconds;
    _manager.Exit();
    return false;
}

void CombatTimer::SetAlarm(bool isOn) {
    if (isOn == IsOutOfTime()) return;
    if (isOn) {
        _music.Stop();
        _alarm.emplace(_sounds).Play(BattleSounds::Alarm);
    } else {
        _alarm.reset();
        if (!_manager.IsOver()) _music.Play(Services::AudioTrackType::Combat);
    }
}

} // namespace Game
