#include "engine/physics/PhysicsWorld.h"

#include "common/containers/Sequences.h"
#include "engine/Guard.h"
#include "engine/physics/Joint.h"
#include "engine/physics/Meters.h"

#include <box2d/box2d.h>

#include <algorithm>
#include <tuple>

using Common::Vector2;

namespace Engine {
namespace {

constexpr int VelocityIterations = 8;
constexpr int PositionIterations = 3;

Hitbox& HitboxOf(b2Fixture* fixture) {
    return *reinterpret_cast<Hitbox*>(fixture->GetUserData().pointer);
}

b2AABB BoxAround(Vector2 center, float radius) {
    return {ToMeters(center - Vector2{radius, radius}), ToMeters(center + Vector2{radius, radius})};
}

// The circle around a sensor. These lie side by side in memory, so a search reads only the hitboxes that come near.
struct Extent {
    Vector2 Center;
    float Radius = 0;
    bool IsFleeting = false;
};

// Hands the hitboxes that Box2D's tree finds to a lambda.
template <class Visit> struct TreeVisitor {
    const b2DynamicTree& Tree;
    Visit OnFound;

    bool QueryCallback(int proxy) {
        OnFound(*static_cast<Hitbox*>(Tree.GetUserData(proxy)));
        return true;
    }
    float RayCastCallback(const b2RayCastInput& ray, int proxy) {
        QueryCallback(proxy);
        return ray.maxFraction;
    }
};

template <class Visit> void VisitAround(const b2DynamicTree& tree, Vector2 center, float radius, Visit visit) {
    TreeVisitor<Visit> visitor{tree, visit};
    tree.Query(&visitor, BoxAround(center, radius));
}

template <class Visit> void VisitAlong(const b2DynamicTree& tree, Vector2 from, Vector2 to, Visit visit) {
    const b2RayCastInput ray{ToMeters(from), ToMeters(to), 1};
    if ((ray.p2 - ray.p1).LengthSquared() < b2_epsilon) return VisitAround(tree, from, 0, visit);
    TreeVisitor<Visit> visitor{tree, visit};
    tree.RayCast(&visitor, ray);
}

} // namespace

struct PhysicsWorld::Backend final : b2ContactFilter, b2ContactListener, b2DestructionListener {
    explicit Backend(PhysicsWorld& world) : World(world) {
        Solver.SetContactFilter(this);
        Solver.SetContactListener(this);
        Solver.SetDestructionListener(this);
        Solver.SetAllowSleeping(false);
        Solver.SetContinuousPhysics(false);
    }

    bool ShouldCollide(b2Fixture* first, b2Fixture* second) override {
        return World.MayTouch(HitboxOf(first), HitboxOf(second));
    }

    // After the solver has run, the speed of a ramming is gone.
    void PreSolve(b2Contact* contact, const b2Manifold*) override {
        b2WorldManifold manifold;
        contact->GetWorldManifold(&manifold);
        auto* first = contact->GetFixtureA();
        auto* second = contact->GetFixtureB();
        const auto velocity = second->GetBody()->GetLinearVelocity() - first->GetBody()->GetLinearVelocity();
        World.AddTouch(HitboxOf(first), HitboxOf(second), ToUnits(manifold.points[0]), ToUnits(velocity));
    }

    void SayGoodbye(b2Joint* joint) override {
        reinterpret_cast<Joint*>(joint->GetUserData().pointer)->_joint = nullptr;
    }
    void SayGoodbye(b2Fixture*) override {}

