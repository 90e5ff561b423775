#pragma once

#include "combat/Forward.h"
#include "combat/units/Triggers.h"
#include "common/values/ResourceIds.h"

#include <algorithm>

namespace Combat {

// Something that a ship can switch on: a weapon, a device, a drone bay. It ends when its ship is disposed, and its
// destructor takes back what it has put into the scene.
class System {
public:
    System(int keyBinding, Common::SpriteId controlButtonIcon)
        : _keyBinding(keyBinding),
          _controlButtonIcon(std::move(controlButtonIcon)) {}
    System(const System&) = delete;
    System& operator=(const System&) = delete;
    virtual ~System() = default;

    bool Enabled = true;
    bool Active = false; // The ship decides this anew before each step.

    // Below 0 the system works by itself: at -1 whenever it can, at -2 above 10 % of energy, at -3 above 20 %.
    int KeyBinding() const { return _keyBinding; }
    bool IsAutomatic() const { return _keyBinding < 0; }
    const Common::SpriteId& ControlButtonIcon() const { return _controlButtonIcon; }

    virtual float ActivationCost() const { return 0; }
    virtual bool CanBeActivated() const { return Enabled && _timeFromLastUse >= _maxCooldown; }
    // From 1, just used or disabled, to 0, ready.
    virtual float Cooldown() const {
        if (!Enabled) return 1;
        return _maxCooldown > 0 ? std::clamp((_maxCooldown - _timeFromLastUse) / _maxCooldown, 0.0f, 1.0f) : 0;
    }

    UnitTriggers& Triggers() { return _triggers; }
    virtual void OnDamageTaken() {}

    void UpdatePhysics(float elapsedTime) {
        _timeFromLastUse += elapsedTime;
        OnUpdatePhysics(elapsedTime);
        _triggers.UpdatePhysics(elapsedTime);
    }
    void UpdateView(float elapsedTime) {
        OnUpdateView(elapsedTime);
        _triggers.UpdateView(elapsedTime);
    }

protected:
    virtual void OnUpdatePhysics(float /* elapsedTime */) {} // It runs in every step, active or not.
    virtual void OnUpdateView(float /* elapsedTime */) {}

    float _timeFromLastUse = 3600; // So every system is ready when a battle begins.
    float _maxCooldown = 0;

private:
    int _keyBinding;
    Common::SpriteId _controlButtonIcon;
    UnitTriggers _triggers;
};

} // namespace Combat
