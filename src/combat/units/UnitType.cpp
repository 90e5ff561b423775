#include "combat/units/UnitType.h"

#include "combat/collision/Layers.h"
#include "combat/ships/Ship.h"

namespace Combat {

UnitType::UnitType(UnitClass unitClass, UnitSide side, Ship* owner, bool ignoreOwnerSide)
    : _class(unitClass),
      _side(side),
      _owner(Share(owner)),
      _ignoresOwnerSide(ignoreOwnerSide) {}

UnitSide UnitType::OwnerSide() const {
    return _owner->Side();
}

int UnitType::CollisionLayer() const {
    return GetCollisionLayer(_class, Side());
}

std::uint32_t UnitType::CollisionMask() const {
    return CollisionMasks()[CollisionLayer()];
}

} // namespace Combat
