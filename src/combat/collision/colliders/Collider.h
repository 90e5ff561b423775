#pragma once

#include "combat/Forward.h"

#include <memory>

namespace Combat {

// Finds the units that its unit touches and reports each contact to `ProcessCollision`.
class Collider {
public:
    explicit Collider(Combat::Unit& unit) : _unit(unit) {}
    Collider(const Collider&) = delete;
    Collider& operator=(const Collider&) = delete;
    virtual ~Collider() = default;

    std::shared_ptr<Combat::Unit> Source; // Neither this unit nor what it owns is ever reported.
    bool OneHitOnly = false;              // A contact that goes on is not reported again.

    Combat::Unit& Unit() const { return _unit; }
    bool Enabled() const { return _isEnabled; }
    virtual void SetEnabled(bool isEnabled) { _isEnabled = isEnabled; }
    float MaxRange() const { return _maxRange; } // of a ray or of a searched circle
    virtual void SetMaxRange(float range) { _maxRange = range; }

    Combat::Unit* ActiveCollision() const { return _activeCollision.get(); }
    virtual Combat::Unit* ActiveTrigger() const { return ActiveCollision(); }
    Combat::Unit* LastCollision() const { return _lastCollision.get(); }
    Vector2 LastContactPoint() const { return _lastContactPoint; }
    virtual float StuckTime() const { return 0; } // for how long it has pressed against the active collision

    virtual void FollowBody() {}
    virtual void UpdatePhysics(float elapsedTime) = 0;

protected:
    bool IsValid(const Combat::Unit& other) const;

    Combat::Unit& _unit;
    std::shared_ptr<Combat::Unit> _activeCollision;
    std::shared_ptr<Combat::Unit> _lastCollision;
    Vector2 _lastContactPoint;

private:
    bool _isEnabled = true;
    float _maxRange = 0;
};

} // namespace Combat
