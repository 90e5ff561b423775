#pragma once

#include "combat/collision/colliders/CommonCollider.h"
#include "engine/graphics/Sprite.h"

#include <functional>
#include <memory>
#include <optional>

namespace Combat {

struct BodyOptions;

// How the segments of a worm's tail hang together. Lengths are shares of a segment's size.
struct WormTailConfiguration {
    float HeadOffset = 0.15f;
    float JointOffset = 0.35f;
    float SegmentLength = 0.45f;
    float MaxRotation = 30;
    float MaxHeadRotation = 60;
};

// The look, the body and the collider that all units of one kind share.
//
//     auto unit = std::make_shared<Kind>(scene, type, look.CreateBody(scene, options), look.CreateView());
//     look.AddCollider(*unit);
struct ObjectTemplate {
    enum class BodyKind { Entity, Rigid };
    enum class ColliderKind { None, Shape, Ray, PiercingRay, Search };

    BodyKind Body = BodyKind::Entity;
    ColliderKind Collider = ColliderKind::Shape;
    ColliderOptions Shape;
    std::optional<WormTailConfiguration> WormTail;                            // only a segment of a tail has one
    std::function<std::unique_ptr<Combat::View>(const Engine::Sprite&)> View; // none: nothing is seen

    std::shared_ptr<Combat::Body> CreateBody(Scene& scene, const BodyOptions& options) const;
    // It is never null. The picture is for ships, satellites, turrets and "Combat/Exploration/ShipWreck".
    std::unique_ptr<Combat::View> CreateView(const Engine::Sprite& picture = {}) const;
    Combat::Collider* AddCollider(Unit& unit) const; // null for `ColliderKind::None`
};

} // namespace Combat
