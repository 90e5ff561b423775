/*
 * Advances the rigid bodies, collects which hitboxes touch, and answers searches by circle and
 * ray. Solids touch through Box2D, while sensors are tested for overlap with what the grid finds.
 * Both kinds of touch go into `_touches`, which is compared with the previous step's list to tell
 * `Begin`, `Stay` and `End` apart. The listeners of a step run after the solver has returned,
 * because Box2D forbids changes to its world from within its callbacks.
 */
#include "engine/physics/PhysicsWorld.h"

#include "common/containers/Sequences.h"
#include "engine/Guard.h"
#include "engine/physics/Joint.h"
#include "engine/physics/Meters.h"
#include "engine/physics/RigidBody.h"

#include <box2d/box2d.h>

#include <algorithm>

using Common::Vector2;

namespace Engine {
namespace {

constexpr int VelocityIterations = 8;
constexpr int PositionIterations = 3;
constexpr int StepsAsFixtures = 10; // Solids that have touched often touch again soon.

Hitbox& HitboxOf(b2Fixture* fixture) {
    return *reinterpret_cast<Hitbox*>(fixture->GetUserData().pointer);
}

} // namespace

// Box2D calls these methods in the middle of its step, so they only answer, record a touch or
// clear a pointer.
struct PhysicsWorld::Backend final : b2ContactFilter, b2ContactListener, b2DestructionListener {
    explicit Backend(PhysicsWorld& world) : World(world) {
        Solver.SetContactFilter(this);
        Solver.SetContactListener(this);
        Solver.SetDestructionListener(this);
        // Box2D skips `PreSolve` for sleeping bodies, so a resting pair would seem to have parted.
        Solver.SetAllowSleeping(false);
        Solver.SetContinuousPhysics(false);
    }

    bool ShouldCollide(b2Fixture* first, b2Fixture* second) override {
        return World.MayTouch(HitboxOf(first), HitboxOf(second));
    }

    // After the solver has run, the speed of a ramming is gone.
    void PreSolve(b2Contact* contact, const b2Manifold*) override {
        // This comes once for each pair of touching fixtures, so two figures of several pieces can
        // add several touches in a step. `ReportTouches` keeps one.
        b2WorldManifold manifold;
        contact->GetWorldManifold(&manifold);
        auto* first = contact->GetFixtureA();
        auto* second = contact->GetFixtureB();
        const auto velocity = second->GetBody()->GetLinearVelocity() - first->GetBody()->GetLinearVelocity();
        World.AddTouch(HitboxOf(first), HitboxOf(second), ToUnits(manifold.points[0]), ToUnits(velocity));
    }

    // Box2D calls this for joints that go with a destroyed body, but not after `DestroyJoint`.
    void SayGoodbye(b2Joint* joint) override {
        reinterpret_cast<Joint*>(joint->GetUserData().pointer)->_joint = nullptr;
    }
    void SayGoodbye(b2Fixture*) override {}

