#pragma once

#include "combat/Flags.h"

#include <functional>
#include <memory>
#include <vector>

namespace Combat {

// What has just happened to a unit or to one of a ship's systems.
enum class ConditionType : unsigned {
    None = 0,
    OnDestroy = 1,
    OnHit = 2,
    OnActivate = 4,
    OnDeactivate = 8,
    OnRemainActive = 16,
    OnDischarge = 32,
};
template <> inline constexpr bool IsFlagSet<ConditionType> = true;

// Whether every bit of `condition` is among the flags. `None` matches nothing.
constexpr bool Matches(ConditionType flags, ConditionType condition) {
    return condition != ConditionType::None && Contains(flags, condition);
}

// Something that starts on a condition and may then run for a while: a flash, a sound, a repair bot.
class Trigger {
public:
    explicit Trigger(ConditionType condition) : Condition(condition) {}
    virtual ~Trigger() = default;

    const ConditionType Condition; // With `None` it runs from the start.

    virtual bool Invoke(ConditionType) { return true; }            // It answers whether it runs now.
    virtual bool Update(float /* elapsedTime */) { return false; } // It answers whether it goes on.
};

// A trigger that does its work at once and doesn't run on.
std::unique_ptr<Trigger> InstantTrigger(ConditionType condition, std::function<void()> run);

// The triggers of a unit or of a system. Effects run once a frame, actions once a physics step.
class UnitTriggers {
public:
    // A missing trigger is ignored.
    void AddEffect(std::unique_ptr<Trigger> effect) { Add(_effects, std::move(effect)); }
    void AddAction(std::unique_ptr<Trigger> action) { Add(_actions, std::move(action)); }
    // For what is done at once and doesn't run on.
    void AddEffect(ConditionType condition, std::function<void()> effect);
    void AddAction(ConditionType condition, std::function<void()> action);

    void Invoke(ConditionType condition); // first the effects, then the actions
    void UpdatePhysics(float elapsedTime) { Update(_actions, elapsedTime); }
    void UpdateView(float elapsedTime) { Update(_effects, elapsedTime); }

private:
    struct Entry {
        std::unique_ptr<Combat::Trigger> Trigger;
        bool IsRunning;
    };

    static void Add(std::vector<Entry>& entries, std::unique_ptr<Trigger> trigger);
    static void Update(std::vector<Entry>& entries, float elapsedTime);

    std::vector<Entry> _effects;
    std::vector<Entry> _actions;
};

} // namespace Combat
