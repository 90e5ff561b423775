/*
 * Keeps the player's experience and skills in the upgrades section of the saved game. ResetSkills
 * takes back all skills at once, counts the reset and then signals it, so listeners see the empty
 * set and the new counter.
 */
#pragma once

#include "session/model/SaveGameData.h"
#include "session/Signals.h"

namespace Session {

// What the player has learnt.
class UpgradesData {
public:
    static constexpr int MaxResetCounter = 10;

    UpgradesData(Model::SaveGameData& model, const ContentSignals& signals)
        : _upgrades(model.Upgrades),
          _signals(signals) {}

    std::int64_t PlayerExperience() const { return _upgrades.PlayerExperience; }
    void SetPlayerExperience(std::int64_t points) { _upgrades.PlayerExperience = points; }

    const ObservableSet<std::int32_t>& Skills() const { return _upgrades.Skills; }
    bool HasSkill(std::int32_t id) const { return _upgrades.Skills.Contains(id); }
    void AddSkill(std::int32_t id) { _upgrades.Skills.Add(id); }

    // Each reset makes the next one dearer, up to the limit.
    int ResetCounter() const { return _upgrades.ResetCounter; }
    void ResetSkills() {
        // Without skills there is nothing to take back, so the counter stays and no signal is
        // fired.
        if (_upgrades.Skills.Count() == 0) return;
        _upgrades.Skills.Clear();
        // Capping before adding keeps the result within the limit: 9 gives 10, 10 stays 10, and a
        // loaded 14 falls to 10.
        _upgrades.ResetCounter = std::min(ResetCounter(), MaxResetCounter - 1) + 1;
        _signals.SkillsReset.Fire();
    }

private:
    Model::UpgradesData& _upgrades;
    const ContentSignals& _signals;
};

} // namespace Session
