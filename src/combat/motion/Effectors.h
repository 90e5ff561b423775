#pragma once

#include "combat/Forward.h"

// Fields that act for one physics step on the rigid bodies that touch a unit's circle.
namespace Combat {

// The power is a force toward the centre, so heavy ships feel it less.
void ApplyGravity(const Unit& field, float power);

// The power is the drag on both flight and spin.
void ApplyDeceleration(const Unit& field, float power);

} // namespace Combat
