#include "combat/ai/classic/policies/Conditions.h"

#include "combat/ai/Helpers.h"
#include "combat/ai/ThreatList.h"
#include "combat/ships/Ship.h"

#include <algorithm>
#include <cmath>

namespace Combat::Classic {

Condition AlwaysTrue() {
    return [](const Context&) { return true; };
}

Condition Not(Condition condition) {
    return [condition = std::move(condition)](const Context& context) { return !condition(context); };
}

Condition All(std::vector<Condition> conditions) {
    return [conditions = std::move(conditions)](const Context& context) {
        return std::ranges::all_of(conditions, [&](const Condition& condition) { return condition(context); });
    };
}

Condition Any(std::vector<Condition> conditions) {
    return [conditions = std::move(conditions)](const Context& context) {
        return std::ranges::any_of(conditions, [&](const Condition& condition) { return condition(context); });
    };
}

Condition AnyNot(std::vector<Condition> conditions) {
    return Not(All(std::move(conditions)));
}

Condition None(std::vector<Condition> conditions) {
    return Not(Any(std::move(conditions)));
}

Condition IsFlagSet(State<bool> flag) {
    return [flag](const Context&) { return *flag; };
}

Condition IsFlagNotSet(State<bool> flag) {
    return [flag](const Context&) { return !*flag; };
}

Condition LessTimePassed(State<float> startTime, float interval) {
    return [=](const Context& context) { return context.CurrentTime - *startTime < interval; };
}

Condition MoreTimePassed(State<float> startTime, float interval) {
    return [=](const Context& context) { return context.CurrentTime - *startTime > interval; };
}

Condition Awake(int wakeTimePercentage) {
    constexpr float Cycle = 5;
    const float wakeTime = std::clamp(static_cast<float>(wakeTimePercentage) / 100, 0.0f, 1.0f) * Cycle;
    return [=](const Context& context) { return std::fmod(context.CurrentTime, Cycle) <= wakeTime; };
}

Condition HasThreats(float timeToHit) {
    return [=](const Context& context) { return context.Threats && context.Threats->TimeToHit() <= timeToHit; };
}

Condition HasEnergy(float fraction) {
    return [=](const Context& context) {
        const float capacity = context.Ship.Stats().Energy.MaxValue();
        return capacity > 0 && context.UnusedEnergy / capacity > fraction;
    };
}

Condition EnergyRecharged(float min, float max, State<bool> isRecharging) {
    return [=](const Context& context) {
        const float energy = context.Ship.Stats().Energy.Percentage();
        if (energy <= min)
            *isRecharging = true;
        else if (energy >= max)
            *isRecharging = false;
        return !*isRecharging;
    };
}

Condition HitPointsBetween(float min, float max) {
    return [=](const Context& context) {
        const float armor = context.Ship.Stats().Armor.Percentage();
        return armor >= min && armor <= max;
    };
}

Condition DistanceBetween(float min, float max) {
    return [=](const Context& context) {
        const float distance = Helpers::Distance(context.Ship, *context.Enemy);
        return distance >= min && distance < max;
    };
}

Condition IsEnemyHostile() {
    return [](const Context& context) { return !IsAlly(context.Ship, *context.Enemy); };
}

Condition CanCatch() {
    return [](const Context& context) {
        const auto& enemy = context.Enemy->Body();
        const auto direction = Normalized(enemy.Position() - context.Ship.Body().Position());
        return Dot(enemy.Velocity(), direction) < 0.9f * context.Ship.Engine().MaxVelocity();
    };
}

Condition EnemyHasEnergy(float fraction) {
    return [=](const Context& context) { return context.Enemy->Stats().Energy.Percentage() > fraction; };
}

Condition DroneOutOfRange(float range) {
    return [=](const Context& context) {
        const auto* owner = context.Ship.Owner();
        return IsActive(owner) && Helpers::Distance(context.Ship, *owner) > range;
    };
}

Condition DroneTargetOutOfRange(float range) {
    return [=](const Context& context) {
        const auto* owner = context.Ship.Owner();
        return IsActive(owner) && Helpers::Distance(*context.Enemy, *owner) > range;
    };
}

Condition MothershipRetreated() {
    return [](const Context& context) {
        const auto* owner = context.Ship.Owner();
        return owner && owner->State() == UnitState::Inactive;
    };
}

} // namespace Combat::Classic
