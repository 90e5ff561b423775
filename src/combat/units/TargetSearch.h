#pragma once

#include "combat/Forward.h"

#include <vector>

// How ships, turrets and missiles choose among the ships of their scene. Each search answers null when it finds none.
namespace Combat {

struct EnemyMatchingOptions {
    float MaxDistance = 0; // 0 is no limit
    bool IgnoreDrones = false;
    bool UseDroneCamouflage = false;
    int IgnoreDecoyChance = 0; // in percent
    int TakeDecoyChance = 0;

    static EnemyMatchingOptions EnemyForShip(float maxDistance) { return {maxDistance, false, false, 100, 0}; }
    static EnemyMatchingOptions EnemyForDrone(float maxDistance) { return {maxDistance, false, true, 0, 30}; }
    static EnemyMatchingOptions EnemyForSatellite() { return {}; }
};

// The best enemy by priority, distance and size. The limit is measured from `whereToLook`, or from the unit without
// one.
Ship* GetEnemy(const Unit& unit, const Unit* whereToLook, const EnemyMatchingOptions& options);
// A drone hunts around its mother ship.
Ship* GetEnemy(const Unit& unit, const EnemyMatchingOptions& options);

// While nothing is in reach it may give a ship outside the arc or up to twice as far, so that a turret can turn early.
Ship* GetEnemyForTurret(const Unit& unit, Vector2 turretPosition, float turretMountAngle, float turningRange,
                        float maxDistance, bool ignoreUnreachable);

// The most important and then the nearest enemy in the cone ahead, or else the one closest to the heading.
// True vision sees through stealth, camouflage and decoys.
Ship* GetEnemyForMissile(const Unit& unit, float rotation, float maxRange, float maxDeviation, bool trueVision,
                         bool ignoreDrones);

// Replaces `targets` with the free units within the radius, active or not. Those that hang on another body are appended
// to `parentedTargets`.
void GetObjectsInRange(const Scene& scene, std::vector<Unit*>& targets, Vector2 center, float radius,
                       std::vector<Unit*>* parentedTargets = nullptr, float parentedRadius = 0);

} // namespace Combat
