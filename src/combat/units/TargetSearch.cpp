#include "combat/units/TargetSearch.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"

#include <limits>

namespace Combat {
namespace {

constexpr float Far = std::numeric_limits<float>::max();

// A candidate. One step of priority outweighs any difference in distance alone.
struct TargetStats {
    Ship* Target = nullptr;
    float Distance = Far;
    float Size = 0;
    int Priority = 0;

    static TargetStats Of(Ship& ship, float distance) {
        return {&ship, distance, ship.Body().Scale(), static_cast<int>(ship.Features().TargetPriority())};
    }

    static float Compare(float first, float second) {
        const float larger = std::max(first, second);
        return larger > 0 ? (first - second) / larger : 0;
    }

    bool IsBetterThan(const TargetStats& other) const {
        const auto priority = static_cast<float>(Priority - other.Priority);
        return 300 * Compare(other.Distance, Distance) + 300 * priority + 200 * Compare(Size, other.Size) > 0;
    }
};

bool IsHidden(const Ship& ship) {
    return ship.Features().TargetPriority() == TargetPriority::None;
}

bool Roll(Common::Random& random, int percent) {
    return percent > 99 || (percent > 0 && random.Percentage(percent));
}

bool Roll(Common::Random& random, float chance) {
    return chance > 0 && random.Percentage(chance);
}

} // namespace

Ship* GetEnemy(const Unit& unit, const Unit* whereToLook, const EnemyMatchingOptions& options) {
    auto& random = unit.Scene().Random();
    const bool ignoresDecoys = Roll(random, options.IgnoreDecoyChance);
    const bool takesDecoys = Roll(random, options.TakeDecoyChance);
    const auto side = unit.Side();

    TargetStats best;
    for (const auto& ship : unit.Scene().Ships()) {
        if (!ship->IsActive() || IsAlly(ship->Side(), side) || IsHidden(*ship)) continue;
        const bool isDecoy = ship->Class() == UnitClass::Decoy;
        if ((options.IgnoreDrones && ship->Class() == UnitClass::Drone) || (ignoresDecoys && isDecoy)) continue;
        if (options.UseDroneCamouflage && Roll(random, ship->Features().ChanceToAvoidDrone())) continue;

        const auto position = ship->Body().Position();
        const float allowance = unit.Body().Scale() / 3 + ship->Body().Scale() / 3;
        const float distance = Distance(position, unit.Body().Position()) - allowance;
        if (options.MaxDistance > 0) {
            const float reach = whereToLook ? Distance(position, whereToLook->Body().Position()) - allowance : distance;
            if (reach > options.MaxDistance) continue;
        }

        const auto candidate = TargetStats::Of(*ship, distance);
        if (!best.Target || (takesDecoys && isDecoy && best.Target->Class() != UnitClass::Decoy) ||
            candidate.IsBetterThan(best))
            best = candidate;
    }
    return best.Target;
}

Ship* GetEnemy(const Unit& unit, const EnemyMatchingOptions& options) {
    return GetEnemy(unit, unit.Class() == UnitClass::Drone ? unit.Owner() : nullptr, options);
}

Ship* GetEnemyForTurret(const Unit& unit, Vector2 turretPosition, float turretMountAngle, float turningRange,
                        float maxDistance, bool ignoreUnreachable) {
    const auto side = unit.Side();
    TargetStats best;
    bool isBestReachable = false;
    for (const auto& ship : unit.Scene().Ships()) {
        if (!ship->IsActive() || IsAlly(ship->Side(), side) || IsHidden(*ship)) continue;
        const auto offset = ship->Body().Position() - turretPosition;
        const float distance = offset.Length() - ship->Body().Scale() * 0.5f;
        if (distance > maxDistance && distance > 2 * maxDistance) continue;

        const bool isReachable =
            distance <= maxDistance &&
            (turningRange >= 180 || std::abs(DeltaAngle(Angle(offset), turretMountAngle)) <= turningRange);
        if (!isReachable && (ignoreUnreachable || isBestReachable)) continue;

        const auto candidate = TargetStats::Of(*ship, distance);
        if (isReachable == isBestReachable && best.IsBetterThan(candidate)) continue;
        best = candidate;
        isBestReachable = isReachable;
    }
    return best.Target;
}

Ship* GetEnemyForMissile(const Unit& unit, float rotation, float maxRange, float maxDeviation, bool trueVision,
                         bool ignoreDrones) {
    const auto isVisible = [&](const Ship& ship) {
        if (trueVision) return ship.Class() != UnitClass::Decoy;
        return !IsHidden(ship) && !Roll(unit.Scene().Random(), ship.Features().ChanceToAvoidMissile());
    };
    const auto& body = unit.Body();
    const auto side = unit.Side();

    TargetStats best;
    float bestDeviation = 360;
    bool hasTargetInCone = false;
    for (const auto& ship : unit.Scene().Ships()) {
        if (!ship->IsActive() || IsAlly(ship->Side(), side) || !isVisible(*ship)) continue;
        if (ignoreDrones && ship->Class() == UnitClass::Drone) continue;

        const auto offset = ship->Body().Position() - body.Position();
        const auto candidate =
            TargetStats::Of(*ship, offset.Length() - body.Scale() * 0.5f - ship->Body().Scale() * 0.5f);
        // This one can't win from any direction, which saves the arctangent for most ships.
        if (hasTargetInCone && candidate.Priority <= best.Priority && candidate.Distance >= best.Distance) continue;

        const float deviation = std::abs(DeltaAngle(Angle(offset), body.Rotation() + rotation));
        const bool isInCone = deviation <= maxDeviation;
        bool isBetter = isInCone ? candidate.Distance < best.Distance : deviation < bestDeviation;
        if (isInCone && candidate.Distance <= maxRange) {
            isBetter = !hasTargetInCone || candidate.Priority > best.Priority ||
                       (candidate.Priority == best.Priority && isBetter);
            hasTargetInCone = true;
        }
        if (!isBetter) continue;
        best = candidate;
        bestDeviation = deviation;
    }
    return best.Target;
}

void GetObjectsInRange(const Scene& scene, std::vector<Unit*>& targets, Vector2 center, float radius,
                       std::vector<Unit*>* parentedTargets, float parentedRadius) {
    targets.clear();
    for (const auto& unit : scene.Units()) {
        const auto& body = unit->Body();
        if (!body.Parent()) {
            if (SqrDistance(body.Position(), center) < radius * radius) targets.push_back(unit.get());
        } else if (parentedTargets && SqrDistance(body.WorldPosition(), center) < parentedRadius * parentedRadius) {
            parentedTargets->push_back(unit.get());
        }
    }
}

} // namespace Combat
