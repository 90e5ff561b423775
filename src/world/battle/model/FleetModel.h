#pragma once

#include "world/battle/fleets/Fleet.h"
#include "world/battle/model/ShipInfo.h"

#include <cstdint>
#include <span>
#include <vector>

namespace Constructor {
class ShipBuilder;
}

namespace Game {

// Gives the builder of one of the player's ships what the commander's skills add in battle.
Constructor::ShipBuilder ApplyPlayerSkills(Constructor::ShipBuilder builder, const Player::PlayerSkills& skills);

// One side of a battle, ship by ship in the fleet's order. The ships keep their addresses.
class FleetModel {
public:
    // Without skills the ships get no bonuses. A ship that can't be built is logged and left out.
    FleetModel(const Galaxy::Fleet& fleet, Combat::UnitSide side, const GameDatabase::Database& database,
               const Player::PlayerSkills* skills = nullptr);

    std::span<ShipInfo> Ships() { return _ships; }
    std::span<const ShipInfo> Ships() const { return _ships; }
    int AiLevel() const { return _aiLevel; }

    int Count(ShipStatus status) const;
    bool IsAnyShipLeft() const { return Count(ShipStatus::Ready) > 0; } // in reserve
    bool IsAnyShipAlive() const { return Count(ShipStatus::Destroyed) < std::ssize(_ships); }

    // These give null when there is no such ship.
    ShipInfo* AnyAvailableShip(); // the first that is ready
    const ShipInfo* LastActivated() const;
    const ShipInfo* GetInfo(const Combat::Ship& unit) const;

    // What the other side has learnt from this fleet's losses. A damaged ship counts in part.
    std::int64_t GetExpForAllShips() const;

    void DestroyAllShips();

private:
    std::vector<ShipInfo> _ships;
    int _aiLevel;
};

} // namespace Game
