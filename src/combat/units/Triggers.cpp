#include "combat/units/Triggers.h"

namespace Combat {
namespace {

class Instant : public Trigger {
public:
    Instant(ConditionType condition, std::function<void()> run) : Trigger(condition), _run(std::move(run)) {}

    bool Invoke(ConditionType) override {
        _run();
        return false;
    }

private:
    std::function<void()> _run;
};

} // namespace

std::unique_ptr<Trigger> InstantTrigger(ConditionType condition, std::function<void()> run) {
    return std::make_unique<Instant>(condition, std::move(run));
}

void UnitTriggers::AddEffect(ConditionType condition, std::function<void()> effect) {
    AddEffect(InstantTrigger(condition, std::move(effect)));
}

void UnitTriggers::AddAction(ConditionType condition, std::function<void()> action) {
    AddAction(InstantTrigger(condition, std::move(action)));
}

void UnitTriggers::Add(std::vector<Entry>& entries, std::unique_ptr<Trigger> trigger) {
    if (!trigger) return;
    const bool isRunning = trigger->Condition == ConditionType::None;
    entries.push_back({std::move(trigger), isRunning});
}

// Both walks go by index, because a trigger may add and invoke others.
void UnitTriggers::Invoke(ConditionType condition) {
    for (auto* entries : {&_effects, &_actions}) {
        for (std::size_t i = 0; i < entries->size(); ++i) {
            auto& trigger = *(*entries)[i].Trigger;
            if (Matches(trigger.Condition, condition) && trigger.Invoke(condition)) (*entries)[i].IsRunning = true;
        }
    }
}

void UnitTriggers::Update(std::vector<Entry>& entries, float elapsedTime) {
    for (std::size_t i = 0; i < entries.size(); ++i)
        if (entries[i].IsRunning && !entries[i].Trigger->Update(elapsedTime)) entries[i].IsRunning = false;
}

} // namespace Combat
