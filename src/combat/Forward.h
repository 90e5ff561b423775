#pragma once

#include "common/math/Color.h"
#include "common/math/Vector2.h"

namespace Engine {
class Canvas;
}

// The things of a battle, for those who only pass them on.
namespace Combat {

using Common::Vector2;

class Body;
class Collider;
class ResourcePool;
class Scene;
class Ship;
class System;
class Unit;
class View;
class WeaponPlatform;
struct CollisionData;
struct Impact;

} // namespace Combat
