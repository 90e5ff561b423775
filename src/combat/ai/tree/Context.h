#pragma once

#include "combat/ai/Controller.h"
#include "combat/ai/ShipControls.h"
#include "combat/ai/TargetList.h"
#include "combat/ai/ThreatList.h"
#include "combat/ai/tree/tactics/ShipWeaponList.h"

#include <bitset>
#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

namespace Combat::BehaviorTree {

// The blackboard that all nodes of one ship's tree share. A ship that is noted here may have left the battle since.
class Context {
public:
    using SharedShip = std::shared_ptr<Combat::Ship>;

    static constexpr float LongAgo = -60; // Whatever has a cooldown begins as if it had last happened at this time.

    Context(Combat::Ship& ship, ShipWeaponList weapons) : Ship(ship), AllWeapons(std::move(weapons)) {}

    void Update(float deltaTime, const AiOptions& options); // It begins a tick.

    Combat::Ship& Ship;
    const ShipWeaponList AllWeapons;
    ShipControls Controls;

    float Time = 0; // in seconds since the tree started
    float DeltaTime = 0;
    std::int64_t FrameId = 0;

    SharedShip TargetShip;
    SharedShip LastMessageSender;
    float LastTargetUpdateTime = LongAgo;
    float LastTextMessageTime = LongAgo;

    float LockedEnergy = 0; // what nodes have reserved in this tick
    bool RestoringEnergy = false;
    float EnergyLevel() const; // Both leave out the locked energy.
    float EnergyLevelPercentage() const;

    bool IsDrone() const;
    Combat::Ship* Mothership() const;
    // A drone's mother ship is its owner, so it changes sides with it. A drone refuses a ship that it owns itself.
    bool SetMothership(Combat::Ship* ship);

    float TimeSinceLastPlayerInput() const { return _options.TimeSinceLastPlayerInput; }

    const ShipWeaponList& SelectedWeapons() const { return _selectedWeapons ? *_selectedWeapons : AllWeapons; }
    void SelectWeapons(const ShipWeaponList* weapons) { _selectedWeapons = weapons; } // null for all

    // Both lists are refreshed only when a node asks for it, and at most once in its cooldown.
    void UpdateTargetList(float cooldown);
    void UpdateThreatList(float cooldown);
    const TargetList::Ships& SecondaryTargets() const { return _targetList.Enemies(); }
    const std::vector<std::shared_ptr<Unit>>& Threats() const;
    float TimeToCollision() const;

    // There are 64 flags. Setting one answers whether it changed; beyond them it answers the value.
    bool TrySetValue(std::size_t id, bool value);
    bool GetValue(std::size_t id) const { return id < _savedFlags.size() && _savedFlags[id]; }

    bool TrySaveTarget(std::size_t id, const SharedShip& target); // It answers whether another one was saved there.
    SharedShip LoadTarget(std::size_t id) const;                  // only while it is active

private:
    bool KnowsThreats() const { return !_options.DisableThreats && _threatList; }

    AiOptions _options;
    SharedShip _mothership; // of a ship that is no drone
    const ShipWeaponList* _selectedWeapons = nullptr;
    EnemyList _targetList;
    std::optional<ThreatList> _threatList;
    float _targetListUpdateTime = LongAgo;
    float _threatListUpdateTime = LongAgo;
    std::vector<SharedShip> _savedTargets;
    std::bitset<64> _savedFlags;
};

} // namespace Combat::BehaviorTree
