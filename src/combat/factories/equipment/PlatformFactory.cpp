#include "combat/factories/equipment/PlatformFactory.h"

#include "combat/factories/equipment/SatelliteFactory.h"
#include "combat/factories/WeaponFactory.h"
#include "combat/objects/companions/Satellite.h"
#include "combat/ships/Ship.h"
#include "combat/views/Templates.h"
#include "combat/views/View.h"
#include "combat/weapons/AutoAimingPlatform.h"
#include "constructor/stats/ShipSpecification.h"

#include <algorithm>

namespace Combat {

namespace {

constexpr float PlatformCooldown = 0.04f;

// A record counts from -1 to 1 across a hull, so its lengths are halved.
std::unique_ptr<WeaponPlatform> CreatePlatform(Ship& ship, const std::shared_ptr<Satellite>& satellite,
                                               const Constructor::WeaponPlatform& data, bool hasTurret) {
    Unit& carrier = satellite ? static_cast<Unit&>(*satellite) : ship;
    const auto position = data.Position * 0.5f;
    const float offset = (data.Offset + data.Size) * 0.5f;

    auto aimingSystem = std::dynamic_pointer_cast<AimingSystem>(satellite);
    if (data.AutoAimingArc() > 0 && !aimingSystem)
        return std::make_unique<AutoAimingPlatform>(ship, carrier,
                                                    AutoAimingPlatform::Options{.Position = position,
                                                                                .Rotation = data.Rotation,
                                                                                .Offset = offset,
                                                                                .MaxAngle = data.AutoAimingArc(),
                                                                                .Cooldown = PlatformCooldown,
                                                                                .RotationSpeed = data.RotationSpeed,
                                                                                .HasTurret = hasTurret});

    auto body = std::make_shared<Body>(BodyOptions{.Parent = &carrier.Body(),
                                                   .Position = position,
                                                   .Rotation = data.Rotation,
                                                   .Scale = 1 / carrier.Body().Scale(),
                                                   .Offset = offset});
    return std::make_unique<FixedPlatform>(ship, std::move(body), PlatformCooldown, std::move(aimingSystem));
}

} // namespace

PlatformFactory::PlatformFactory(Engine::Context& scene) : _weapons(scene), _satellites(scene), _templates(scene) {}

void PlatformFactory::AddPlatform(Ship& ship, const Constructor::WeaponPlatform& data) {
    const bool isArmed = !data.Weapons.empty() || !data.WeaponsObsolete.empty();
    if (!isArmed && !data.Companion) return;

    const bool hasTurret = isArmed && data.Image;
    auto& platform = ship.AddPlatform(CreatePlatform(ship, _satellites.CreateSatellite(ship, data), data, hasTurret));
    if (hasTurret) AddTurret(platform, data);

    const auto addWeapons = [&](const auto& weapons) {
        for (const auto& weaponData : weapons) {
            auto weapon = _weapons.Create(weaponData, platform, ship.Stats().HitPointsMultiplier);
            if (!weapon) continue;
            weapon->Aim();
            ship.AddSystem(std::move(weapon));
        }
    };
    addWeapons(data.Weapons);
    addWeapons(data.WeaponsObsolete);
}

// The platform's body is at the muzzle. The turret lies behind it, and the side of its picture that is farthest from
// the pivot reaches just as far.
void PlatformFactory::AddTurret(WeaponPlatform& platform, const Constructor::WeaponPlatform& data) {
    const auto picture = _templates.Picture(data.Image);
    const auto pivot = picture.Pivot;
    const float reach = std::max({pivot.X, 1 - pivot.X, pivot.Y, 1 - pivot.Y});
    const float size = data.Size * platform.Body().Parent()->Scale();
    auto body = std::make_shared<Body>(
        BodyOptions{.Parent = &platform.Body(), .Position = {-0.5f * size, 0}, .Scale = 0.5f / reach * size});

    const auto& paint = platform.Owner().Specification().Stats.TurretColor;
    auto view = _templates.Get("Combat/Guns/turret").CreateView(picture);
    view->ApplyHsv(paint.Hue, paint.Saturation);
    platform.SetView(std::move(view), std::move(body), paint.Color);
}

} // namespace Combat
