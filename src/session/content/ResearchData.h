#pragma once

#include "database/records/Forward.h"
#include "database/Types.h"
#include "session/model/SaveGameData.h"

namespace Session {

class ResearchData {
public:
    using FactionId = GameDatabase::ItemId<GameDatabase::Faction>;

    explicit ResearchData(Model::SaveGameData& model) : _research(model.Research) {}

    const ObservableSet<std::int32_t>& Technologies() const { return _research.Technologies; }
    void AddTechnology(std::int32_t id) { _research.Technologies.Add(id); }
    void RemoveTechnology(std::int32_t id) { _research.Technologies.Remove(id); }

    int GetResearchPoints(FactionId faction) const { return _research.ResearchPoints.ValueOr(faction.Value); }
    void SetResearchPoints(FactionId faction, int points) { _research.ResearchPoints.SetValue(faction.Value, points); }

private:
    Model::ResearchData& _research;
};

} // namespace Session
