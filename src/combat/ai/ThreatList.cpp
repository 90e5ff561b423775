#include "combat/ai/ThreatList.h"

#include "combat/collision/colliders/CircleCollider.h"
#include "combat/collision/colliders/CommonCollider.h"
#include "combat/collision/colliders/RayCastCollider.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"

#include <algorithm>
#include <optional>

namespace Combat {
namespace {

constexpr float FreeUnitRadius = 20;
constexpr float AttachedUnitRadius = 1000;
constexpr float LookAheadTime = 5;

// The time until the two are closest, if they touch then.
std::optional<float> TimeToContact(const Body& ship, const Body& unit) {
    const auto velocity = ship.Velocity() - unit.Velocity();
    const float speed = velocity.Length();
    if (speed == 0) return std::nullopt;

    const auto offset = unit.Position() - ship.Position();
    const auto track = Normalized(velocity);
    const float way = std::max(0.0f, Dot(offset, track));
    const float time = way / speed;
    if (time < LookAheadTime && 2 * Distance(track * way, offset) <= unit.Scale() + ship.Scale()) return time;
    return std::nullopt;
}

bool Covers(const Unit& area, const Body& ship) {
    const auto* collider = area.Collider();
    const auto offset = ship.Position() - area.Body().WorldPosition();
    const auto isWithin = [&](float radius) { return offset.SquaredLength() <= radius * radius; };

    if (dynamic_cast<const RayCastCollider*>(collider)) {
        // A beam's world position is its end, and its own rotation is relative to its mount.
        const auto fromMuzzle = ship.Position() - area.Body().WorldPositionNoOffset();
        const auto ray = Direction(area.Body().WorldRotation()) * collider->MaxRange();
        return isWithin(collider->MaxRange()) &&
               Common::Geometry::Point2VectorDistance(fromMuzzle, ray) <= ship.Scale() / 2;
    }
    if (dynamic_cast<const CommonCollider*>(collider)) return isWithin((ship.Scale() + area.Body().Scale()) / 2);
    return dynamic_cast<const CircleCollider*>(collider) && isWithin(collider->MaxRange());
}

} // namespace

void ThreatList::Update(const Ship& ship, const Analyzer& isThreat) {
    _threats.clear();
    _timeToHit = NoHit;
    if (!isThreat || !ship.IsActive()) return;

    const auto& body = ship.Body();
    const auto position = body.Position();
    const float margin = body.Scale(); // It is more than the ship's radius, and `Covers` is exact.
    for (const auto& place : ship.Scene().Places()) {
        const float reach = place.IsAttached ? std::min(place.Reach + margin, AttachedUnitRadius) : FreeUnitRadius;
        if (SqrDistance(place.Position, position) >= reach * reach || !isThreat(ship, *place.Unit)) continue;
        auto& unit = *place.Unit;
        if (!place.IsAttached) {
            if (const auto time = TimeToContact(body, unit.Body())) Add(unit, *time);
        } else if (unit.Is(UnitClass::AreaOfEffect) && Covers(unit, body)) {
            Add(unit, 0);
        }
    }
}

void ThreatList::Update(float elapsedTime, const Ship& ship, const Analyzer& isThreat) {
    _cooldown -= elapsedTime;
    if (_cooldown > 0) return;
    _cooldown = UpdateInterval;
    Update(ship, isThreat);
}

void ThreatList::Add(Unit& threat, float timeToHit) {
    _threats.push_back(Share(&threat));
    _timeToHit = std::min(_timeToHit, timeToHit);
}

} // namespace Combat
