#include "world/player/research/Technologies.h"

#include "database/Database.h"
#include "database/records/Components.h"
#include "database/records/Ships.h"
#include "database/records/Technologies.h"

namespace Player {

Technologies::Technologies(Engine::Context& context) : _database(context) {}

void Technologies::Initialize() {
    _databaseLoaded = _database.DatabaseLoaded.Subscribe([this] { ReloadFromDatabase(); });
    ReloadFromDatabase();
}

void Technologies::ReloadFromDatabase() {
    _current.clear();
    _byId.clear();
    const auto records = _database.All<GameDatabase::Technology>();
    for (const auto* record : records) {
        auto& technology = _ofAllLoads.emplace_back(*record);
        _current.push_back(&technology);
        _byId[record->Id.Value] = &technology;
    }
    for (const auto* record : records)
        for (const auto* dependency : record->Dependencies)
            if (dependency) Get(record->Id)->Requirements.push_back(Get(dependency->Id));
}

Technology* Technologies::Get(GameDatabase::ItemId<GameDatabase::Technology> id) const {
    if (const auto found = _byId.find(id.Value); found != _byId.end()) return found->second;
    Common::Trace::LogError("Technology not found: " + id.ToString());
    return nullptr;
}

const Technology* Technologies::TryGetComponentTechnology(const GameDatabase::Component& component) const {
    for (const auto* technology : _current)
        if (technology->Component() && technology->Component()->Id == component.Id) return technology;
    return nullptr;
}

const Technology* Technologies::TryGetShipTechnology(GameDatabase::ItemId<GameDatabase::Ship> shipId) const {
    for (const auto* technology : _current)
        if (technology->Ship() && technology->Ship()->Id == shipId) return technology;
    return nullptr;
}

} // namespace Player
