#include "combat/factories/equipment/DeviceFactory.h"

#include "combat/devices/held/AcceleratorDevice.h"
#include "combat/devices/held/EnergyShieldDevice.h"
#include "combat/devices/held/FortificationDevice.h"
#include "combat/devices/held/GhostDevice.h"
#include "combat/devices/held/RepairBotAction.h"
#include "combat/devices/held/StealthDevice.h"
#include "combat/devices/oneshot/CloningDevice.h"
#include "combat/devices/oneshot/DecoyDevice.h"
#include "combat/devices/oneshot/DetonatorDevice.h"
#include "combat/devices/oneshot/GravityGenerator.h"
#include "combat/devices/oneshot/TimeMachine.h"
#include "combat/devices/oneshot/WarpDrive.h"
#include "combat/devices/passive/BrakeDevice.h"
#include "combat/devices/passive/CamouflageDevice.h"
#include "combat/devices/passive/JammerDevice.h"
#include "combat/devices/passive/WormTailDevice.h"
#include "combat/devices/passive/WormTailDeviceV2.h"
#include "combat/effects/EffectFactory.h"
#include "combat/effects/Sounds.h"
#include "combat/effects/triggers/SoundTriggers.h"
#include "combat/effects/triggers/VisualTriggers.h"
#include "combat/factories/AreaFactory.h"
#include "combat/factories/equipment/SatelliteFactory.h"
#include "combat/factories/equipment/TailFactory.h"
#include "combat/factories/ShipFactory.h"
#include "combat/factories/SpaceObjectFactory.h"
#include "combat/factories/WeaponFactory.h"

#include <cmath>

using Common::StatMultiplier;
using GameDatabase::DamageType;
using GameDatabase::DeviceClass;
using enum Combat::ConditionType;

