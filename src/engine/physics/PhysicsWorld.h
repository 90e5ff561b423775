#pragma once

#include "engine/physics/Hitbox.h"

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

class b2World;

namespace Engine {

// The space in which rigid bodies move and hitboxes meet, without gravity or drag. It must outlive both.
//
// Each hitbox asks a grid once a step what it overlaps. For a sensor that is all. Box2D moves the rigid bodies, and
// bounces the solids off each other; it has a solid's pieces only while that touches another, which few do at a time.
// Contacts of both kinds arrive after the step, in an order that repeats exactly.
class PhysicsWorld {
public:
    using LayerMasks = std::array<std::uint32_t, 32>; // For each layer, the bits of the layers that it touches.

    struct RayHit {
        const Hitbox* Target;
        float Distance;
    };

    explicit PhysicsWorld(const LayerMasks& masks);
    ~PhysicsWorld();

    // What a listener throws is logged, and the other contacts still arrive.
    void Step(float elapsedTime);

    // These replace the contents of `found` with the enabled hitboxes on the given layers. The oldest comes first.
    void FindInCircle(Common::Vector2 center, float radius, std::uint32_t layers,
                      std::vector<const Hitbox*>& found) const;
    // The nearest comes first. A ray that starts inside a hitbox meets it at distance 0.
    void CastRay(Common::Vector2 origin, Common::Vector2 direction, float length, std::uint32_t layers,
                 std::vector<RayHit>& found) const;

private:
    friend class Hitbox;
    friend class RigidBody;
    struct Backend;

    struct Touch {
        std::pair<std::uint64_t, std::uint64_t> Ids; // the lower one first
        Hitbox* First;                               // Both are null once either is destroyed.
        Hitbox* Second;
        Common::Vector2 Point;
        Common::Vector2 RelativeVelocity;
    };

    b2World& Solver();
    void Add(Hitbox& hitbox);
    void Move(Hitbox& hitbox);
    void Remove(Hitbox& hitbox);

    bool MayTouch(const Hitbox& first, const Hitbox& second) const;
    bool Touches(const Hitbox& first, const Hitbox& second) const;
    void AddTouch(Hitbox& first, Hitbox& second, Common::Vector2 point = {}, Common::Vector2 relativeVelocity = {});
    void PrepareSolids();
    void FindSensorTouches();
    void ReportTouches();
    static void Report(const Touch& touch, Contact::Phase phase);
    static void Clear(Touch& touch);
    HitboxGrid& GridOf(const Hitbox& hitbox) { return hitbox._options.IsFleeting ? _fleeting : _lasting; }
    std::vector<Hitbox*>& ListOf(const Hitbox& hitbox) { return hitbox._options.Solid ? _solids : _sensors; }
    template <class Visit> void Search(HitboxGrid::Block cells, std::uint32_t layers, Visit visit) const;

    const LayerMasks _masks;
    std::unique_ptr<Backend> _backend;
    HitboxGrid _lasting;
    HitboxGrid _fleeting;
    std::vector<Hitbox*> _solids;
    std::vector<Hitbox*> _sensors;
    std::uint32_t _fleetingLayers = 0; // on which a fleeting hitbox has been
    std::uint64_t _lastId = 0;
    std::vector<Touch> _touches; // sorted by their ids
    std::vector<Touch> _previousTouches;
};

} // namespace Engine
