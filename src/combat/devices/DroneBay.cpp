/*
 * Keeps the drones in the hangar and those outside within one capacity. A launch moves a drone
 * from the first count to the second, so none is missing until the refresh erases the lost ones.
 * The refresh then starts the replicator, which calls `TryRestoreDrone` when a cycle is done.
 */
#include "combat/devices/DroneBay.h"

#include "combat/devices/DroneReplicator.h"
#include "combat/ships/Ship.h"
#include "combat/weapons/WeaponPlatform.h"
#include "constructor/stats/ShipSpecification.h"

namespace Combat {

namespace {
constexpr float RefreshInterval = 0.5f;
}

DroneBay::DroneBay(WeaponPlatform& platform, const Constructor::DroneBayData& data, DroneReplicator* replicator,
                   CreateDrone createDrone)
    : System(data.KeyBinding, data.DroneBay.ControlButtonIcon),
      _platform(platform),
      _replicator(replicator),
      _createDrone(std::move(createDrone)),
      _energyCost(data.DroneBay.EnergyConsumption),
      _range(data.DroneBay.Range),
      _capacity(data.DroneBay.Capacity),
      _totalBuildCycles(data.DroneBay.BuildExtraCycles) {}

bool DroneBay::TryRestoreDrone() {
    if (!IsDroneMissing()) return false;

    // With 2 extra cycles, two calls take the count from 2 to 0, and the third adds the drone.
    if (_remainingBuildCycles > 0) {
        --_remainingBuildCycles;
    } else {
        _remainingBuildCycles = _totalBuildCycles;
        ++_dronesLeft;
    }
    return true;
}

bool DroneBay::CanBeActivated() const {
    return _dronesLeft >= 1 && _platform.IsReady() && _platform.EnergyPoints().Value() >= _energyCost;
}

float DroneBay::Cooldown() const {
    if (_dronesLeft > 0) return _platform.Cooldown();
    // 1 stands for no drone on its way: all are out, or nothing can rebuild them.
    if (ActiveDrones() >= _capacity || !_replicator) return 1;
    return _replicator->Cooldown() + _replicator->BuildTime() * static_cast<float>(_remainingBuildCycles);
}

void DroneBay::OnUpdatePhysics(float elapsedTime) {
    // The energy is taken last, so a bay that can't launch loses none.
    if (Active && CanBeActivated() && _platform.EnergyPoints().TryTake(_energyCost)) Launch();

    _refreshCooldown -= elapsedTime;
    if (_refreshCooldown >= 0) return;

    _refreshCooldown = RefreshInterval;
    std::erase_if(_drones, [](const auto& drone) { return !IsActive(drone); });
    if (IsDroneMissing() && _replicator) _replicator->Start();
}

void DroneBay::Launch() {
    _platform.OnShot();
    --_dronesLeft;
    _drones.push_back(_createDrone(_platform.Body().WorldPosition(), _platform.Body().WorldRotation()));
    Triggers().Invoke(ConditionType::OnActivate);
}

} // namespace Combat
