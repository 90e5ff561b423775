/*
 * Turns database records into the leaves of a behaviour tree that steer a ship. A Create function
 * works out what stays fixed for the life of the tree, such as bands, radii and device indexes,
 * and captures it in a callable. When the tree runs, that callable reads the situation from the
 * Context, hands it to the manoeuvres of Navigation, and passes course, thrust and device requests
 * to the shared Controls. Several callables hold a reference to their record, so the records must
 * outlive the tree. Nodes that need memory between ticks, such as the obstacle bypass, own it
 * themselves.
 */
#include "combat/ai/tree/nodes/Movement.h"

#include "combat/ai/Helpers.h"
#include "combat/ai/ThreatAnalyzer.h"
#include "combat/ai/tree/Context.h"
#include "combat/ai/tree/tactics/Navigation.h"
#include "combat/ai/tree/tactics/ShipQueries.h"
#include "combat/devices/oneshot/WarpDrive.h"
#include "combat/devices/SystemQueries.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"

#include <algorithm>
#include <memory>

namespace Combat::BehaviorTree {

using namespace GameDatabase;
using enum NodeState;

namespace {

// The outer edge of the escape band, so that a ship that has fled well beyond the radius still
// counts as having arrived.
constexpr float FarAway = 1000;

// A device that is off is switched on only for a good reason, and one that is on is kept on more readily.
constexpr float AfterburnerMaxError = 15;
// A share of full energy. It is asked for only when the afterburner is off, so a burn that has
// begun may go on below it.
constexpr float AfterburnerMinEnergy = 0.5f;
// Chase compares this with the distance left before its shortest weapon reaches, Ram with the
// whole distance to the target.
constexpr float AfterburnerMinDistance = 10;
constexpr float WarpMaxError = 5;
constexpr float WarpMinDistance = 5;

constexpr float BraceTime = 1;      // before the impact of a ram
constexpr float MaxDodgedSpeed = 3; // in units of the ship's own top speed
constexpr float MaxDodgeAngle = 20;

// Arrival is tested anew at each call, so a ship that drifts out of place gets Running again from
// the same node.
NodeState SuccessOnce(bool isThere) {
    return isThere ? Success : Running;
}

// A node that manoeuvres relative to the main target, and fails without one.
template <class Manoeuvre> Node WithTarget(Manoeuvre manoeuvre) {
    // The manoeuvre is copied into a callable that isn't mutable, so it can't change its own
    // captures. A node with state has to be written without this helper, as
    // EscapeTargetAttackRadius is.
    return [manoeuvre](Context& context) {
        return context.TargetShip ? manoeuvre(context, *context.TargetShip) : Failure;
    };
}

void UseAfterburner(Context& context, int accelerator, const Pursuit& pursuit) {
    // A negative index means that the ship has no such device or may not use it.
    if (accelerator < 0 || pursuit.DeltaAngle > AfterburnerMaxError) return;
    const Ship& ship = context.Ship;
    if (ship.Systems()[accelerator].Active || ship.Stats().Energy.Percentage() >= AfterburnerMinEnergy)
        context.Controls.ActivateSystem(accelerator);
}

// The distance is what remains to be covered, not the distance to the target. A drive that is on
// stays on while the rest is above 0 and within its range, whatever the angle. With 3 left, a
// running drive goes on, but an idle one isn't started, because 3 is below WarpMinDistance.
void UseWarpDrive(Context& context, int index, const Pursuit& pursuit, float distance) {
    if (index < 0) return;
    const auto& drive = *context.Ship.Systems().As<WarpDrive>(index);
    if (distance <= 0 || distance > drive.MaxRange()) return;
    if (drive.Active || (pursuit.DeltaAngle <= WarpMaxError && distance >= WarpMinDistance))
        context.Controls.ActivateSystem(index);
}

// Turns away from what the ship has run into, the more sharply the longer it stays stuck.
class ObstacleBypass {
public:
    // Fails when there is nothing to get round, which lets the tree go on to other nodes. Track
    // has to run first, because it decides whether an obstacle is still remembered.
    NodeState operator()(Context& context) {
        const Ship& ship = context.Ship;
        const Collider* collider = ship.Collider();
        if (!collider) return Failure;
        Track(ship, collider->LastCollision(), context.DeltaTime);
        if (!_obstacle) return Failure;

        // Only contact that lasts widens the turn. From 60 degrees it takes two seconds of it to
        // reach the limit of 180, which is straight away from the obstacle.
        if (collider->ActiveCollision() == _obstacle.get())
            _turnAngle = std::min(_turnAngle + TurnAngleGrowth * context.DeltaTime, 180.0f);

        const float bearing = Angle(OffsetTo(ship, *_obstacle));
        // The course passes the obstacle on the side to which the ship already points. With a
        // heading of 0, a bearing of 20 and a turn of 60 it is -40; with a heading of 40 it is 80.
        const float course =
            DeltaAngle(ship.Body().Rotation(), bearing) > 0 ? bearing - _turnAngle : bearing + _turnAngle;
        context.Controls.SetCourse(course);
        // The engine waits until the ship has mostly turned, or it would push into the obstacle.
        // The permitted error grows with the turn: 20 degrees at 60, 60 degrees at 180.
        context.Controls.SetThrust(CourseError(ship, course) < _turnAngle / 3 ? 1 : 0);
        return Running;
    }

private:
    // How long the bypass goes on after the last collision with an obstacle was reported, so that
    // the ship gets clear instead of turning straight back.
    static constexpr float Memory = 0.5f; // in seconds
    static constexpr float InitialTurnAngle = 60;
    static constexpr float TurnAngleGrowth = 60; // in degrees a second

