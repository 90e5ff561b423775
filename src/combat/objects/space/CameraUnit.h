#pragma once

#include "combat/units/Unit.h"
#include "combat/views/View.h"

#include <cmath>

namespace Combat {

// An unseen unit for a camera to follow. It drifts in a slow circle, swells and shrinks, and never leaves.
class CameraUnit : public Unit {
public:
    CameraUnit(Combat::Scene& scene, std::shared_ptr<Combat::Body> body)
        : Unit(scene, {UnitClass::Camera, UnitSide::Neutral}, std::move(body), nullptr) {}

    void Vanish() override {}

private:
    void OnUpdatePhysics(float elapsedTime) override {
        constexpr float DegreesPerSecond = 5;
        _elapsedTime += elapsedTime;
        Body().Move(_initialPosition + Direction(_elapsedTime * DegreesPerSecond) * _initialSize * 0.5f);
        Body().SetSize(_initialSize * (1 + 0.3f * std::sin(_elapsedTime / 100)));
    }

    const Vector2 _initialPosition = Body().Position();
    const float _initialSize = Body().Scale();
    float _elapsedTime = 0;
};

} // namespace Combat
