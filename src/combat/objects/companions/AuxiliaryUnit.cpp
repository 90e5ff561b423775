/*
 * Places a unit in its owner's scene and on its owner's side, and takes over the body and view it
 * is given.
 */
#include "combat/objects/companions/AuxiliaryUnit.h"

#include "combat/ships/Ship.h"
#include "combat/views/View.h"

namespace Combat {

AuxiliaryUnit::AuxiliaryUnit(UnitClass unitClass, Ship& owner, std::shared_ptr<Combat::Body> body,
                             std::unique_ptr<Combat::View> view)
    : Unit(owner.Scene(), {unitClass, owner.Side(), &owner}, std::move(body), std::move(view)) {}

} // namespace Combat
