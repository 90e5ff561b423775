/*
 * Works out from fingers, time and cooldown whether the button fires. Apart from the reset in
 * Disabled, each change of state goes through UpdateState, which derives the firing flag and the
 * shine and calls OnChanged only when the flag flips. Pressed and Released handle taps, Tick ends
 * the wait for a second tap, and SetCooldown can break a lock.
 */
#include "gui/touch/ActionButton.h"

#include "engine/Time.h"

namespace Gui {
namespace {

constexpr float DoubleTapInterval = 0.3f;    // seconds
constexpr float UnlockIfOnCooldownAfter = 2; // seconds
constexpr float SmallestCooldown = 0.01f;

} // namespace

bool ActionButton::IsWithinDoubleTap() const {
    return _sinceRelease < DoubleTapInterval;
}

void ActionButton::Pressed() {
    // A later press ends the lock, yet firing goes on until release, because the finger already
    // counts as held. A third quick tap leaves the lock alone.
    UpdateState(_state == State::Locked && !IsWithinDoubleTap() ? State::Normal : _state);
}

void ActionButton::Released(bool isCancelled) {
    if (isCancelled) return UpdateState(_state); // That was no tap.

    auto state = _state;
    if (EnableDoubleTaps && (state == State::Normal || state == State::CanBeLocked)) {
        // Time runs from the previous release: releases at 1.0 and 1.2 s lock, those at 1.0 and
        // 1.4 s don't. The comparison must come before the reset below.
        if (IsWithinDoubleTap())
            state = State::Locked;
        else if (!ReleaseImmediately)
            state = State::CanBeLocked;
    }
    _sinceRelease = 0;
    UpdateState(state);
}

void ActionButton::Tick(float elapsedTime) {
    _sinceRelease += elapsedTime;
    if (_state == State::CanBeLocked && !IsWithinDoubleTap()) UpdateState(State::Normal);
}

void ActionButton::SetCooldown(float cooldown) {
    const bool isReady = cooldown <= SmallestCooldown;
    if (Changes(_cooldown, isReady ? 0 : cooldown)) ShowCharge();
    // Each call adds one fixed step, whatever time has really passed.
    _timeOnCooldown = isReady ? 0 : _timeOnCooldown + Engine::Time::FixedStep;
    if (isReady) return SetEnabled(true);
    if (_state == State::Locked && _timeOnCooldown >= UnlockIfOnCooldownAfter) SetEnabled(false);
}

void ActionButton::SetEnabled(bool enabled) {
    if (enabled != IsEnabled()) UpdateState(enabled ? State::Normal : State::Disabled);
}

void ActionButton::Unlock() {
    if (_state == State::Locked || _state == State::CanBeLocked) UpdateState(State::Normal);
}

void ActionButton::UpdateState(State state) {
    _state = state;
    // Locked and CanBeLocked fire without a finger, Normal needs one, and Disabled never fires.
    const bool isFiring = state == State::Normal ? IsHeld() : IsEnabled();
    if (state == State::Locked)
        SetShine(Shine::Locked);
    else if (state == State::Disabled)
        SetShine(Shine::Disabled);
    else
        SetShine(isFiring ? Shine::Pressed : Shine::Normal);
    if (!Changes(_isFiring, isFiring)) return;
    // This must follow the new flag, since Charge() counts as full while firing.
    ShowCharge();
    if (OnChanged) OnChanged(isFiring);
}

void ActionButton::ShowCharge() {
    constexpr float RechargingOpacity = 0.5f;
    Icon().SetOpacity(Charge() < 1 ? RechargingOpacity : 1);
    NeedPaint();
}

void ActionButton::Disabled() {
    RoundControl::Disabled();
    _state = State::Normal;
    _isFiring = false;
    _cooldown = _timeOnCooldown = 0;
    ShowCharge();
}

} // namespace Gui
