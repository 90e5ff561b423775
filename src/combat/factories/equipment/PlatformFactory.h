#pragma once

#include "combat/Forward.h"
#include "engine/Context.h"

#include <memory>

namespace Constructor {
struct WeaponPlatform;
}

namespace Combat {

class SatelliteFactory;
class Templates;
class WeaponFactory;

// Arms a ship, one mount at a time.
class PlatformFactory : public Engine::Service {
public:
    explicit PlatformFactory(Engine::Context& scene);

    // Adds the platform with its satellite, its turret and its weapons. A mount that carries nothing is left out.
    void AddPlatform(Ship& ship, const Constructor::WeaponPlatform& data);

private:
    void AddTurret(WeaponPlatform& platform, const Constructor::WeaponPlatform& data);

    WeaponFactory& _weapons;
    SatelliteFactory& _satellites;
    Templates& _templates;
};

} // namespace Combat
