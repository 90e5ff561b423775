#include "combat/ai/tree/Context.h"

#include "combat/ai/ThreatAnalyzer.h"
#include "combat/ships/Ship.h"

#include <algorithm>
#include <limits>

namespace Combat::BehaviorTree {

void Context::Update(float deltaTime, const AiOptions& options) {
    Time += deltaTime;
    DeltaTime = deltaTime;
    ++FrameId;
    LockedEnergy = 0;
    _options = options;
}

float Context::EnergyLevel() const {
    return std::max(0.0f, Ship.Stats().Energy.Value() - LockedEnergy);
}

// A ship that can't store energy counts as full, so that it doesn't wait forever before it attacks.
float Context::EnergyLevelPercentage() const {
    const float capacity = Ship.Stats().Energy.MaxValue();
    return capacity > 0 ? std::min(EnergyLevel() / capacity, 1.0f) : 1;
}

bool Context::IsDrone() const {
    return Ship.Is(UnitClass::Drone);
}

Ship* Context::Mothership() const {
    return IsDrone() ? Ship.Owner() : _mothership.get();
}

bool Context::SetMothership(Combat::Ship* ship) {
    if (IsDrone()) return Ship.SetOwner(ship);
    _mothership = Share(ship);
    return true;
}

void Context::UpdateTargetList(float cooldown) {
    if (Time - _targetListUpdateTime < cooldown) return;
    _targetListUpdateTime = Time;
    _targetList.Update(Ship, TargetShip.get());
}

void Context::UpdateThreatList(float cooldown) {
    if (_options.DisableThreats) return;
    if (!_threatList) _threatList.emplace();
    if (Time - _threatListUpdateTime < cooldown) return;
    _threatListUpdateTime = Time;
    _threatList->Update(Ship, ThreatAnalyzer::IsThreat);
}

const std::vector<std::shared_ptr<Unit>>& Context::Threats() const {
    static const std::vector<std::shared_ptr<Unit>> none;
    return KnowsThreats() ? _threatList->Units() : none;
}

float Context::TimeToCollision() const {
    return KnowsThreats() ? _threatList->TimeToHit() : std::numeric_limits<float>::max();
}

bool Context::TrySetValue(std::size_t id, bool value) {
    if (id >= _savedFlags.size()) return value;
    if (_savedFlags[id] == value) return false;
    _savedFlags[id] = value;
    return true;
}

bool Context::TrySaveTarget(std::size_t id, const SharedShip& target) {
    if (id >= _savedTargets.size()) _savedTargets.resize(id + 1);
    if (_savedTargets[id] == target) return false;
    _savedTargets[id] = target;
    return true;
}

Context::SharedShip Context::LoadTarget(std::size_t id) const {
    return id < _savedTargets.size() && IsActive(_savedTargets[id]) ? _savedTargets[id] : nullptr;
}

} // namespace Combat::BehaviorTree