    PhysicsWorld& World;
    b2World Solver{{0, 0}};
};

PhysicsWorld::PhysicsWorld(const LayerMasks& masks) : _masks(masks), _backend(std::make_unique<Backend>(*this)) {}

// Defined here, where `Backend` is complete, as `std::unique_ptr` needs to delete it.
PhysicsWorld::~PhysicsWorld() = default;

void PhysicsWorld::Step(float elapsedTime) {
    // `ReportTouches` left `_previousTouches` empty, so the swap also empties `_touches` for this
    // step.
    _previousTouches.swap(_touches);
    PrepareSolids();
    _backend->Solver.Step(elapsedTime, VelocityIterations, PositionIterations);
    FindSensorTouches();
    ReportTouches();
}

void PhysicsWorld::FindInCircle(Vector2 center, float radius, std::uint32_t layers,
                                std::vector<const Hitbox*>& found) const {
    found.clear();
    const auto circle = Figure::Circle(radius);
    if (circle.IsEmpty() || !IsFinite(center)) return;
    Search(HitboxGrid::Block::Around(center, radius), layers, [&](const Hitbox& hitbox) {
        if (Overlap(circle, {center}, hitbox._figure, hitbox._frame)) found.push_back(&hitbox);
    });
    // The order in the grid depends on past moves, so sorting by id makes the result repeatable.
    std::ranges::sort(found, {}, &Hitbox::_id);
}

void PhysicsWorld::CastRay(Vector2 origin, Vector2 direction, float length, std::uint32_t layers,
                           std::vector<RayHit>& found) const {
    found.clear();
    // Written this way round, the test also turns away a NaN length.
    if (!IsFinite(origin) || !(length > 0)) return;
    // Bounding the length matters for an infinite one, which would give NaN when multiplied by a
    // zero component.
    Search(HitboxGrid::Block::Between(origin, origin + direction * Bounded(length)), layers, [&](const Hitbox& hitbox) {
        const auto& frame = hitbox._frame;
        // The direction is turned into the figure's frame but not scaled, so it keeps its unit
        // length. The distance then comes out in local units: at scale 2, a hit 10 units away in
        // the world is 5 here, and is multiplied back.
        const Vector2 localDirection{Dot(frame.Heading, direction), Cross(frame.Heading, direction)};
        const auto distance = hitbox._figure.RayDistance(frame.ToLocal(origin), localDirection);
        if (distance && *distance * frame.Scale <= length) found.push_back({&hitbox, *distance * frame.Scale});
    });
    std::ranges::sort(found, {}, [](const RayHit& hit) { return std::pair(hit.Distance, hit.Target->_id); });
}

template <class Visit> void PhysicsWorld::Search(HitboxGrid::Block cells, std::uint32_t layers, Visit visit) const {
    const auto visitOnLayers = [&](const Hitbox& hitbox) {
        if (hitbox.IsOn(layers)) visit(hitbox);
    };
    _lasting.Search(cells, visitOnLayers);
    // `Move` gathers the layers of fleeting hitboxes, so a search on other layers skips their
    // grid.
    if (layers & _fleetingLayers) _fleeting.Search(cells, visitOnLayers);
}

b2World& PhysicsWorld::Solver() {
    return _backend->Solver;
}

void PhysicsWorld::Add(Hitbox& hitbox) {
    hitbox._id = ++_lastId;
    auto& list = ListOf(hitbox);
    hitbox._index = static_cast<int>(list.size());
    list.push_back(&hitbox);
}

void PhysicsWorld::Move(Hitbox& hitbox) {
    if (hitbox._options.IsFleeting) _fleetingLayers |= 1u << hitbox._layer;
    GridOf(hitbox).Move(hitbox._gridEntry, HitboxGrid::Block::Around(hitbox._frame.Position, hitbox.Radius()));
}

void PhysicsWorld::Remove(Hitbox& hitbox) {
    GridOf(hitbox).Move(hitbox._gridEntry, {});
    auto& list = ListOf(hitbox);
    // The last hitbox takes over the freed place: removing the first of three gives the third
    // index 0.
    list.back()->_index = hitbox._index;
    Common::QuickRemove(list, hitbox._index);
    for (auto* touches : {&_touches, &_previousTouches}) {
        for (auto& touch : *touches) {
            // The count covers both lists, so the walk stops once no touch of this hitbox is left.
            if (hitbox._touchCount == 0) return;
            if (touch.First != &hitbox && touch.Second != &hitbox) continue;
            auto& other = touch.First == &hitbox ? *touch.Second : *touch.First;
            // Cleared before the listener runs, because that may destroy the other hitbox too, and
            // its own removal walks these same lists. Touches are blanked and not erased, which
            // keeps the loops over them valid.
            Clear(touch);
            const bool isSolid = hitbox._options.Solid && other._options.Solid;
            Guard([&] { other._owner.OnContact({hitbox, Contact::Phase::End, isSolid}); });
        }
    }
}

bool PhysicsWorld::MayTouch(const Hitbox& first, const Hitbox& second) const {
    // Only the first's mask is read, and callers pass a pair in either order, so the masks must be
    // symmetric.
    const auto* group = first._options.Group;
    return first._isEnabled && second.IsOn(_masks[first._layer]) && (!group || group != second._options.Group);
}

bool PhysicsWorld::Touches(const Hitbox& first, const Hitbox& second) const {
    return MayTouch(first, second) && Overlap(first._figure, first._frame, second._figure, second._frame);
}

void PhysicsWorld::AddTouch(Hitbox& first, Hitbox& second, Vector2 point, Vector2 relativeVelocity) {
    // The lower id comes first, so a pair has the same key whoever found it. The velocity is the
    // second's relative to the first: ids 7 and 3 with (5, 0) are stored as 3 and 7 with (-5, 0).
    if (first._id > second._id) return AddTouch(second, first, point, -relativeVelocity);
    _touches.push_back({{first._id, second._id}, &first, &second, point, relativeVelocity});
}

// Box2D gets the fixtures of the solids that touch another, and loses them some steps after their last touch.
void PhysicsWorld::PrepareSolids() {
    const auto keepFixtures = [](Hitbox& first, Hitbox& second) {
        first._stepsAsFixtures = second._stepsAsFixtures = StepsAsFixtures;
    };
    // Box2D keeps solids that press on each other a little apart, so those don't overlap.
    for (const auto& touch : _previousTouches)
        if (touch.First && touch.First->_options.Solid && touch.Second->_options.Solid)
            keepFixtures(*touch.First, *touch.Second);
    for (auto* solid : _solids) {
        _lasting.Search(solid->_gridEntry.Cells, [&](Hitbox& other) {
            // Comparing ids tests each pair once and keeps a solid from meeting itself.
            if (other._options.Solid && other._id > solid->_id && Touches(*solid, other)) keepFixtures(*solid, other);
        });
    }
    // A separate loop, because any pair found above can still renew the count of either solid.
    for (auto* solid : _solids) {
        if (solid->_stepsAsFixtures == 0) continue;
        // A touch sets the count to 10 and this lowers it to 9 at once, so without another touch
        // the fixtures last nine steps and go in the tenth.
        if (--solid->_stepsAsFixtures > 0)
            solid->_options.Solid->AddFixtures(*solid);
        else
            solid->_options.Solid->RemoveFixtures();
    }
}

void PhysicsWorld::FindSensorTouches() {
    for (auto* sensor : _sensors) {
        // Fleeting hitboxes are not in this grid, so a lasting sensor never finds them. They find
        // it, which is why the id test below is not for them.
        _lasting.Search(sensor->_gridEntry.Cells, [&](Hitbox& other) {
            // Two lasting sensors find each other, and the pair counts once.
            if (!sensor->_options.IsFleeting && !other._options.Solid && other._id <= sensor->_id) return;
            if (Touches(*sensor, other)) AddTouch(*sensor, other);
        });
    }
}

void PhysicsWorld::ReportTouches() {
    // Sorting brings repeats together and allows the binary searches below. Being stable, it
    // leaves the touch that was added first as the one that is kept.
    std::ranges::stable_sort(_touches, {}, &Touch::Ids);
    const auto isSamePair = [](const Touch& first, const Touch& second) { return first.Ids == second.Ids; };
    _touches.erase(std::unique(_touches.begin(), _touches.end(), isSamePair), _touches.end());
    // Counted before any listener runs, since `Remove` relies on the counts to find the touches of
    // a destroyed hitbox.
    for (const auto& touch : _touches) {
        ++touch.First->_touchCount;
        ++touch.Second->_touchCount;
    }

    const auto has = [](const std::vector<Touch>& touches, const Touch& touch) {
        return std::ranges::binary_search(touches, touch.Ids, {}, &Touch::Ids);
    };
    for (auto& touch : _previousTouches) {
        if (!has(_touches, touch)) Report(touch, Contact::Phase::End);
        // Clearing leaves the ids in place, so the next loop can still look up which pairs are
        // old. Only after that may the list be emptied.
        Clear(touch);
    }
    for (const auto& touch : _touches)
        Report(touch, has(_previousTouches, touch) ? Contact::Phase::Stay : Contact::Phase::Begin);
    _previousTouches.clear();
}

// The younger hitbox hears first, so that a shot does its work before what it hits can end it. Its listener may destroy
// either hitbox, which clears the touch.
void PhysicsWorld::Report(const Touch& touch, Contact::Phase phase) {
    // Null if an earlier listener destroyed one of the two. `Remove` has then already sent the
    // `End`.
    if (!touch.First) return;
    const bool isSolid = touch.First->_options.Solid && touch.Second->_options.Solid;
    Guard([&] {
        // The stored velocity is the second's, so its listener gets the reverse: if only the
        // second moves, at (5, 0), it sees the first come at (-5, 0).
        touch.Second->_owner.OnContact({*touch.First, phase, isSolid, touch.Point, -touch.RelativeVelocity});
    });
    if (!touch.First) return;
    Guard([&] { touch.First->_owner.OnContact({*touch.Second, phase, isSolid, touch.Point, touch.RelativeVelocity}); });
}

void PhysicsWorld::Clear(Touch& touch) {
    if (!touch.First) return;
    --touch.First->_touchCount;
    --touch.Second->_touchCount;
    // Both become null together, so testing `First` is enough elsewhere.
    touch.First = touch.Second = nullptr;
}

} // namespace Engine
