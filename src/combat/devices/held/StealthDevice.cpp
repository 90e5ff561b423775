/*
 * Switches on with a key press and stays on when the key is released, as `OnUpdatePhysics` has no
 * branch that ends it. It ends through `Deactivate`, for instance when a telling system is used,
 * and the opacity then fades back.
 */
#include "combat/devices/held/StealthDevice.h"

#include "combat/devices/DroneBay.h"
#include "combat/ships/Ship.h"

#include <algorithm>

namespace Combat {

namespace {

constexpr float PlayerOpacity = 0.4f;
constexpr float OthersOpacity = 0.05f;

// Weapons do, drone bays don't, and devices do unless they are listed here.
bool GivesAway(const System& system) {
    const auto* device = dynamic_cast<const Device*>(&system);
    if (!device) return !dynamic_cast<const DroneBay*>(&system);

    using enum GameDatabase::DeviceClass;
    return !device->Is(Ghost, PointDefense, EnergyShield, RepairBot, Fortification);
}

} // namespace

StealthDevice::StealthDevice(Ship& ship, const Constructor::DeviceData& data) : HeldDevice(ship, data, Cost::OneOff) {
    if (Is(GameDatabase::DeviceClass::Stealth))
        ship.Triggers().AddAction(ConditionType::OnHit, [this] { Deactivate(); });
}

void StealthDevice::Deactivate() {
    _timeFromLastUse = 0;
    HeldDevice::Deactivate();
}

void StealthDevice::ModifyFeatures(FeaturesData& data) {
    data.Opacity *= _opacity;
    if (IsOn()) data.TargetPriority = TargetPriority::None;
}

void StealthDevice::OnSystemActivated(const System& system) {
    if (&system != this && GivesAway(system)) Deactivate();
}

void StealthDevice::OnUpdatePhysics(float) {
    if (!IsOn() && TryUse()) SwitchOn();
}

void StealthDevice::OnUpdateView(float elapsedTime) {
    const float target = !IsOn() ? 1 : _ship.Side() == UnitSide::Player ? PlayerOpacity : OthersOpacity;
    // The opacity moves by at most 1 a second, so a ship that isn't on the player's side takes
    // 0.95 seconds from 1 to 0.05.
    _opacity += std::clamp(target - _opacity, -elapsedTime, elapsedTime);
}

} // namespace Combat
