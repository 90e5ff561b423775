#pragma once

#include "combat/ai/classic/strategies/Strategy.h"
#include "combat/ai/Controller.h"
#include "combat/ai/ShipControls.h"
#include "combat/ai/TargetList.h"
#include "combat/ai/ThreatList.h"

#include <optional>

namespace Combat::Classic {

// The pilot of something that a mother ship has launched. It attacks while it has an enemy within reach, and circles
// its mother ship otherwise.
class Minion : public Controller {
public:
    void Update(float deltaTime, const AiOptions&) override;

protected:
    // One that is watchful also sees threats and secondary targets.
    Minion(Ship& ship, bool isWatchful) : Controller(ship), _isWatchful(isWatchful) {}

    virtual Ship* FindEnemy() const = 0;
    virtual bool IsOutOfRange(const Ship&) const { return false; }
    virtual Strategy CreateAttack(const Ship& enemy) const = 0;

private:
    static constexpr float ChangeTargetDelay = 5;
    static constexpr float FindTargetDelay = 0.5f;

    bool CanAttack(const Ship* enemy) const;
    void UpdateEnemy();

    const bool _isWatchful;
    std::shared_ptr<Ship> _enemy;
    std::optional<Strategy> _strategy;
    bool _isAttacking = false;
    ThreatList _threats;
    TargetList _targets;
    ShipControls _controls;
    float _currentTime = 0;
    float _lastUpdateTargetTime = -10; // so that the first step searches
};

} // namespace Combat::Classic
