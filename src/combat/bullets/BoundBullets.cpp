/*
 * Keeps bullets alive by shared ownership; ended ones stay in the list until the next Add drops
 * them.
 */
#include "combat/bullets/BoundBullets.h"

#include "combat/bullets/Bullet.h"

namespace Combat {

BoundBullets::~BoundBullets() {
    for (const auto& bullet : _bullets) bullet->Vanish();
}

void BoundBullets::Add(std::shared_ptr<Bullet> bullet) {
    std::erase_if(_bullets, [](const auto& held) { return !held->IsActive(); });
    _bullets.push_back(std::move(bullet));
}

} // namespace Combat
