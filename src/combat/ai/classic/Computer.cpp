#include "combat/ai/classic/Computer.h"

#include "combat/ai/classic/strategies/ShipStrategies.h"
#include "combat/ai/Helpers.h"
#include "combat/ai/ThreatAnalyzer.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "combat/units/TargetSearch.h"

#include <utility>

namespace Combat::Classic {

Computer::Computer(Ship& ship, int level, bool autopilotMode)
    : Controller(ship),
      _level(level),
      _autopilotMode(autopilotMode),
      _attackRange(Helpers::ShipMaxRange(ship)) {}

ControllerStatus Computer::Status() const {
    const auto status = Controller::Status();
    const bool isWaiting = _autopilotMode && _autoPilotCooldown > 0;
    return status == ControllerStatus::Active && isWaiting ? ControllerStatus::Idle : status;
}

void Computer::Update(float deltaTime, const AiOptions&) {
    if (_autopilotMode && WaitForPlayer(deltaTime)) return;

    UpdateEnemy();
    UpdateStrategy();
    if (_strategy) Fight(deltaTime);
    _controls.Apply(_ship); // Without a strategy there are no orders, and the ship coasts.

    if (!_autopilotMode) return;
    _ship.Controls().DataChanged = false; // The autopilot must not take its own orders for the player's.
    _lastOrders = _ship.Controls();
}

bool Computer::WaitForPlayer(float deltaTime) {
    if (std::exchange(_ship.Controls().DataChanged, false)) {
        if (_autoPilotCooldown <= 0) LetGo();
        _autoPilotCooldown = AutoPilotDelay;
    }
    if (_autoPilotCooldown <= 0) return false;
    _autoPilotCooldown -= deltaTime;
    return true;
}

// It takes back its own orders and leaves the player's. Where both are the same, the player's devices write theirs
// again while they are held.
void Computer::LetGo() {
    auto& controls = _ship.Controls();
    if (controls.Throttle() == _lastOrders.Throttle()) controls.SetThrottle(0);
    if (controls.Course() == _lastOrders.Course()) controls.SetCourse(std::nullopt);
    for (int system = 0; system < _lastOrders.Systems().Count(); ++system)
        if (_lastOrders.Systems().GetState(system)) controls.SetSystem(system, false);
    controls.DataChanged = false;
}

void Computer::UpdateEnemy() {
    if (IsActive(_enemy) && _enemyUpdateCooldown > 0) return;
    _enemyUpdateCooldown = EnemyUpdateInterval;
    auto* enemy = GetEnemyForMissile(_ship, 0, _attackRange, 360, /* trueVision */ true, /* ignoreDrones */ true);
    if (enemy != _enemy.get()) _strategy.reset();
    _enemy = Share(enemy);
}

void Computer::UpdateStrategy() {
    if (!_enemy || _level < 0 || (_strategy && _strategyUpdateCooldown > 0)) return;
    const auto type = SelectStrategy(_ship, *_enemy, _level, _ship.Scene().Random());
    _strategy = CreateStrategy(type, _ship, *_enemy, _level);
    _strategyUpdateCooldown = StrategyUpdateInterval;
}

void Computer::Fight(float deltaTime) {
    _threats.Update(deltaTime, _ship, ThreatAnalyzer::IsThreat);
    _targets.Update(deltaTime, _ship, _enemy.get());
    _strategy->Apply({_ship, _enemy.get(), &_targets, &_threats, _currentTime}, _controls);

    _currentTime += deltaTime;
    _enemyUpdateCooldown -= deltaTime;
    _strategyUpdateCooldown -= deltaTime;
}

} // namespace Combat::Classic
