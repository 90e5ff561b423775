#pragma once

#include "combat/motion/Body.h"

#include <cstdint>

namespace Combat {

// A body that flies straight on by its own velocity, as a shot does. Nothing bounces off it, and forces go to its
// parent. With a parent it doesn't move by itself.
class EntityBody : public Body {
public:
    EntityBody(const Scene& scene, const BodyOptions& options);

    // A body that is moved by hand in each step is drawn flying on at this velocity until the next.
    Vector2 VisualVelocity;

    // The pose that it had at that step. It catches up from there.
    void SetPosition(Vector2 position, std::int64_t step);
    void SetRotation(float rotation, std::int64_t step);

    void Move(Vector2 position) override { SetPosition(position, PresentStep()); }
    void Turn(float rotation) override { SetRotation(rotation, PresentStep()); }
    void ApplyAcceleration(Vector2 acceleration) override;
    void ApplyAngularAcceleration(float acceleration) override;

    void UpdatePhysics() override;
    void UpdateView(float sinceStep) override;
    void Dispose() override { _scene = nullptr; }

private:
    std::int64_t PresentStep() const;
    // The seconds since that step, which then becomes the present one. A unit joins the scene only with the next frame,
    // and catches up on the steps that it has missed.
    float TakeTimeSince(std::int64_t& step) const;

    const Scene* _scene;
    std::int64_t _positionStep;
    std::int64_t _rotationStep;
};

} // namespace Combat