namespace Combat {

namespace {

constexpr float DecoyHitPoints = 10; // before the ship's armour bonus
constexpr float GravityBombLifetime = 0.5f;
constexpr float CloudDrift = 0.02f; // of the ship's last velocity
constexpr float ShortFlash = 0.2f;
constexpr float LongFlash = 0.5f;

float DamageMultiplier(const Ship& ship) {
    return ship.Specification().Stats.DamageMultiplier().Value();
}

} // namespace

DeviceFactory::DeviceFactory(Engine::Context& scene)
    : _satellites(scene),
      _tails(scene),
      _objects(scene),
      _areas(scene),
      _weapons(scene),
      _effects(scene),
      _sounds(scene) {}

std::unique_ptr<Device> DeviceFactory::Create(const Data& data, Ship& ship, ShipFactory& ships) {
    auto device = CreateBare(data, ship, ships);
    if (!device) return nullptr;

    AddVisuals(*device, ship);
    AddSound(*device, ship);
    return device;
}

std::unique_ptr<Device> DeviceFactory::CreateBare(const Data& data, Ship& ship, ShipFactory& ships) {
    switch (data.Device.DeviceClass) {
    case DeviceClass::Accelerator: return std::make_unique<AcceleratorDevice>(ship, data);
    case DeviceClass::Fortification: return std::make_unique<FortificationDevice>(ship, data);
    case DeviceClass::Ghost: return std::make_unique<GhostDevice>(ship, data);
    case DeviceClass::Stealth:
    case DeviceClass::SuperStealth: return std::make_unique<StealthDevice>(ship, data);
    case DeviceClass::EnergyShield:
    case DeviceClass::PartialShield:
    case DeviceClass::PointDefense:
    case DeviceClass::RepairBot: return CreateWithUnit(data, ship);

    case DeviceClass::Decoy:
        return std::make_unique<DecoyDevice>(ship, data, DecoyHitPoints * ship.Stats().HitPointsMultiplier, _objects);
    case DeviceClass::Detonator: return CreateDetonator(data, ship);
    case DeviceClass::GravityGenerator: return CreateGravityGenerator(data, ship);
    case DeviceClass::Teleporter: return std::make_unique<TeleporterDevice>(ship, data);
    case DeviceClass::TeleporterV2: return std::make_unique<WarpDrive>(ship, data);
    case DeviceClass::TimeMachine: return std::make_unique<TimeMachine>(ship, data);
    case DeviceClass::ClonningCenter: return CreateCloningCenter(data, ship, ships);

    case DeviceClass::Brake: return std::make_unique<BrakeDevice>(ship, data);
    case DeviceClass::Jammer: return std::make_unique<JammerDevice>(ship, data);
    case DeviceClass::DroneCamouflage:
    case DeviceClass::MissileCamouflage: return std::make_unique<CamouflageDevice>(ship, data);
    case DeviceClass::WormTail:
    case DeviceClass::WormTailV2: return CreateTail(data, ship);
    case DeviceClass::ToxicWaste: return CreateToxicWaste(data, ship);
    case DeviceClass::Retribution: return CreateRetribution(data, ship);
    }
    return nullptr;
}

// Shields are there from the start. A point defence and a repair bot are made when they are first needed.
std::unique_ptr<Device> DeviceFactory::CreateWithUnit(const Data& data, Ship& ship) {
    const auto& stats = data.Device;
    std::unique_ptr<Device> device;
    std::unique_ptr<Trigger> action;

    if (stats.DeviceClass == DeviceClass::EnergyShield) {
        device = std::make_unique<EnergyShieldDevice>(ship, data);
        action = std::make_unique<AuxiliaryUnitAction>(*device, _satellites.CreateEnergyShield(ship, stats));
    } else if (stats.DeviceClass == DeviceClass::PartialShield) {
        device = std::make_unique<HeldDevice>(ship, data, HeldDevice::Cost::Sustained);
        action = std::make_unique<AuxiliaryUnitAction>(*device, _satellites.CreateFrontalShield(ship, stats));
    } else if (stats.DeviceClass == DeviceClass::PointDefense) {
        device = std::make_unique<HeldDevice>(ship, data, HeldDevice::Cost::OneOff);
        const auto createField = [this, &ship, stats] { return _satellites.CreatePointDefense(ship, stats); };
        action = std::make_unique<AuxiliaryUnitAction>(*device, createField);
    } else {
        device = std::make_unique<HeldDevice>(ship, data, HeldDevice::Cost::Running);
        const auto createBot = [this, &ship, stats] { return _satellites.CreateRepairBot(ship, stats); };
        action = std::make_unique<RepairBotAction>(*device, stats.Lifetime, createBot);
    }

    device->Triggers().AddAction(std::move(action));
    return device;
}

std::unique_ptr<Device> DeviceFactory::CreateDetonator(const Data& data, Ship& ship) {
    return std::make_unique<DetonatorDevice>(ship, data, [this, &ship, stats = data.Device] {
        const auto& body = ship.Body();
        const auto cells = static_cast<float>(ship.Specification().Stats.CellCount());
        const Blast blast{.Position = body.WorldPosition(),
                          .Radius = stats.Range * std::sqrt(body.Scale()),
                          .DamageType = DamageType::Heat,
                          .Damage = stats.Power * (DamageMultiplier(ship) * cells),
                          .Owner = &ship,
                          .Color = stats.Color};
        _areas.CreateStrongExplosion(blast, 1, std::sqrt(body.Weight()));
    });
}

std::unique_ptr<Device> DeviceFactory::CreateGravityGenerator(const Data& data, Ship& ship) {
    return std::make_unique<GravityGenerator>(ship, data, [this, &ship, stats = data.Device] {
        _areas.CreateGravityBomb(ship, stats.Range, GravityBombLifetime, stats.Power);
    });
}

std::unique_ptr<Device> DeviceFactory::CreateCloningCenter(const Data& data, Ship& ship, ShipFactory& ships) {
    const auto spec = std::make_shared<Constructor::ShipSpecification>(CloneSpecification(ship.Specification()));
    const auto createClone = [this, &ship, &ships, spec, flash = data.Device.EffectPrefab](Vector2 position,
                                                                                           float rotation) {
        auto clone = ships.CreateClone(spec, position, rotation, ship);
        if (flash) _effects.CreateEffect(flash, &clone->Body())->Run(LongFlash);
        return clone;
    };
    return std::make_unique<CloningDevice>(ship, data, createClone);
}

std::unique_ptr<Device> DeviceFactory::CreateTail(const Data& data, Ship& ship) {
    const auto* look = _tails.FindTemplate(data.Device);
    if (!look) return std::make_unique<PassiveDevice>(ship, data);

    if (data.Device.DeviceClass == DeviceClass::WormTail)
        return std::make_unique<WormTailDevice>(ship, data, _tails.CreateWormTail(ship, data.Device, *look));

    return std::make_unique<WormTailDeviceV2>(ship, data, [this, &ship, look, stats = data.Device](bool isRespawn) {
        return _tails.CreateRegrowingTail(ship, stats, *look, isRespawn);
    });
}

// The destroyed ship leaves a corrosive cloud.
std::unique_ptr<Device> DeviceFactory::CreateToxicWaste(const Data& data, Ship& ship) {
    ship.Triggers().AddAction(OnDestroy, [this, &ship, stats = data.Device] {
        const auto& body = ship.Body();
        const Blast cloud{.Position = body.WorldPosition(),
                          .Radius = body.WorldScale() * stats.Size + 1,
                          .DamageType = DamageType::Corrosive,
                          .Damage = stats.Power * DamageMultiplier(ship),
                          .Owner = ship.GetOwnerShip(),
                          .Color = stats.Color};
        _areas.CreateCloud(cloud, body.WorldVelocity() * CloudDrift, stats.Lifetime);
    });
    return std::make_unique<PassiveDevice>(ship, data);
}

// The destroyed ship fires one last shot.
std::unique_ptr<Device> DeviceFactory::CreateRetribution(const Data& data, Ship& ship) {
    const auto& stats = data.Device;
    if (!stats.AmmunitionId) return nullptr;

    const auto source = _weapons.CreateBulletSource(
        *stats.AmmunitionId, {.DamageMultiplier = StatMultiplier::FromValue(stats.Power * DamageMultiplier(ship))},
        ship);
    ship.Triggers().AddAction(OnDestroy, [&ship, source] { source->Create({ship, ship.Body()}, {}); });
    return std::make_unique<PassiveDevice>(ship, data);
}

void DeviceFactory::AddVisuals(Device& device, const Ship& ship) {
    const auto& stats = device.Stats();
    const auto& body = ship.Body();
    const auto addFlash = [&](float scale, float lifetime, Vector2 offset, ConditionType condition) {
        const auto effect = _effects.CreateEffect(stats.VisualEffect, stats.EffectPrefab);
        if (!effect) return;
        effect->Color = stats.Color;
        effect->Size = stats.Size * scale;
        device.Triggers().AddEffect(FlashEffect(effect, body, lifetime, offset, condition));
    };

    switch (stats.DeviceClass) {
    case DeviceClass::Accelerator:
        if (!stats.EffectPrefab) return;
        for (const auto& engine : ship.Specification().Stats.ShipModel().Engines)
            addFlash(body.Scale(), LongFlash, engine.Position * 0.5f, OnActivate | OnRemainActive);
        return;
    case DeviceClass::Ghost: return addFlash(body.Scale(), ShortFlash, {}, OnActivate | OnDeactivate);
    case DeviceClass::GravityGenerator: return addFlash(2 * stats.Range, stats.Lifetime, {}, OnActivate);
    case DeviceClass::TimeMachine: return addFlash(body.Scale(), ShortFlash, {}, OnActivate);
    case DeviceClass::Teleporter:
    case DeviceClass::TeleporterV2:
        return device.Triggers().AddEffect(StaticEffect(stats.VisualEffect, stats.EffectPrefab, _effects, body,
                                                        LongFlash, stats.Size * body.Scale(), stats.Color,
                                                        OnActivate | OnDeactivate));
    default: return;
    }
}

// A point defence and a repair bot leave the sound to their units.
void DeviceFactory::AddSound(Device& device, const Ship& ship) {
    if (device.Is(DeviceClass::PointDefense, DeviceClass::RepairBot)) return;
    const auto condition = device.Is(DeviceClass::Ghost) ? OnActivate | OnDeactivate : OnActivate;
    device.Triggers().AddEffect(SoundEffect(_sounds, ship.Body(), device.Stats().Sound, condition));
}

} // namespace Combat
