#pragma once

#include <memory>
#include <vector>

namespace Combat {

class Bullet;

// The bullets that can't exist without whatever fired them, such as beams. They vanish when this list ends.
class BoundBullets {
public:
    BoundBullets() = default;
    BoundBullets(const BoundBullets&) = delete;
    BoundBullets& operator=(const BoundBullets&) = delete;
    ~BoundBullets();

    void Add(std::shared_ptr<Bullet> bullet);

private:
    std::vector<std::shared_ptr<Bullet>> _bullets;
};

} // namespace Combat