    PhysicsWorld& World;
    b2World Solver{{0, 0}};
    b2DynamicTree Tree;          // It has one entry for each hitbox that is not fleeting.
    std::vector<Extent> Extents; // one for each of the world's sensors
};

PhysicsWorld::PhysicsWorld(const LayerMasks& masks) : _masks(masks), _backend(std::make_unique<Backend>(*this)) {}

PhysicsWorld::~PhysicsWorld() = default;

void PhysicsWorld::Step(float elapsedTime) {
    _previousTouches.swap(_touches);
    _backend->Solver.Step(elapsedTime, VelocityIterations, PositionIterations);
    FindSensorTouches();
    ReportTouches();
}

void PhysicsWorld::FindInCircle(Vector2 center, float radius, std::uint32_t layers,
                                std::vector<const Hitbox*>& found) const {
    found.clear();
    const auto circle = Figure::Circle(radius);
    if (circle.IsEmpty() || !IsFinite(center)) return;
    const auto test = [&](const Hitbox& hitbox) {
        if (hitbox.IsOn(layers) && Overlap(circle, {center}, hitbox._figure, hitbox._frame)) found.push_back(&hitbox);
    };
    VisitAround(_backend->Tree, center, radius, test);
    VisitFleeting(center, radius, layers, test);
}

void PhysicsWorld::CastRay(Vector2 origin, Vector2 direction, float length, std::uint32_t layers,
                           std::vector<RayHit>& found) const {
    found.clear();
    if (!IsFinite(origin) || !(length > 0)) return;
    const auto test = [&](const Hitbox& hitbox) {
        if (!hitbox.IsOn(layers)) return;
        const auto& frame = hitbox._frame;
        const Vector2 localDirection{Dot(frame.Heading, direction), Cross(frame.Heading, direction)};
        const auto distance = hitbox._figure.RayDistance(frame.ToLocal(origin), localDirection);
        if (distance && *distance * frame.Scale <= length) found.push_back({&hitbox, *distance * frame.Scale});
    };
    const auto way = direction * Bounded(length);
    VisitAlong(_backend->Tree, origin, origin + way, test);
    VisitFleeting(origin + way / 2, Bounded(length) / 2, layers, test);
    std::ranges::sort(found, {}, [](const RayHit& hit) { return std::pair(hit.Distance, hit.Target->_id); });
}

template <class Visit>
void PhysicsWorld::VisitFleeting(Vector2 center, float radius, std::uint32_t layers, Visit visit) const {
    if ((layers & _fleetingLayers) == 0) return;
    const auto& extents = _backend->Extents;
    for (std::size_t i = 0; i < extents.size(); ++i) {
        const auto& extent = extents[i];
        const float reach = radius + extent.Radius;
        if ((extent.Center - center).SquaredLength() <= reach * reach && extent.IsFleeting) visit(*_sensors[i]);
    }
}

b2World& PhysicsWorld::Solver() {
    return _backend->Solver;
}

void PhysicsWorld::Add(Hitbox& hitbox) {
    hitbox._id = ++_lastId;
    if (hitbox._options.Solid) return;
    hitbox._sensorIndex = static_cast<int>(_sensors.size());
    _sensors.push_back(&hitbox);
    _backend->Extents.emplace_back();
}

void PhysicsWorld::Move(Hitbox& hitbox, Vector2 displacement) {
    if (hitbox._sensorIndex >= 0) {
        auto& extent = _backend->Extents[static_cast<std::size_t>(hitbox._sensorIndex)];
        extent = {hitbox._frame.Position, hitbox.Radius(), hitbox._options.IsFleeting};
    }
    if (hitbox._options.IsFleeting) {
        _fleetingLayers |= 1u << hitbox._layer;
        return;
    }
    const auto box = BoxAround(hitbox._frame.Position, std::max(hitbox.Radius(), 0.0f));
    if (hitbox._proxy < 0)
        hitbox._proxy = _backend->Tree.CreateProxy(box, &hitbox);
    else
        _backend->Tree.MoveProxy(hitbox._proxy, box, ToMeters(displacement));
}

void PhysicsWorld::Remove(Hitbox& hitbox) {
    if (hitbox._proxy >= 0) _backend->Tree.DestroyProxy(hitbox._proxy);
    if (hitbox._sensorIndex >= 0) {
        _sensors.back()->_sensorIndex = hitbox._sensorIndex;
        Common::QuickRemove(_backend->Extents, hitbox._sensorIndex);
        Common::QuickRemove(_sensors, hitbox._sensorIndex);
    }
    for (auto* touches : {&_touches, &_previousTouches}) {
        for (auto& touch : *touches) {
            if (hitbox._touchCount == 0) return;
            if (touch.First != &hitbox && touch.Second != &hitbox) continue;
            auto& other = touch.First == &hitbox ? *touch.Second : *touch.First;
            Clear(touch);
            const bool isSolid = hitbox._options.Solid && other._options.Solid;
            Guard([&] { other._owner.OnContact({hitbox, Contact::Phase::End, isSolid}); });
        }
    }
}

bool PhysicsWorld::MayTouch(const Hitbox& first, const Hitbox& second) const {
    const auto* group = first._options.Group;
    return first._isEnabled && second.IsOn(_masks[first._layer]) && (!group || group != second._options.Group);
}

void PhysicsWorld::AddTouch(Hitbox& first, Hitbox& second, Vector2 point, Vector2 relativeVelocity) {
    if (first._id > second._id) return AddTouch(second, first, point, -relativeVelocity);
    _touches.push_back({{first._id, second._id}, &first, &second, point, relativeVelocity});
}

void PhysicsWorld::FindSensorTouches() {
    for (std::size_t i = 0; i < _sensors.size(); ++i) {
        auto* sensor = _sensors[i];
        const auto& extent = _backend->Extents[i];
        if (!(extent.Radius > 0)) continue;
        VisitAround(_backend->Tree, extent.Center, extent.Radius, [&](Hitbox& other) {
            // Two sensors of the tree find each other, and the pair counts once.
            if (!sensor->_options.IsFleeting && !other._options.Solid && other._id <= sensor->_id) return;
            if (MayTouch(*sensor, other) && Overlap(sensor->_figure, sensor->_frame, other._figure, other._frame))
                AddTouch(*sensor, other);
        });
    }
}

void PhysicsWorld::ReportTouches() {
    std::ranges::stable_sort(_touches, {}, &Touch::Ids);
    const auto isSamePair = [](const Touch& first, const Touch& second) { return first.Ids == second.Ids; };
    _touches.erase(std::unique(_touches.begin(), _touches.end(), isSamePair), _touches.end());
    for (const auto& touch : _touches) {
        ++touch.First->_touchCount;
        ++touch.Second->_touchCount;
    }

    const auto has = [](const std::vector<Touch>& touches, const Touch& touch) {
        return std::ranges::binary_search(touches, touch.Ids, {}, &Touch::Ids);
    };
    for (auto& touch : _previousTouches) {
        if (!has(_touches, touch)) Report(touch, Contact::Phase::End);
        Clear(touch);
    }
    for (const auto& touch : _touches)
        Report(touch, has(_previousTouches, touch) ? Contact::Phase::Stay : Contact::Phase::Begin);
    _previousTouches.clear();
}

// The younger hitbox hears first, so that a shot does its work before what it hits can end it. Its listener may destroy
// either hitbox, which clears the touch.
void PhysicsWorld::Report(const Touch& touch, Contact::Phase phase) {
    if (!touch.First) return;
    const bool isSolid = touch.First->_options.Solid && touch.Second->_options.Solid;
    Guard([&] {
        touch.Second->_owner.OnContact({*touch.First, phase, isSolid, touch.Point, -touch.RelativeVelocity});
    });
    if (!touch.First) return;
    Guard([&] { touch.First->_owner.OnContact({*touch.Second, phase, isSolid, touch.Point, touch.RelativeVelocity}); });
}

void PhysicsWorld::Clear(Touch& touch) {
    if (!touch.First) return;
    --touch.First->_touchCount;
    --touch.Second->_touchCount;
    touch.First = touch.Second = nullptr;
}

} // namespace Engine
