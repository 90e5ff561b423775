#pragma once

#include "combat/units/UnitType.h"
#include "engine/physics/PhysicsWorld.h"

// Who touches whom. A layer is a family of classes and a group of sides.
namespace Combat {

int GetCollisionLayer(UnitClass unitClass, UnitSide side);
const Engine::PhysicsWorld::LayerMasks& CollisionMasks();

// Bolts, areas, loot and the background pass through each other.
bool IsEnergy(UnitClass unitClass);

} // namespace Combat
