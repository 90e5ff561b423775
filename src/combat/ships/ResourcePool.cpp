/*
 * The pool is kept as a fraction of its maximum, and spending, damage, repair and recharge all
 * change it through AddFraction, which holds it within 0 to 1. Only a Limited pool reacts to
 * TryTake and Take. Update has to run in each step, or the delay that a spending began doesn't
 * end.
 */
#include "combat/ships/ResourcePool.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Combat {

ResourcePool ResourcePool::Energy(float max, float rechargeRate, float rechargeDelay) {
    ResourcePool pool(Kind::Limited, max);
    pool._rechargeRate = rechargeRate;
    pool._rechargeDelay = rechargeDelay;
    return pool;
}

ResourcePool ResourcePool::HitPoints(float max) {
    return {Kind::Limited, std::max(max, 1.0f)};
}

ResourcePool ResourcePool::Empty() {
    ResourcePool pool(Kind::Empty, 1);
    pool._fraction = 0;
    return pool;
}

ResourcePool ResourcePool::Unlimited() {
    return {Kind::Unlimited, 100};
}

bool ResourcePool::TryTake(float amount) {
    if (_kind != Kind::Limited) return true;
    if (!(_fraction > 0 && _max > 0 && amount <= Value())) return false;
    AddFraction(-amount / _max);
    StartDelay(amount);
    return true;
}

float ResourcePool::Take(float amount) {
    if (_kind != Kind::Limited) return _kind == Kind::Unlimited ? amount : 0;
    StartDelay(amount);
    // With 10 of 50 points left, Take(30) asks for a change of -0.6, gets -0.2 and so answers 10.
    return _max > 0 ? -AddFraction(-amount / _max) * _max : 0;
}

void ResourcePool::Update(float elapsedTime) {
    if (_delay > elapsedTime) {
        _delay -= elapsedTime;
        return;
    }
    // The part of the step that outlasts the delay already recharges: a delay of 0.01 in a step of
    // 0.03 leaves 0.02 seconds.
    if (_max > 0) AddFraction((elapsedTime - _delay) * _rechargeRate / _max);
    _delay = 0;
}

float ResourcePool::AddFraction(float change) {
    if (std::isnan(change)) return 0;
    const float before = std::exchange(_fraction, std::clamp(_fraction + change, 0.0f, 1.0f));
    return _fraction - before;
}

void ResourcePool::StartDelay(float amount) {
    if (amount > 0 && _rechargeRate > 0) _delay = _rechargeDelay;
}

} // namespace Combat
