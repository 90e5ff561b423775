#pragma once

#include "combat/Forward.h"

#include <algorithm>
#include <vector>

namespace Combat {

struct EngineData;
struct FeaturesData;
struct Resistance;

// Changes a ship for as long as it is on it. The data are made anew each time, so a change lasts only while it is
// repeated. A system or an effect that derives from this is asked from the moment it is added to the ship.
class Modification {
public:
    virtual ~Modification() = default;

    virtual void ModifyEngine(EngineData&) {}
    virtual void ModifyFeatures(FeaturesData&) {}
    virtual void ModifyResistance(Resistance&) const {}
    virtual bool CanActivateSystem(const System&) const { return true; }
    virtual void OnSystemActivated(const System&) {} // in every step in which that system is active
};

// All modifications of a ship. Each sees the data as those that were added before it have left them.
class Modifications {
public:
    void Add(Modification& modification) { _items.push_back(&modification); }
    void Remove(const Modification& modification) { std::erase(_items, &modification); }

    void Apply(EngineData& data) const {
        for (auto* item : _items) item->ModifyEngine(data);
    }
    void Apply(FeaturesData& data) const {
        for (auto* item : _items) item->ModifyFeatures(data);
    }
    void Apply(Resistance& data) const {
        for (const auto* item : _items) item->ModifyResistance(data);
    }
    bool CanActivateSystem(const System& system) const {
        return std::ranges::all_of(_items, [&](const auto* item) { return item->CanActivateSystem(system); });
    }
    void OnSystemActivated(const System& system) const {
        for (auto* item : _items) item->OnSystemActivated(system);
    }

private:
    std::vector<Modification*> _items;
};

} // namespace Combat
