#include "session/UnknownParts.h"

#include "database/Database.h"

namespace Session {

UnknownParts::UnknownParts(const Model::SaveGameData& game, const GameDatabase::Database& database) {
    const auto countSatellite = [&](int id, int quantity) {
        if (id != 0 && !database.Find<GameDatabase::Satellite>(id)) Satellites += quantity;
    };
    const auto countComponent = [&](int id, int quantity) {
        if (!database.Find<GameDatabase::Component>(id)) Components += quantity;
    };
    for (const auto& ship : game.Fleet.Ships) {
        if (!database.Find<GameDatabase::Ship>(ship.Id)) ++Ships;
        for (const auto* satellite : {&ship.Satellite1, &ship.Satellite2}) countSatellite(satellite->Id, 1);
        for (const auto* components : {&ship.Components, &ship.Satellite1.Components, &ship.Satellite2.Components})
            for (const auto& component : *components) countComponent(component.Id, 1);
    }
    for (const auto& [id, quantity] : game.Inventory.Satellites) countSatellite(id, quantity);
    for (const auto& [component, quantity] : game.Inventory.Components)
        countComponent(static_cast<int>(component.Id), quantity);
}

} // namespace Session
