#pragma once

#include "common/math/Wrap.h"
#include "session/GameTime.h"
#include "session/model/SaveGameData.h"

namespace Session {

// The bosses that the player has defeated, by star.
class BossData {
public:
    explicit BossData(Model::SaveGameData& model) : _model(model) {}

    int DefeatCount(std::int32_t starId) const { return _model.Bosses.Bosses.ValueOr(starId).DefeatCount; }

    // In ticks, exact to the hour; 0: never.
    std::int64_t CompletedTime(std::int32_t starId) const {
        Model::BossInfo boss;
        if (!_model.Bosses.Bosses.TryGetValue(starId, boss)) return 0;
        return GameTimeToTicks(boss.LastDefeatTime, _model.Game.StartTime, TimeUnits::Hours);
    }

    void SetCompleted(std::int32_t starId) {
        const auto count = Common::Wrap(std::int64_t(DefeatCount(starId)) + 1);
        _model.Bosses.Bosses.SetValue(starId, {count, CurrentGameTime(_model.Game.StartTime, TimeUnits::Hours)});
    }

private:
    Model::SaveGameData& _model;
};

} // namespace Session
