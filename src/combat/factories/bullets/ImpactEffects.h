#pragma once

#include "combat/collision/Collision.h"
#include "database/records/Forward.h"

namespace Combat {

class Bullet;
class BulletFamily;
class BulletStats;

// What a bullet does to those it hits: one action for each impact effect of its ammunition, and one that ends a bullet
// that may hit only once.
CollisionBehaviour CreateCollisionBehaviour(Bullet& bullet, const GameDatabase::Ammunition& ammunition,
                                            const BulletStats& stats, const BulletFamily& family);

} // namespace Combat
