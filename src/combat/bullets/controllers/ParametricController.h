#pragma once

#include "combat/Forward.h"
#include "combat/motion/MotionController.h"

#include <optional>

namespace GameDatabase {
struct BulletController_Parametric;
}

namespace Combat {

class Bullet;

// Leads a bullet along the curve that its record's formulas give for each moment.
class ParametricController final : public MotionController {
public:
    ParametricController(Bullet& bullet, const GameDatabase::BulletController_Parametric& curve);
    void UpdatePhysics(float elapsedTime) override;

private:
    struct Anchor {
        Vector2 Position;
        float Rotation;
        float Scale;
    };

    Bullet& _bullet;
    const GameDatabase::BulletController_Parametric& _curve;
    std::optional<Anchor> _anchor; // the pose of the first step
    float _time = 0;
};

} // namespace Combat
