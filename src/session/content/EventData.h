#pragma once

#include "session/GameTime.h"
#include "session/model/SaveGameData.h"

namespace Session {

// What happened at stars and is over, by star.
class EventData {
public:
    explicit EventData(Model::SaveGameData& model) : _model(model) {}

    // In ticks, exact to the hour; 0: never.
    std::int64_t CompletedTime(std::int32_t starId) const {
        std::int32_t time;
        if (!_model.Events.CompletedTime.TryGetValue(starId, time)) return 0;
        return GameTimeToTicks(time, _model.Game.StartTime, TimeUnits::Hours);
    }

    void Complete(std::int32_t starId) {
        _model.Events.CompletedTime.SetValue(starId, CurrentGameTime(_model.Game.StartTime, TimeUnits::Hours));
    }

private:
    Model::SaveGameData& _model;
};

} // namespace Session
