#include "combat/ai/classic/Minion.h"

#include "combat/ai/classic/strategies/DroneStrategies.h"
#include "combat/ai/ThreatAnalyzer.h"
#include "combat/ships/Ship.h"

namespace Combat::Classic {

void Minion::Update(float deltaTime, const AiOptions&) {
    _currentTime += deltaTime;
    UpdateEnemy();

    Context context(_ship, _enemy.get(), nullptr, nullptr, _currentTime);
    if (_isWatchful) {
        _threats.Update(deltaTime, _ship, ThreatAnalyzer::IsThreat);
        _targets.Update(deltaTime, _ship, _enemy.get());
        context.Threats = &_threats;
        context.Targets = &_targets;
    }
    _strategy->Apply(context, _controls);
    _controls.Apply(_ship);
}

bool Minion::CanAttack(const Ship* enemy) const {
    return IsActive(enemy) && !IsOutOfRange(*enemy);
}

void Minion::UpdateEnemy() {
    if (_currentTime - _lastUpdateTargetTime < (CanAttack(_enemy.get()) ? ChangeTargetDelay : FindTargetDelay)) return;

    auto* enemy = FindEnemy();
    const bool hasChanged = !_strategy || enemy != _enemy.get();
    const bool canAttack = CanAttack(enemy);
    // An enemy may be found just before it comes into range, so the attack doesn't wait for another one.
    if (hasChanged || (canAttack && !_isAttacking)) {
        _strategy = canAttack ? CreateAttack(*enemy) : PassiveDrone(_ship);
        _isAttacking = canAttack;
    }
    _enemy = Share(enemy);
    _lastUpdateTargetTime = _currentTime;
}

} // namespace Combat::Classic
