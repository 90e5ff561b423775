#include "world/player/research/Research.h"

#include "database/Database.h"
#include "database/records/Factions.h"
#include "database/records/Technologies.h"
#include "services/scenes/Messenger.h"
#include "session/SessionData.h"

#include <algorithm>
#include <utility>

using Common::Money;
using GameDatabase::Faction;
using Services::EventType;

namespace Player {

Research::Research(Engine::Context& context)
    : GameServiceBase(context),
      _database(context),
      _session(context),
      _messenger(context),
      _technologies(context) {}

void Research::OnSessionDataLoaded() {
    const auto free = _technologies.All().Free();
    _researched = {free.begin(), free.end()};
    _unknownIds.clear();
    for (const int id : _session->Research.Technologies()) {
        if (const auto* technology = _technologies.Get(id)) {
            _researched.insert(technology);
        } else {
            Common::Trace::Log("unknown tech: " + std::to_string(id));
            _unknownIds.push_back(id);
        }
    }

    _points.clear();
    for (const auto* faction : _database.FactionsWithEmpty())
        _points[faction->Id.Value] = std::max(_session->Research.GetResearchPoints(faction->Id), 0);
    for (const auto* technology : _researched) {
        auto& points = _points.at(technology->Faction().Id.Value);
        points = std::max(points - technology->Price, 0);
    }
}

// A technology is entered as unavailable while its requirements are checked, so a cycle in a mod is unavailable.
bool Research::IsAvailable(const Technology& technology, Answers& known) const {
    if (technology.Special) return false;
    if (const auto [entry, isNew] = known.emplace(&technology, false); !isNew) return entry->second;
    for (const auto* requirement : technology.Requirements)
        if (!IsTechResearched(*requirement) || !IsAvailable(*requirement, known)) return false;
    return known[&technology] = true;
}

bool Research::IsTechAvailable(const Technology& technology) const {
    Answers known;
    return IsAvailable(technology, known);
}

TechnologyList Research::GetAvailableTechs() const {
    Answers known;
    return _technologies.All().Where(
        [&](const Technology& technology) { return !IsTechResearched(technology) && IsAvailable(technology, known); });
}

bool Research::ResearchTech(const Technology& technology) {
    if (!IsTechAvailable(technology) || IsTechResearched(technology)) return false;
    auto& points = _points.at(technology.Faction().Id.Value);
    if (points < technology.Price) return false;
    points -= technology.Price;
    Learn(technology);
    return true;
}

void Research::ResearchTechForFree(const Technology& technology) {
    if (IsTechResearched(technology)) return;
    AddStoredPoints(technology.Faction(), technology.Price); // The next load takes the price off again.
    Learn(technology);
}

void Research::Learn(const Technology& technology) {
    _researched.insert(&technology);
    _session->Research.AddTechnology(technology.Data().Id.Value);
    OnResearchChanged();
}

void Research::ForgetTech(const Technology& technology) {
    if (_researched.erase(&technology) == 0) return;
    _session->Research.RemoveTechnology(technology.Data().Id.Value);
    OnResearchChanged();
}

void Research::OnResearchChanged() {
    for (const int id : std::exchange(_unknownIds, {})) _session->Research.RemoveTechnology(id);
    _messenger.Broadcast<EventType::TechResearched>();
}

int Research::GetAvailablePoints(const Faction& faction) const {
    return _points.at(faction.Id.Value);
}

void Research::AddResearchPoints(const Faction& faction, std::int64_t amount) {
    auto& points = _points.at(faction.Id.Value);
    points = Money::ToInt(points + amount);
    AddStoredPoints(faction, amount);
    _messenger.Broadcast<EventType::TechPointsChanged>();
}

void Research::AddStoredPoints(const Faction& faction, std::int64_t amount) {
    auto& stored = _session->Research;
    stored.SetResearchPoints(faction.Id, Money::ToInt(stored.GetResearchPoints(faction.Id) + amount));
}

bool Research::AnyResearchPointsObtained(const Faction& faction) const {
    return _session->Research.GetResearchPoints(faction.Id) > 0;
}

} // namespace Player
