#pragma once

#include "combat/motion/Body.h"

#include <memory>

namespace Combat {

// A body that physics moves: it has mass, bounces off others and can be tied to them. With a parent it only follows.
//
// Its pose is that of the step's beginning, like that of every other body, and its velocity that of its last
// `UpdatePhysics`. An acceleration shows only after that.
class RigidBodyAdapter : public Body {
public:
    static constexpr float MaxVelocity = 120;
    enum class SpeedLimit { On, Off };

    RigidBodyAdapter(Scene& scene, const BodyOptions& options, SpeedLimit limit = SpeedLimit::On);
    ~RigidBodyAdapter() override;

    void Move(Vector2 position) override;
    void Turn(float rotation) override;
    void SetWeight(float weight) override;
    void ApplyAcceleration(Vector2 acceleration) override;
    void ApplyAngularAcceleration(float acceleration) override;
    void ApplyForce(Vector2 worldPosition, Vector2 impulse) override;

    Engine::RigidBody* Rigid() const override { return _rigid.get(); }

    void BeginStep() override;
    void UpdatePhysics() override;
    void UpdateView(float sinceStep) override;
    void Dispose() override;

private:
    bool IsFree() const { return _rigid && !_parent; }

    std::unique_ptr<Engine::RigidBody> _rigid; // none once the body has left the scene
    SpeedLimit _limit;
    bool _wasAtOrigin = false;
};

} // namespace Combat
