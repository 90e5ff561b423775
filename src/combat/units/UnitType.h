#pragma once

#include "combat/Forward.h"

#include <cstdint>
#include <memory>

namespace Combat {

enum class UnitClass {
    SpaceObject,
    BackgroundObject,
    Ship,
    Drone, // also satellites, repair bots, point defence and gravity bombs, which are no ships
    Decoy,
    Loot,
    Shield,
    Missile,
    EnergyBolt,
    AreaOfEffect,
    Camera,
    Platform,
    Limb,
};

enum class UnitSide { Undefined, Player, Ally, Enemy, Neutral };

constexpr bool IsAlly(UnitSide first, UnitSide second) {
    const auto isFriend = [](UnitSide side) { return side == UnitSide::Player || side == UnitSide::Ally; };
    return first == second || (isFriend(first) && isFriend(second));
}

constexpr bool IsEnemy(UnitSide first, UnitSide second) {
    return !IsAlly(first, second);
}

// What a unit is and whom it fights for. A unit with an owner is on its owner's side.
class UnitType {
public:
    UnitType(UnitClass unitClass, UnitSide side, Ship* owner = nullptr, bool ignoreOwnerSide = false);

    UnitClass Class() const { return _class; }
    Ship* Owner() const { return _owner.get(); }
    UnitSide Side() const { return _owner && !_ignoresOwnerSide ? OwnerSide() : _side; }

    int CollisionLayer() const;
    std::uint32_t CollisionMask() const;

private:
    friend class Unit;
    UnitSide OwnerSide() const;

    UnitClass _class;
    UnitSide _side;
    std::shared_ptr<Ship> _owner;
    bool _ignoresOwnerSide;
};

} // namespace Combat
