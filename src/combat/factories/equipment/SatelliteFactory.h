#pragma once

#include "combat/Forward.h"
#include "engine/Context.h"

#include <memory>

namespace Constructor {
struct WeaponPlatform;
}

namespace GameDatabase {
struct DeviceStats;
}

namespace Combat {

class AuxiliaryUnit;
class EffectFactory;
class Satellite;
class Sounds;
class Templates;
struct ObjectTemplate;

// Puts the small units that accompany a ship into the scene. Their numbers come from a device and the ship's bonuses.
class SatelliteFactory : public Engine::Service {
public:
    using DeviceStats = GameDatabase::DeviceStats;

    explicit SatelliteFactory(Engine::Context& scene);

    // It is null for a platform on the hull itself.
    std::shared_ptr<Satellite> CreateSatellite(Ship& ship, const Constructor::WeaponPlatform& data);

    std::shared_ptr<AuxiliaryUnit> CreateRepairBot(Ship& ship, const DeviceStats& device);
    std::shared_ptr<AuxiliaryUnit> CreatePointDefense(Ship& ship, const DeviceStats& device);
    std::shared_ptr<AuxiliaryUnit> CreateEnergyShield(Ship& ship, const DeviceStats& device);
    std::shared_ptr<AuxiliaryUnit> CreateFrontalShield(Ship& ship, const DeviceStats& device);

private:
    std::shared_ptr<AuxiliaryUnit> CreateShield(Ship& ship, const DeviceStats& device, const ObjectTemplate& look,
                                                Vector2 position, float restingOpacity);

    Scene& _scene;
    Templates& _templates;
    EffectFactory& _effects;
    Sounds& _sounds;
};

} // namespace Combat
