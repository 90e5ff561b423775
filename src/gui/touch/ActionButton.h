#pragma once

#include "gui/touch/RoundControl.h"

#include <functional>
#include <limits>

namespace Gui {

// Fires a weapon or a device while it is held, and shows its cooldown. A double tap locks it on until the next tap, or
// until its system has not been ready for two seconds.
class ActionButton : public RoundControl {
public:
    using RoundControl::RoundControl;

    std::function<void(bool isFiring)> OnChanged;
    bool EnableDoubleTaps = false;
    bool ReleaseImmediately = false; // Otherwise it fires on after a tap for as long as a second tap may come.

    void SetCooldown(float cooldown); // from 1, just used, to 0, ready; call it once a frame
    bool IsFiring() const { return _isFiring; }
    bool IsLocked() const { return _state == State::Locked; }
    bool IsEnabled() const { return _state != State::Disabled; }
    void SetEnabled(bool enabled);
    void Unlock(); // It stops firing, unless a finger holds it.

protected:
    void Pressed() override;
    void Released(bool isCancelled) override;
    void Disabled() override;
    void Tick(float elapsedTime) override;
    float Charge() const override { return _isFiring ? 1 : 1 - _cooldown; }

private:
    enum class State { Normal, Locked, CanBeLocked, Disabled };

    void UpdateState(State state);
    void ShowCharge();
    bool IsWithinDoubleTap() const;

    State _state = State::Normal;
    bool _isFiring = false;
    float _sinceRelease = std::numeric_limits<float>::infinity();
    float _cooldown = 0;
    float _timeOnCooldown = 0;
};

} // namespace Gui
