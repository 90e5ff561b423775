#pragma once

#include "constructor/ship/CommonShip.h"

#include <memory>
#include <vector>

namespace ShipEditor {

// The stock that components and satellites come from and go back to.
class IInventoryProvider {
public:
    virtual ~IInventoryProvider() = default;

    // The ships that the player may switch to.
    virtual std::vector<std::shared_ptr<Constructor::CommonShip>> Ships() const = 0;

    // A stock has either satellites that come with their components, or bare ones.
    virtual std::vector<std::shared_ptr<Constructor::CommonSatellite>> SatelliteBuilds() const = 0;
    virtual std::vector<const GameDatabase::Satellite*> Satellites() const = 0;
    virtual int GetQuantity(const GameDatabase::Satellite& satellite) const = 0;
    virtual void AddSatellite(const GameDatabase::Satellite& satellite) = 0;
    virtual bool TryRemoveSatellite(const GameDatabase::Satellite& satellite) = 0;

    virtual std::vector<Constructor::ComponentInfo> Components() const = 0;
    virtual int GetQuantity(const Constructor::ComponentInfo& component) const = 0;
    virtual void AddComponent(const Constructor::ComponentInfo& component) = 0;
    virtual bool TryRemoveComponent(const Constructor::ComponentInfo& component) = 0;

    virtual Common::Price GetUnlockPrice(const Constructor::ComponentInfo& component) const = 0;
    virtual bool TryPayForUnlock(const Constructor::ComponentInfo& component) = 0;
};

} // namespace ShipEditor
