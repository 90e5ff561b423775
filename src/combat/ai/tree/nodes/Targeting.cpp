/*
 * Builds the tree's leaves that choose the main target or refresh the lists of further targets and
 * threats. Searching nodes share one pattern: a validity test and a search function are handed to
 * FindTarget, which runs them with cooldowns and keeps the node's own choice between ticks. The
 * result goes into the Context, where the steering nodes read it. Since several nodes may write
 * the same TargetShip, each search first looks at what is there. Records are captured by reference
 * and must outlive the nodes.
 */
#include "combat/ai/tree/nodes/Targeting.h"

#include "combat/ai/Helpers.h"
#include "combat/ai/tree/Context.h"
#include "combat/ai/tree/tactics/TargetLocator.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "constructor/stats/ShipSpecification.h"
#include "database/records/Ships.h"

#include <algorithm>

namespace Combat::BehaviorTree {

using namespace GameDatabase;

namespace {

// Stands for never as a cooldown. As a negative start time it makes the first search due at once.
constexpr float OneDay = 86'400;
// Leaves some room to search even where the limited range is 0.
constexpr float MinLeash = 5;
constexpr float CloseLeashShare = 0.25f;
constexpr float RepairedArmor = 0.99f;
constexpr float StarbaseSearchInterval = 1;

// Keeps the main target for as long as `isValid` accepts it, and asks `find` for another: after the record's shorter
// cooldown while there is none, after its longer one while there is. A cooldown of 0 means never.
template <class Record, class IsValid, class Find> Node FindTarget(const Record& record, IsValid isValid, Find find) {
    const float findCooldown = record.MinCooldown > 0 ? record.MinCooldown : OneDay;
    const float changeCooldown = record.MaxCooldown > 0 ? record.MaxCooldown : OneDay;

    // The search time starts a day back, so even a cooldown of "never" permits one search at time
    // 0: 0 + 86400 >= 86400. After that it is up to the cooldowns.
    return [=, target = Context::SharedShip(), searchTime = -OneDay](Context& context) mutable {
        const auto accepts = [&](const Ship* ship) { return IsActive(ship) && isValid(*ship, context); };

        // Another node may have set a target since. One that suits this node is taken over, with its age.
        if (accepts(context.TargetShip.get())) {
            // Taking over the time as well makes the longer cooldown count from when the target
            // was set, not from when this node first saw it.
            target = context.TargetShip;
            searchTime = context.LastTargetUpdateTime;
        } else if (accepts(target.get())) {
            // The target in the Context doesn't suit this node, but its own earlier choice still
            // does and is put back.
            context.TargetShip = target;
            context.LastTargetUpdateTime = searchTime;
        } else {
            // Neither suits, so the Context is cleared too, even of a target that another node has
            // set.
            context.TargetShip = target = nullptr;
        }

        if (context.Time - searchTime >= (target ? changeCooldown : findCooldown)) {
            // The time is noted before the outcome is known, so a search that finds nothing waits
            // out its cooldown as well.
            context.LastTargetUpdateTime = searchTime = context.Time;
            // What was found must pass the same test as a target that is kept, or it would be
            // dropped on the next tick. If it fails, the present target stays.
            if (Ship* found = find(context); accepts(found)) context.TargetShip = target = Share(found);
        }
        return target != nullptr;
    };
}

// How far from its mother ship the pilot looks for a target: as far as it may stray, and as far again as it can shoot.
float SearchRadius(bool inAttackRange, const NodeBuilder& builder) {
    // With a limited range of 40 and weapons that reach 15, a drone that is to stay in attack
    // range gets 40 * 0.25 + 15 = 25, any other pilot 40 + 15 = 55.
    const bool staysClose = inAttackRange && builder.Ship.Is(UnitClass::Drone);
    const float leash = builder.Settings.LimitedRange * (staysClose ? CloseLeashShare : 1);
    return std::max(leash, MinLeash) + builder.Weapons.Range().Max;
}

bool IsNearMothership(const Ship& target, const Context& context, float radius) {
    // Without an active mother ship there is nothing to stay near, and any distance will do.
    return !IsActive(context.Mothership()) || Helpers::Distance(*context.Mothership(), target) <= radius;
}

bool IsPrey(const Ship& target, const Context& context, const BehaviorTreeNode_FindEnemy& record) {
    // Ignoring drones leaves only the class Ship, so units of other classes are turned down as
    // well.
    return !IsAlly(target, context.Ship) && (!record.IgnoreDrones || target.Is(UnitClass::Ship));
}

Node FindNearestEnemy(const BehaviorTreeNode_FindEnemy& record) {
    return FindTarget(
        record, [&record](const Ship& target, const Context& context) { return IsPrey(target, context, record); },
        [&record](const Context& context) { return TargetLocator::FindEnemy(context.Ship, record.IgnoreDrones, 0); });
}

Node FindEnemyInAttackRange(const BehaviorTreeNode_FindEnemy& record, float range) {
    // The distance is from the ship itself, so an enemy that slips out of range is lost on the
    // next tick and the shorter cooldown applies.
    const auto isValid = [&record, range](const Ship& target, const Context& context) {
        return IsPrey(target, context, record) && Helpers::Distance(context.Ship, target) <= range;
    };
    return FindTarget(record, isValid, [&record, range](const Context& context) {
        return TargetLocator::FindEnemy(context.Ship, record.IgnoreDrones, range);
    });
}

Node FindEnemyNearMothership(const BehaviorTreeNode_FindEnemy& record, float radius) {
    const auto isValid = [&record, radius](const Ship& target, const Context& context) {
        return IsPrey(target, context, record) && IsNearMothership(target, context, radius);
    };
    return FindTarget(record, isValid, [&record, radius](const Context& context) {
        // Has to match IsNearMothership, which accepts any distance once the mother ship is gone.
        if (!IsActive(context.Mothership())) return TargetLocator::FindEnemy(context.Ship, record.IgnoreDrones, 0);
        return TargetLocator::FindEnemyNear(context.Ship, *context.Mothership(), record.IgnoreDrones, radius);
    });
}

// A decoy shares the specification of the ship that threw it out.
bool IsStarbase(const Ship& ship) {
    return !ship.Is(UnitClass::Decoy) && ship.Specification().Stats.ShipModel().SizeClass == SizeClass::Starbase;
}

Node TargetStarbase(bool isAlly) {
    // Starting one interval back makes the first search due at time 0.
    return [isAlly, starbase = Context::SharedShip(), searchTime = -StarbaseSearchInterval](Context& context) mutable {
        const auto isWanted = [&](const Context::SharedShip& ship) {
            return IsActive(ship) && IsStarbase(*ship) && IsAlly(*ship, context.Ship) == isAlly;
        };
        // A suitable starbase set by another node is left in place and isn't remembered here.
        if (isWanted(context.TargetShip)) return true;

        // The remembered starbase is tested again at each use, since it may have been destroyed or
        // may have changed sides.
        if (!isWanted(starbase)) {
            if (context.Time - searchTime < StarbaseSearchInterval) return false;
            searchTime = context.Time;
            const auto& ships = context.Ship.Scene().Ships();
            // Takes the first match in the scene's order, not the nearest. When there is none, the
            // node fails and leaves the present target untouched.
            const auto found = std::ranges::find_if(ships, isWanted);
            if (found == ships.end()) return false;
            starbase = *found;
        }
        context.TargetShip = starbase;
        return true;
    };
}

} // namespace

Node Create(const BehaviorTreeNode_FindEnemy& record, NodeBuilder& builder) {
    const bool isLeashed = builder.Settings.LimitedRange > 0;
    // A limited range always ties a drone to its mother ship. Other ships are tied only if they
    // needn't stay in attack range; otherwise their weapons' reach decides.
    if (isLeashed && (builder.Ship.Is(UnitClass::Drone) || !record.InAttackRange))
        return FindEnemyNearMothership(record, SearchRadius(record.InAttackRange, builder));
    if (record.InAttackRange) return FindEnemyInAttackRange(record, builder.Weapons.Range().Max);
    return FindNearestEnemy(record);
}

// An ally is chosen when it is well damaged, and kept until it is whole again.
Node Create(const BehaviorTreeNode_FindDamagedAlly& record, NodeBuilder& builder) {
    const float radius = SearchRadius(record.InAttackRange, builder);
    // The upper limit of 99% armour governs how long an ally is kept; which one is picked is up to
    // the search below.
    const auto isValid = [radius](const Ship& target, const Context& context) {
        return IsAlly(target, context.Ship) && target.Is(UnitClass::Ship) &&
               target.Stats().Armor.Percentage() <= RepairedArmor && IsNearMothership(target, context, radius);
    };
    return FindTarget(record, isValid, [radius](const Context& context) {
        return TargetLocator::FindTargetForRepair(context.Ship, context.Mothership(), radius);
    });
}

Node Create(const BehaviorTreeNode_TargetAllyStarbase&, NodeBuilder&) {
    return TargetStarbase(true);
}

Node Create(const BehaviorTreeNode_TargetEnemyStarbase&, NodeBuilder&) {
    return TargetStarbase(false);
}

Node Create(const BehaviorTreeNode_TargetMothership&, NodeBuilder&) {
    return [](Context& context) {
        // On failure the previous target stays as it was.
        if (!IsActive(context.Mothership())) return false;
        context.TargetShip = Share(context.Mothership());
        return true;
    };
}

Node Create(const BehaviorTreeNode_TargetMessageSender&, NodeBuilder&) {
    return [](Context& context) {
        // The target is replaced before it is tested, so a failure leaves the node's caller with a
        // missing or inactive target, not with the old one.
        context.TargetShip = context.LastMessageSender;
        return IsActive(context.TargetShip);
    };
}

Node Create(const BehaviorTreeNode_ForgetMainTarget&, NodeBuilder&) {
    return [](Context& context) {
        context.TargetShip = nullptr;
        return NodeState::Success;
    };
}

Node Create(const BehaviorTreeNode_LookForAdditionalTargets& record, NodeBuilder&) {
    return [&record](Context& context) {
        context.UpdateTargetList(record.Cooldown);
        return !context.SecondaryTargets().empty();
    };
}

Node Create(const BehaviorTreeNode_LookForThreats& record, NodeBuilder&) {
    return [&record](Context& context) {
        // This is the list that AvoidThreats steers away from.
        context.UpdateThreatList(record.Cooldown);
        return !context.Threats().empty();
    };
}

} // namespace Combat::BehaviorTree
