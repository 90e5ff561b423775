#pragma once

#include "combat/ai/classic/strategies/Strategy.h"
#include "combat/ai/Controller.h"
#include "combat/ai/ShipControls.h"
#include "combat/ai/TargetList.h"
#include "combat/ai/ThreatList.h"
#include "combat/ships/Controls.h"

#include <optional>

namespace Combat::Classic {

// The pilot of a ship: it picks an enemy and a strategy against it, and reconsiders both now and then. As the player's
// autopilot it takes over when nobody else has written the controls for two seconds.
class Computer : public Controller {
public:
    Computer(Ship& ship, int level, bool autopilotMode);

    ControllerStatus Status() const override; // `Idle` while an autopilot waits
    void Update(float deltaTime, const AiOptions&) override;

private:
    static constexpr float EnemyUpdateInterval = 5;
    static constexpr float StrategyUpdateInterval = 10;
    static constexpr float AutoPilotDelay = 2;

    bool WaitForPlayer(float deltaTime);
    void LetGo();
    void UpdateEnemy();
    void UpdateStrategy();
    void Fight(float deltaTime);

    const int _level;
    const bool _autopilotMode;
    const float _attackRange;

    std::shared_ptr<Ship> _enemy;
    std::optional<Strategy> _strategy;
    ThreatList _threats;
    TargetList _targets;
    ShipControls _controls;
    Controls _lastOrders; // of the autopilot
    float _currentTime = 0;
    float _enemyUpdateCooldown = 0;
    float _strategyUpdateCooldown = 0;
    float _autoPilotCooldown = AutoPilotDelay;
};

} // namespace Combat::Classic
