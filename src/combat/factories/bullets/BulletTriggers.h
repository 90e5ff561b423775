#pragma once

namespace Combat {

class Bullet;
class BulletFactory;

// Gives a new bullet the actions that the triggers of its ammunition describe. It must have its collision behaviour.
void AddTriggerActions(Bullet& bullet, BulletFactory& factory);

} // namespace Combat