    void Track(const Ship& ship, Unit* lastCollision, float deltaTime) {
        _timeSinceSeen += deltaTime;
        if (lastCollision && ThreatAnalyzer::IsObstacle(ship, *lastCollision)) {
            // The same obstacle keeps the angle that has built up. One that was forgotten and is
            // hit again counts as new, since the pointer was cleared, and starts from 60 degrees.
            if (lastCollision != _obstacle.get()) _turnAngle = InitialTurnAngle;
            // Shared ownership keeps the unit alive while it is remembered, since later ticks
            // still read its position.
            _obstacle = Share(lastCollision);
            _timeSinceSeen = 0;
        } else if (_timeSinceSeen > Memory) {
            _obstacle = nullptr;
        }
    }

    std::shared_ptr<Unit> _obstacle;
    float _timeSinceSeen = Memory;
    float _turnAngle = InitialTurnAngle;
};

} // namespace

Node Create(const BehaviorTreeNode_KeepDistance& record, NodeBuilder&) {
    // The record may hold the two distances in either order: 20 and 10 become a band from 10 to
    // 20.
    const Band band{std::min(record.MinDistance, record.MaxDistance), std::max(record.MinDistance, record.MaxDistance)};
    return WithTarget([band](Context& context, const Ship& target) {
        return SuccessOnce(KeepDistance(context.Ship, target, band, context.Controls));
    });
}

Node Create(const BehaviorTreeNode_MoveToAttackRange& record, NodeBuilder&) {
    const float multiplier = record.Multiplier > 0 ? record.Multiplier : 1;
    return WithTarget([&record, multiplier](Context& context, const Ship& target) {
        // The range is read at each run, because the selected weapons may change. With ranges from
        // 10 to 30, a lerp of 0.5 and a multiplier of 1.5 it is 20 * 1.5 = 30.
        const float range = multiplier * context.SelectedWeapons().Range().Lerp(record.MinMaxLerp);
        // The band starts at 0, so the ship only closes in and isn't sent back for being near.
        // Without any range there is nothing to approach for, and the node fails.
        return range > 0 ? SuccessOnce(KeepDistance(context.Ship, target, {0, range}, context.Controls)) : Failure;
    });
}

Node Create(const BehaviorTreeNode_MaintainAttackRange& record, NodeBuilder& builder) {
    // Half the width of the area caps the orbit, however far the weapons reach.
    const float maxRange = builder.Ship.Scene().Settings().AreaWidth / 2;
    return WithTarget([&record, maxRange](Context& context, const Ship& target) {
        const float range = std::min(context.SelectedWeapons().Range().Lerp(record.MinMaxLerp), maxRange);
        // The tolerance is a share of the range: a range of 20 with a tolerance of 0.1 gives a
        // band from 18 to 20.
        const Band band{range - record.Tolerance * range, range};
        return SuccessOnce(FlyAround(context.Ship, target, band, Spin::Nearest, context.Controls));
    });
}

Node Create(const BehaviorTreeNode_EscapeTargetAttackRadius&, NodeBuilder&) {
    return [measured = MeasuredTarget()](Context& context) mutable {
        // Having no target to flee from is a success here, not a failure. The measurement is
        // carried from tick to tick, and the target may be dereferenced only after Follow has
        // answered true.
        if (!measured.Follow(context.TargetShip)) return Success;
        const Ship& target = *context.TargetShip;
        // FlyAround adds a third of both sizes on top. With an attack radius of 20 and sizes of 2
        // and 4, the band starts at 26 and the ship flies on until the centres are 28 apart.
        const Band band{measured.AttackRadius() + target.Body().Scale() + context.Ship.Body().Scale(), FarAway};
        return SuccessOnce(FlyAround(context.Ship, target, band, Spin::Nearest, context.Controls));
    };
}

// Each ship draws an orbit of its own.
Node Create(const BehaviorTreeNode_FlyAroundMothership& record, NodeBuilder& builder) {
    // Drawn once, when the node is built, so the orbit stays the same afterwards. Distances of 10
    // and 20 with a share of 0.3 give a radius of 13.
    const auto share = static_cast<float>(builder.Ship.Scene().Random().NextDouble());
    const float radius = record.MinDistance + (record.MaxDistance - record.MinDistance) * share;
    // Both edges are equal, so the node succeeds only at exactly this distance and otherwise keeps
    // steering, which is what holds the ship in orbit.
    return [orbit = Band{radius, radius}](Context& context) {
        const Ship* mothership = context.Mothership();
        if (!IsActive(mothership)) return Failure;
        return SuccessOnce(FlyAround(context.Ship, *mothership, orbit, Spin::CounterClockwise, context.Controls));
    };
}

Node Create(const BehaviorTreeNode_MatchVelocityWithTarget& record, NodeBuilder&) {
    return WithTarget([&record](Context& context, const Ship& target) {
        return SuccessOnce(
            TryReachVelocity(context.Ship, target.Body().Velocity(), record.Tolerance, context.Controls));
    });
}

Node Create(const BehaviorTreeNode_SlowDown& record, NodeBuilder&) {
    return [&record](Context& context) {
        // The empty vector is a standstill, so the ship brakes by thrusting against its own
        // motion.
        return SuccessOnce(TryReachVelocity(context.Ship, {}, record.Tolerance, context.Controls));
    };
}

Node Create(const BehaviorTreeNode_LookAtTarget&, NodeBuilder&) {
    return WithTarget([](Context& context, const Ship& target) {
        // Sets a course but no thrust, and goes on running even when the ship already points at
        // the target.
        context.Controls.SetCourse(Angle(OffsetTo(context.Ship, target)));
        return Running;
    });
}

// Afterburner and warp drive bring the ship as far as the range of its shortest weapon.
Node Create(const BehaviorTreeNode_Chase&, NodeBuilder& builder) {
    // Devices are looked up once, and the indexes are kept for the life of the node.
    const int accelerator = FindFirstDevice(builder.Ship.Systems(), DeviceClass::Accelerator);
    const int warpDrive = builder.Ship.Systems().FindFirst<WarpDrive>();
    return WithTarget([accelerator, warpDrive](Context& context, const Ship& target) {
        const Pursuit pursuit = ChaseAndRam(context.Ship, &target, context.Controls);
        // Until the ship points well enough to fire its engine, a boost would carry it off course.
        if (pursuit.Status != Pursuit::State::FullThrottle) return Running;

        // With the target 60 away and a shortest range of 25, 35 are left to cover. Once every
        // weapon reaches, this is no longer positive, and neither device is used.
        const float distance = Helpers::Distance(context.Ship, target) - context.SelectedWeapons().Range().Min;
        if (distance > AfterburnerMinDistance) UseAfterburner(context, accelerator, pursuit);
        UseWarpDrive(context, warpDrive, pursuit, distance);
        return Running;
    });
}

Node Create(const BehaviorTreeNode_Ram& record, NodeBuilder& builder) {
    const auto find = [&](DeviceClass deviceClass) {
        // When the record forbids devices, the index is the same as for a ship that has none.
        return record.UseShipSystems ? FindFirstDevice(builder.Ship.Systems(), deviceClass) : -1;
    };
    return WithTarget([accelerator = find(DeviceClass::Accelerator),
                       fortification = find(DeviceClass::Fortification)](Context& context, const Ship& target) {
        using enum Pursuit::State;
        const Pursuit pursuit = ChaseAndRam(context.Ship, &target, context.Controls);
        // Checked before the status, so that the ship still braces in the last second if it no
        // longer points well enough to thrust.
        if (pursuit.TimeToHit < BraceTime) {
            context.Controls.ActivateSystem(fortification);
            return Running;
        }
        // Following means that no interception exists and the ship is still turning. A ship that
        // already thrusts towards such a target keeps trying.
        if (pursuit.Status == NoTarget || pursuit.Status == Following) return Failure;

        // The weapons' range isn't subtracted as it is in Chase, because a ram has to go all the
        // way.
        if (pursuit.Status == FullThrottle && Helpers::Distance(context.Ship, target) >= AfterburnerMinDistance)
            UseAfterburner(context, accelerator, pursuit);
        return Running;
    });
}

// The ship speeds up, and the faster it flies, the more it bends away from the side of the threats.
Node Create(const BehaviorTreeNode_AvoidThreats&, NodeBuilder&) {
    return [](Context& context) {
        const Body& body = context.Ship.Body();
        const float topSpeed = context.Ship.Engine().MaxVelocity();

        Vector2 direction;
        bool isThreatened = false;
        for (const auto& threat : context.Threats()) {
            // What flies more than three times as fast as this ship can is left out, as there is
            // no dodging it. At a top speed of 10 the limit is 30.
            if (threat->Body().Velocity().Length() > MaxDodgedSpeed * topSpeed) continue;
            // Each threat adds a vector of length 1, so the sum shows the side where more of them
            // are, regardless of distance.
            direction += Normalized(OffsetTo(context.Ship, *threat));
            isThreatened = true;
        }
        if (!isThreatened) return Success;

        // Only speed along the ship's nose counts. At half the top speed the turn is 10 degrees;
        // standing still or drifting backwards gives 0, and the ship just accelerates.
        const float turn =
            MaxDodgeAngle * std::clamp(Dot(body.Velocity(), Direction(body.Rotation())) / topSpeed, 0.0f, 1.0f);
        const bool isOnLeft = DeltaAngle(Angle(direction), body.Rotation()) < 0;
        context.Controls.SetThrust(1);
        context.Controls.SetCourse(isOnLeft ? body.Rotation() - turn : body.Rotation() + turn);
        return Running;
    };
}

Node Create(const BehaviorTreeNode_BypassObstacles&, NodeBuilder&) {
    // Each node gets an instance of its own, whose obstacle and turn angle last from tick to tick.
    return ObstacleBypass();
}

} // namespace Combat::BehaviorTree
