#pragma once

#include "combat/units/UnitType.h"
#include "world/player/fleet/ShipSquad.h"

#include <memory>
#include <optional>

namespace Combat {
class ShipFactory;
}
namespace Constructor {
struct ShipSpecification;
}

namespace Game {

enum class ShipStatus {
    Ready, // It has not been called in yet, or has withdrawn.
    Active,
    Destroyed,
};

// One ship of a fleet in a battle: what it is, whether it is on the field, and the damage that it has taken.
class ShipInfo {
public:
    using Specification = std::shared_ptr<const Constructor::ShipSpecification>;

    ShipInfo(Player::SharedShip ship, Specification specification, Combat::UnitSide side);

    const Player::SharedShip& ShipData() const { return _ship; }
    const Constructor::ShipSpecification& ShipSpecification() const { return *_specification; }
    Combat::UnitSide Side() const { return _side; }

    ShipStatus Status() const;
    float Condition() const;                               // the armour that is left, 0 to 1
    Combat::Ship* ShipUnit() const { return _unit.get(); } // none before the first call-in, and after `Destroy`
    std::optional<double> ActivationTime() const { return _activationTime; } // of the last call-in, in the scene's time

    // Calls a ready ship in. One that has withdrawn comes back with its damage. The AI level is for enemies.
    void Create(Combat::Scene& scene, Combat::ShipFactory& factory, Common::Vector2 position, int aiLevel);
    void Destroy(); // for good, and without an explosion

private:
    Player::SharedShip _ship;
    Specification _specification;
    Combat::UnitSide _side;
    std::shared_ptr<Combat::Ship> _unit;
    std::optional<double> _activationTime;
    bool _isWrittenOff = false;
};

} // namespace Game
