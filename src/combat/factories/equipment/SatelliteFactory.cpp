#include "combat/factories/equipment/SatelliteFactory.h"

#include "combat/collision/EffectActions.h"
#include "combat/effects/EffectFactory.h"
#include "combat/effects/Sounds.h"
#include "combat/effects/triggers/Explosions.h"
#include "combat/effects/triggers/SoundTriggers.h"
#include "combat/effects/triggers/VisualTriggers.h"
#include "combat/motion/EntityBody.h"
#include "combat/objects/companions/AutoAimingSatellite.h"
#include "combat/objects/companions/EnergyShield.h"
#include "combat/objects/companions/PointDefenseShield.h"
#include "combat/objects/companions/RepairBot.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "combat/views/Templates.h"
#include "combat/views/View.h"
#include "constructor/stats/ShipSpecification.h"

namespace Combat {

namespace {

constexpr float SatelliteGap = 1.5f; // from the ship's side, in the satellite's own scale
constexpr float LeastAimingArc = 5;
constexpr float BeamPosition = 0.4f; // in the repair bot's size
constexpr float BeamFadeTime = 0.1f;
constexpr float PointDefenseWeight = 0.1f;
constexpr float BubbleOpacity = 0.3f;

BodyOptions AtCenterOf(const Ship& ship, float scale, float weight) {
    return {.Position = ship.Body().WorldPosition(),
            .Rotation = ship.Body().WorldRotation(),
            .Scale = scale,
            .Weight = weight};
}

// With a turret or a full circle to aim in, the platform turns instead of the satellite.
bool AimsWithItsBody(const Constructor::WeaponPlatform& data) {
    return !data.Image && data.AutoAimingArc() >= LeastAimingArc && data.AutoAimingArc() < 360;
}

} // namespace

SatelliteFactory::SatelliteFactory(Engine::Context& scene)
    : _scene(scene),
      _templates(scene),
      _effects(scene),
      _sounds(scene) {}

std::shared_ptr<Satellite> SatelliteFactory::CreateSatellite(Ship& ship, const Constructor::WeaponPlatform& data) {
    if (!data.Companion) return nullptr;

    const auto& model = *data.Companion->Satellite;
    const auto& look = _templates.Get("Combat/Satellites/default");
    auto body = look.CreateBody(_scene, AtCenterOf(ship, model.ModelScale, data.Companion->Weight));
    auto view = look.CreateView(_templates.Picture(model.ModelImage));

    const float radius = ship.Body().Scale() / 2;
    const float side = data.Companion->Location == Constructor::CompanionLocation::Left ? 1 : -1;
    const Satellite::Mount mount{{-radius, side * (radius + SatelliteGap * model.ModelScale)}, data.Rotation};

    std::shared_ptr<Satellite> satellite;
    if (AimsWithItsBody(data))
        satellite = std::make_shared<AutoAimingSatellite>(ship, std::move(body), std::move(view), mount);
    else
        satellite = std::make_shared<Satellite>(ship, std::move(body), std::move(view), mount);

    satellite->Triggers().AddAction(DroneExplosionActionObsolete(*satellite, _effects, _sounds));
    look.AddCollider(*satellite);
    _scene.AddUnit(satellite);
    return satellite;
}

std::shared_ptr<AuxiliaryUnit> SatelliteFactory::CreateRepairBot(Ship& ship, const DeviceStats& device) {
    const auto& look = _templates.Get("Combat/Objects/RepairBot");
    const RepairBot::Options options{.HitPoints = device.Size * ship.Stats().HitPointsMultiplier,
                                     .Radius = ship.Body().Scale() / 2 + device.Range,
                                     .RepairRate = device.Power * ship.Stats().Armor.MaxValue() / 100};
    auto body = look.CreateBody(_scene, AtCenterOf(ship, device.Size, device.Size));
    auto bot = std::make_shared<RepairBot>(ship, std::move(body), look.CreateView(), options);

    const auto beam = _effects.CreateEffect("Laser", &bot->Body());
    beam->Position = {BeamPosition * device.Size, 0};
    beam->Color = device.Color;
    beam->Size = device.Range + 1 + device.Size;

    auto& triggers = bot->Triggers();
    triggers.AddAction(DroneExplosionActionObsolete(*bot, _effects, _sounds));
    triggers.AddEffect(UnitEffect(beam, BeamFadeTime, ConditionType::OnActivate, ConditionType::OnDeactivate));
    triggers.AddEffect(
        SoundEffect(_sounds, bot->Body(), device.Sound, ConditionType::OnActivate, ConditionType::OnDeactivate));
    look.AddCollider(*bot);
    _scene.AddUnit(bot);
    return bot;
}

std::shared_ptr<AuxiliaryUnit> SatelliteFactory::CreatePointDefense(Ship& ship, const DeviceStats& device) {
    const float shipScale = ship.Body().Scale();
    const float radius = device.Range + shipScale / 2;
    const float damage = device.Power * ship.Specification().Stats.DamageMultiplier().Value();

    auto body = std::make_shared<EntityBody>(
        _scene, BodyOptions{.Parent = &ship.Body(), .Scale = 2 * radius / shipScale, .Weight = PointDefenseWeight});
    auto field =
        std::make_shared<PointDefenseShield>(ship, std::move(body), radius, device.EnergyConsumption, device.Cooldown);
    field->SetCollisionBehaviour({PointDefenseCollisionAction(_effects, damage, device.Color)});
    field->Triggers().AddEffect(SoundEffect(_sounds, field->Body(), device.Sound, ConditionType::OnActivate));
    _scene.AddUnit(field);
    return field;
}

std::shared_ptr<AuxiliaryUnit> SatelliteFactory::CreateEnergyShield(Ship& ship, const DeviceStats& device) {
    const auto* look = device.Prefab ? _templates.Find(device.Prefab) : _templates.Find(device.EffectPrefab);
    return CreateShield(ship, device, look ? *look : _templates.Get("Combat/Objects/EnergyShield"), {}, BubbleOpacity);
}

std::shared_ptr<AuxiliaryUnit> SatelliteFactory::CreateFrontalShield(Ship& ship, const DeviceStats& device) {
    return CreateShield(ship, device, _templates.Get("Combat/Objects/FrontalShield"), device.Offset, 1);
}

std::shared_ptr<AuxiliaryUnit> SatelliteFactory::CreateShield(Ship& ship, const DeviceStats& device,
                                                              const ObjectTemplate& look, Vector2 position,
                                                              float restingOpacity) {
    const float strength = device.Power * ship.Specification().Stats.ShieldMultiplier().Value();
    auto body = look.CreateBody(_scene, {.Parent = &ship.Body(), .Position = position, .Scale = device.Size});
    auto shield = std::make_shared<EnergyShield>(ship, std::move(body), look.CreateView(),
                                                 EnergyShield::Options{1 / strength, device.Color, restingOpacity});
    look.AddCollider(*shield);
    shield->SetEnabled(false);
    _scene.AddUnit(shield);
    return shield;
}

} // namespace Combat
