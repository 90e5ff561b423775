#include "session/UnknownParts.h"

#include "database/Database.h"

namespace Session {

using GameDatabase::Component;
using GameDatabase::Satellite;
using GameDatabase::Ship;

UnknownParts::UnknownParts(const Model::SaveGameData& game, const GameDatabase::Database& database) {
    // Ids below 1 name nothing. Old games have some.
    for (const auto& ship : game.Fleet.Ships) Ships += ship.Id > 0 && !database.Find<Ship>(ship.Id);
    for (const auto& [id, quantity] : game.Inventory.Satellites)
        if (id > 0 && !database.Find<Satellite>(id)) Satellites += quantity;
    for (const auto& [component, quantity] : game.Inventory.Components)
        if (const int id = component.Id; id > 0 && !database.Find<Component>(id)) Components += quantity;
}

void Unmount(Model::SaveGameData& game, const GameDatabase::Database& database) {
    using Part = Model::ShipComponentInfo;
    const auto isKnown = [&](const Part& part) { return database.Find<Component>(part.Id) != nullptr; };
    const auto keepOnly = [&](std::vector<Part>& parts, auto stays) {
        std::erase_if(parts, [&](const Part& part) {
            if (stays(part)) return false;
            game.Inventory.Components.Add({.Id = static_cast<std::uint32_t>(part.Id),
                                           .Quality = static_cast<std::uint8_t>(part.Quality),
                                           .Modification = static_cast<std::uint32_t>(part.Modification)},
                                          1);
            return true;
        });
    };
    auto ships = game.Fleet.Ships.ToArray();
    for (auto& ship : ships) {
        const bool isShipKnown = database.Find<Ship>(ship.Id);
        keepOnly(ship.Components, [&](const Part& part) { return isShipKnown ? isKnown(part) : part.Locked; });
        for (auto* satellite : {&ship.Satellite1, &ship.Satellite2}) {
            const bool stays = isShipKnown && database.Find<Satellite>(satellite->Id);
            keepOnly(satellite->Components, [&](const Part& part) { return stays && isKnown(part); });
            if (!stays && satellite->Id != 0) game.Inventory.Satellites.Add(std::exchange(satellite->Id, 0), 1);
        }
    }
    game.Fleet.Ships.Assign(ships, std::equal_to());
}

} // namespace Session
