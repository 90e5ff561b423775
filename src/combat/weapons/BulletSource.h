#pragma once

#include "combat/Forward.h"
#include "combat/weapons/ShotStats.h"

#include <memory>

namespace Combat {

class BoundBullets;
class Bullet;

// Where a bullet starts: at a ship's muzzle, at a ship that dies, or at another bullet.
struct Launcher {
    Unit& Owner; // The bullet never hits it.
    Combat::Body& Body;
    BoundBullets* Bullets = nullptr; // It gets the bullets that stay attached to the body.
};

// How one bullet leaves its launcher. Angles are in degrees.
struct Shot {
    float Spread = 0; // the whole width of the cone
    float Rotation = 0;
    Vector2 Offset;
};

// Makes the bullets of one weapon.
class BulletSource {
public:
    virtual ~BulletSource() = default;

    virtual ShotStats& Stats() = 0;
    // The bullet is already in the scene. There is none when it can't be made, which is logged once.
    virtual std::shared_ptr<Bullet> Create(const Launcher& launcher, const Shot& shot) = 0;
};

} // namespace Combat
