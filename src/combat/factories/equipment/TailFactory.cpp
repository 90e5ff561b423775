#include "combat/factories/equipment/TailFactory.h"

#include "combat/effects/Sounds.h"
#include "combat/effects/triggers/Explosions.h"
#include "combat/factories/equipment/DamageNumbers.h"
#include "combat/objects/tails/WormSegment.h"
#include "combat/units/Scene.h"
#include "combat/views/Templates.h"
#include "combat/views/View.h"
#include "common/Trace.h"
#include "constructor/stats/ShipSpecification.h"

#include <cmath>

namespace Combat {

namespace {
constexpr float Taper = TailSegment::Taper;
constexpr float WormWeightShare = 0.1f; // of the ship's weight

// These are for the tail that grows back.
constexpr float ExtraHeadOffset = 0.15f;
constexpr float MaxHeadAngle = 75;
constexpr float MaxAngle = 40;
} // namespace

TailFactory::TailFactory(Engine::Context& scene) : _scene(scene), _templates(scene), _effects(scene), _sounds(scene) {}

const ObjectTemplate* TailFactory::FindTemplate(const DeviceStats& device) {
    const auto* look = device.Prefab ? _templates.Find(device.Prefab) : _templates.Find(device.ObjectPrefab);
    if (look && look->WormTail) return look;

    Common::Trace::LogError("Prefab is not suitable for the worm tail");
    return nullptr;
}

template <class Segment, class... Arguments>
std::shared_ptr<Segment> TailFactory::CreateSegment(const ObjectTemplate& look, Ship& ship, Unit& parent, float weight,
                                                    const TailSegment::Hinge& hinge, Arguments... arguments) {
    const auto& paint = ship.Specification().Stats.ShipColor;
    auto view = look.CreateView();
    view->ApplyHsv(paint.Hue, paint.Saturation);
    auto body = look.CreateBody(_scene, {.Scale = parent.Body().Scale() * Taper, .Weight = weight});

    auto segment = std::make_shared<Segment>(ship, std::move(body), std::move(view), arguments...);
    segment->Attach(parent, hinge);
    segment->Triggers().AddAction(DroneExplosionActionObsolete(*segment, _effects, _sounds));
    look.AddCollider(*segment);
    _scene.AddUnit(segment);
    return segment;
}

std::vector<std::shared_ptr<WormSegment>> TailFactory::CreateWormTail(Ship& ship, const DeviceStats& device,
                                                                      const ObjectTemplate& look) {
    const auto& links = *look.WormTail;
    const TailSegment::Hinge headHinge{links.SegmentLength + links.HeadOffset, links.JointOffset,
                                       links.MaxHeadRotation};
    const TailSegment::Hinge hinge{links.SegmentLength, links.JointOffset, links.MaxRotation};
    const auto indicator = std::make_shared<DamageIndicator>(DamageNumbers(ship, _effects));

    std::vector<std::shared_ptr<WormSegment>> segments;
    float hitPoints = device.Power * ship.Stats().Armor.MaxValue();
    for (int i = 0; i < static_cast<int>(device.Size); ++i) {
        const bool isFirst = i == 0;
        Unit& parent = isFirst ? static_cast<Unit&>(ship) : *segments.back();
        const float weight = parent.Body().Weight() * (isFirst ? WormWeightShare : Taper) * Taper;
        hitPoints *= Taper;
        segments.push_back(
            CreateSegment<WormSegment>(look, ship, parent, weight, isFirst ? headHinge : hinge, hitPoints));
        segments.back()->SetDamageIndicator(indicator, isFirst);
    }
    return segments;
}

std::shared_ptr<RegrowingSegment> TailFactory::CreateRegrowingTail(Ship& ship, const DeviceStats& device,
                                                                   const ObjectTemplate& look, bool isRespawn) {
    const TailSegment::Hinge headHinge{device.Offset.X + ExtraHeadOffset, device.Offset.Y, MaxHeadAngle};
    const TailSegment::Hinge hinge{device.Offset.X, device.Offset.Y, MaxAngle};
    const RegrowingSegment::Plan plan{.Length = static_cast<int>(std::nearbyint(device.Size)),
                                      .HitPoints = ship.Stats().Armor.MaxValue() * device.Power,
                                      .RespawnCooldown = device.Cooldown,
                                      .Grow = [this, &look, hinge](RegrowingSegment& parent, bool replacesOne) {
                                          return Grow(look, parent, hinge, replacesOne);
                                      }};
    if (plan.Length < 1) return nullptr;

    return CreateSegment<RegrowingSegment>(look, ship, ship, ship.Body().Weight() / device.Size, headHinge, plan, 1,
                                           isRespawn);
}

std::shared_ptr<RegrowingSegment> TailFactory::Grow(const ObjectTemplate& look, RegrowingSegment& parent,
                                                    const TailSegment::Hinge& hinge, bool isRespawn) {
    auto& ship = *parent.Owner();
    auto segment = CreateSegment<RegrowingSegment>(look, ship, parent, parent.Body().Weight() * Taper, hinge,
                                                   parent.TailPlan(), parent.Index() + 1, isRespawn);

    const auto color = ship.Specification().Stats.ShipColor.Color;
    Run(*_effects.CreateEffect("OrbAdditive", &segment->Body()),
        {.Size = 2, .Color = color.WithAlpha(color.A / 2), .Lifetime = 0.5f});
    return segment;
}

} // namespace Combat
