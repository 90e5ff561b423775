/*
 * Turns condition records into closures that read the Context and answer true or false, which
 * becomes success or failure. Thresholds are read from the record at each evaluation, so a record
 * captured by reference has to outlive its node. Most tests are stateless, but the wait timer, the
 * measured target and the remembered mother ship live inside their closures from one evaluation to
 * the next. Tests on another ship first make sure that there is one, and the order of their
 * operands matters for that.
 */
#include "combat/ai/tree/nodes/Conditions.h"

#include "combat/ai/Helpers.h"
#include "combat/ai/tree/Context.h"
#include "combat/ai/tree/tactics/ShipQueries.h"
#include "combat/devices/SystemQueries.h"
#include "combat/ships/Ship.h"

#include <cstdint>

namespace Combat::BehaviorTree {

using namespace GameDatabase;

namespace {

// A decoy has no pools, so nothing of it runs low.
bool IsLow(const Ship* ship, ResourcePool ShipStats::*pool, const BehaviorThreshold& threshold) {
    // The pool is chosen by a member pointer, so one test serves armor, energy and shield. Stats
    // are read only after both checks on the ship have passed. The comparison is strict: with a
    // MinValue of 0.3, a pool at exactly 0.3 isn't low yet.
    return IsActive(ship) && !ship->Is(UnitClass::Decoy) && (ship->Stats().*pool).Percentage() < threshold.MinValue;
}

// Without a mother ship this fails for every state, so a ship that has none counts neither as
// abandoned nor as bereaved.
Node MothershipIs(UnitState state) {
    return [state](Context& context) { return context.Mothership() && context.Mothership()->State() == state; };
}

// A record that names no distance means the range to which the pilot is limited.
float DistanceOrLimit(float distance, const NodeBuilder& builder) {
    // Zero and negative distances both count as unnamed. The limit may itself be zero, so the
    // result isn't sure to be positive.
    return distance > 0 ? distance : builder.Settings.LimitedRange;
}

} // namespace

Node Create(const BehaviorTreeNode_HasEnoughEnergy& record, NodeBuilder&) {
    // Reaching the threshold exactly is enough here, unlike in the tests for low pools.
    return [&record](Context& context) { return context.EnergyLevelPercentage() >= record.FailIfLess; };
}

Node Create(const BehaviorTreeNode_IsLowOnHp& record, NodeBuilder&) {
    return [&record](Context& context) { return context.Ship.Stats().Armor.Percentage() < record.MinValue; };
}

Node Create(const BehaviorTreeNode_EnginePropulsionForce& record, NodeBuilder&) {
    return [&record](Context& context) {
        const auto& engine = context.Ship.Engine();
        // The first test keeps the division from a zero propulsion. With a propulsion of 10 and a
        // forward acceleration of 6 the ratio is 0.6, which meets a MinValue of 0.5.
        return engine.Propulsion() > 0 && engine.ForwardAcceleration() / engine.Propulsion() >= record.MinValue;
    };
}

Node Create(const BehaviorTreeNode_IsNotControledByPlayer& record, NodeBuilder&) {
    return [&record](Context& context) { return context.TimeSinceLastPlayerInput() > record.Cooldown; };
}

Node Create(const BehaviorTreeNode_HasIncomingThreat& record, NodeBuilder&) {
    return [&record](Context& context) { return context.TimeToCollision() <= record.TimeToCollision; };
}

// It counts the ticks in which it is evaluated, and goes on succeeding once the time is up.
Node Create(const BehaviorTreeNode_Wait& record, NodeBuilder&) {
    return [&record, elapsedTime = 0.0f, lastFrameId = std::int64_t{0}](Context& context) mutable {
        // An unbroken wait sees frame ids that rise by one: after frame 7, frame 8 goes on
        // counting, while frame 10 starts again from zero. Without the flag, the time from before
        // a gap is kept.
        if (record.ResetIfInterrupted && context.FrameId != lastFrameId + 1) elapsedTime = 0;
        lastFrameId = context.FrameId;
        // The current tick is added after a reset and so counts itself. With a Cooldown of 1 and
        // ticks of 0.25, the fourth evaluation is the first to succeed.
        elapsedTime += context.DeltaTime;
        return elapsedTime >= record.Cooldown;
    };
}

Node Create(const BehaviorTreeNode_HasMainTarget&, NodeBuilder&) {
    return [](Context& context) { return IsActive(context.TargetShip); };
}

Node Create(const BehaviorTreeNode_HasAdditionalTargets&, NodeBuilder&) {
    return [](Context& context) { return !context.SecondaryTargets().empty(); };
}

Node Create(const BehaviorTreeNode_MainTargetIsAlly&, NodeBuilder&) {
    return [](Context& context) { return IsActive(context.TargetShip) && IsAlly(*context.TargetShip, context.Ship); };
}

Node Create(const BehaviorTreeNode_MainTargetIsEnemy&, NodeBuilder&) {
    // This isn't the inverse of the ally test, as both fail when there is no active target.
    return [](Context& context) { return IsActive(context.TargetShip) && !IsAlly(*context.TargetShip, context.Ship); };
}

Node Create(const BehaviorTreeNode_MainTargetLowHp& record, NodeBuilder&) {
    return [&record](Context& context) { return IsLow(context.TargetShip.get(), &ShipStats::Armor, record); };
}

Node Create(const BehaviorTreeNode_MainTargetWithinAttackRange& record, NodeBuilder&) {
    return [&record](Context& context) {
        // The record picks a point between the shortest and the longest range of the selected
        // weapons: for 100 to 300, a MinMaxLerp of 0.5 demands a distance of at most 200.
        const float range = context.SelectedWeapons().Range().Lerp(record.MinMaxLerp);
        return context.TargetShip && range >= Helpers::Distance(context.Ship, *context.TargetShip);
    };
}

// It fails only for a target that is too far away, so it succeeds without one.
Node Create(const BehaviorTreeNode_TargetDistance& record, NodeBuilder& builder) {
    // The range is settled while the tree is built, so a later change to the settings doesn't
    // reach this node.
    return [maxRange = DistanceOrLimit(record.MaxDistance, builder)](Context& context) {
        return !IsActive(context.TargetShip) || Helpers::Distance(context.Ship, *context.TargetShip) <= maxRange;
    };
}

Node Create(const BehaviorTreeNode_IsFasterThanTarget& record, NodeBuilder&) {
    return [&record](Context& context) {
        const auto& target = context.TargetShip;
        // With a Multiplier of 1.5 and a target that can reach 10, the ship's own maximum must be
        // above 15.
        return target && context.Ship.Engine().MaxVelocity() > record.Multiplier * target->Engine().MaxVelocity();
    };
}

Node Create(const BehaviorTreeNode_HasLongerAttackRange& record, NodeBuilder&) {
    return [&record, target = MeasuredTarget()](Context& context) mutable {
        // Follow has to come first, since the radius is read from the target it has taken up; when
        // it answers false, the radius isn't read and the node fails. The ship's side of the
        // comparison counts all its weapons, not just the selected ones.
        return target.Follow(context.TargetShip) &&
               context.AllWeapons.Range().Max > target.AttackRadius() * record.Multiplier;
    };
}

Node Create(const BehaviorTreeNode_HasMothership&, NodeBuilder&) {
    return MothershipIs(UnitState::Active);
}

Node Create(const BehaviorTreeNode_MotherShipRetreated&, NodeBuilder&) {
    return MothershipIs(UnitState::Inactive);
}

Node Create(const BehaviorTreeNode_MotherShipDestroyed&, NodeBuilder&) {
    return MothershipIs(UnitState::Destroyed);
}

Node Create(const BehaviorTreeNode_MothershipLowHp& record, NodeBuilder&) {
    return [&record](Context& context) { return IsLow(context.Mothership(), &ShipStats::Armor, record); };
}

Node Create(const BehaviorTreeNode_MothershipLowEnergy& record, NodeBuilder&) {
    return [&record](Context& context) { return IsLow(context.Mothership(), &ShipStats::Energy, record); };
}

// An energy shield lives on its ship's energy, so that is what counts for a ship that has one.
Node Create(const BehaviorTreeNode_MothershipLowShield& record, NodeBuilder&) {
    return [&record, known = Context::SharedShip(), hasShieldDevice = false](Context& context) mutable {
        Ship* mothership = context.Mothership();
        // The devices are searched only when a different mother ship turns up, not in each tick.
        // While there is none, the last one stays remembered.
        if (mothership && mothership != known.get()) {
            known = Share(mothership);
            // The search gives an index, and a negative one means that no such device was found.
            hasShieldDevice = FindFirstDevice(mothership->Systems(), DeviceClass::EnergyShield) >= 0;
        }
        return IsLow(mothership, hasShieldDevice ? &ShipStats::Energy : &ShipStats::Shield, record);
    };
}

Node Create(const BehaviorTreeNode_MothershipDistanceExceeded& record, NodeBuilder& builder) {
    const float maxRange = DistanceOrLimit(record.MaxDistance, builder);
    // With no positive range there is nothing to exceed. A constant failure lets the parent nodes
    // simplify themselves while the tree is built.
    if (maxRange <= 0) return NodeState::Failure;
    return [maxRange](Context& context) {
        return IsActive(context.Mothership()) && Helpers::Distance(context.Ship, *context.Mothership()) > maxRange;
    };
}

} // namespace Combat::BehaviorTree
