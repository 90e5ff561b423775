#pragma once

#include "combat/devices/Device.h"
#include "engine/Context.h"

#include <memory>

namespace Combat {

class AreaFactory;
class EffectFactory;
class SatelliteFactory;
class ShipFactory;
class Sounds;
class SpaceObjectFactory;
class TailFactory;
class WeaponFactory;

// Makes the devices of a ship, with the units that they work through and with their flashes and sounds.
class DeviceFactory : public Engine::Service {
public:
    using Data = Constructor::DeviceData;

    explicit DeviceFactory(Engine::Context& scene);

    // It is null for an unknown class, and for a retribution without ammunition.
    std::unique_ptr<Device> Create(const Data& data, Ship& ship, ShipFactory& ships);

private:
    std::unique_ptr<Device> CreateBare(const Data& data, Ship& ship, ShipFactory& ships);
    std::unique_ptr<Device> CreateWithUnit(const Data& data, Ship& ship);
    std::unique_ptr<Device> CreateDetonator(const Data& data, Ship& ship);
    std::unique_ptr<Device> CreateGravityGenerator(const Data& data, Ship& ship);
    std::unique_ptr<Device> CreateCloningCenter(const Data& data, Ship& ship, ShipFactory& ships);
    std::unique_ptr<Device> CreateTail(const Data& data, Ship& ship);
    std::unique_ptr<Device> CreateToxicWaste(const Data& data, Ship& ship);
    std::unique_ptr<Device> CreateRetribution(const Data& data, Ship& ship);

    void AddVisuals(Device& device, const Ship& ship);
    void AddSound(Device& device, const Ship& ship);

    SatelliteFactory& _satellites;
    TailFactory& _tails;
    SpaceObjectFactory& _objects;
    AreaFactory& _areas;
    WeaponFactory& _weapons;
    EffectFactory& _effects;
    Sounds& _sounds;
};

} // namespace Combat
