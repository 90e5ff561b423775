#pragma once

#include "combat/ships/System.h"

#include <functional>
#include <memory>
#include <vector>

namespace Constructor {
struct DroneBayData;
}

namespace Combat {

class DroneReplicator;

// Launches drones, counts those that are still out, and has the lost ones rebuilt. The drones outlive their bay.
class DroneBay : public System {
public:
    using CreateDrone = std::function<std::shared_ptr<Ship>(Vector2 position, float rotation)>;

    // Without a replicator it launches only the drones that it begins with.
    DroneBay(WeaponPlatform& platform, const Constructor::DroneBayData& data, DroneReplicator* replicator,
             CreateDrone createDrone);

    float Range() const { return _range; }
    int DronesInHangar() const { return _dronesLeft; }
    int ActiveDrones() const { return static_cast<int>(_drones.size()); }

    // Takes one build cycle if a drone is missing. The last cycle of a drone puts it into the hangar.
    bool TryRestoreDrone();

    bool CanBeActivated() const override;
    float Cooldown() const override; // It is above 1 while a drone needs more than one cycle.

private:
    void OnUpdatePhysics(float elapsedTime) override;
    void Launch();
    bool IsDroneMissing() const { return ActiveDrones() + _dronesLeft < _capacity; }

    WeaponPlatform& _platform;
    DroneReplicator* _replicator;
    CreateDrone _createDrone;
    const float _energyCost;
    const float _range;
    const int _capacity;
    const int _totalBuildCycles;

    int _dronesLeft = _capacity;
    int _remainingBuildCycles = _totalBuildCycles;
    float _refreshCooldown = 0;
    std::vector<std::shared_ptr<Ship>> _drones;
};

} // namespace Combat
