#include "combat/devices/SystemQueries.h"

#include "combat/devices/Device.h"
#include "combat/devices/DroneBay.h"

namespace Combat {

int FindFirstDevice(const ShipSystems& systems, GameDatabase::DeviceClass deviceClass) {
    return systems.FindFirst<Device>([=](const Device& device) { return device.DeviceClass() == deviceClass; });
}

std::vector<int> GetDroneBayIndices(const ShipSystems& systems) {
    return systems.FindAll<DroneBay>([](const DroneBay& bay) { return !bay.IsAutomatic(); });
}

} // namespace Combat
