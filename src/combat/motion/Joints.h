#pragma once

#include "combat/Forward.h"
#include "engine/physics/Joint.h"

#include <memory>

// Ways to tie two bodies together. Each gives no joint unless both bodies are rigid and still in the scene.
namespace Combat {

std::unique_ptr<Engine::Joint> CreateDistanceJoint(const Body& body, const Body& other, float maxDistance);

// The hinge lies `offset` behind the body and `connectedOffset` ahead of the other, each in its own body's scale.
std::unique_ptr<Engine::Joint> CreateHingeJoint(const Body& body, const Body& other, float offset,
                                                float connectedOffset, float minAngle, float maxAngle);

// Hooks the body into the other, as deep as its own size.
std::unique_ptr<Engine::Joint> CreateFixedJoint(const Body& body, const Body& other, bool enableCollision);

} // namespace Combat
