/*
 * Turns a unit's class and side into a layer number, and decides which layers touch. A layer is
 * the first number of its family plus the number of its group, and `Touch` takes the two apart
 * again with a remainder. `CollisionMasks` asks `Touch` about each pair of existing layers and
 * keeps the answers as bits.
 */
#include "combat/collision/Layers.h"

namespace Combat {
namespace {

// The first layer of each family. The four groups follow it.
enum Family { Rocks = 0, Ships = 8, Missiles = 12, Energy = 16, Drones = 20, Platforms = 24, EndOfLayers = 28 };
// Families must start at multiples of `GroupCount`, or the remainder gives the wrong group. An
// enemy missile is 12 + 1 = 13, and 13 % 4 gives back 1.
enum Group { Friends, Enemies, Neutrals, Unbound, GroupCount };

Family FamilyOf(UnitClass unitClass) {
    switch (unitClass) {
    case UnitClass::SpaceObject: return Rocks;
    case UnitClass::Ship:
    case UnitClass::Shield: return Ships;
    case UnitClass::Missile:
    case UnitClass::Limb: return Missiles;
    case UnitClass::Drone:
    case UnitClass::Decoy: return Drones;
    case UnitClass::Platform: return Platforms;
    // A class without a case of its own lands here and passes through the rest of this family.
    default: return Energy;
    }
}

Group GroupOf(UnitSide side) {
    switch (side) {
    case UnitSide::Player:
    case UnitSide::Ally: return Friends;
    case UnitSide::Enemy: return Enemies;
    case UnitSide::Neutral: return Neutrals;
    default: return Unbound;
    }
}

bool Touch(int firstLayer, int secondLayer) {
    // Rocks have no group, so they must be handled first: 0 % 4 would read as `Friends`.
    if (firstLayer == Rocks || secondLayer == Rocks) return true;
    const int group = firstLayer % GroupCount;
    const int first = firstLayer - group;
    const int second = secondLayer - secondLayer % GroupCount;
    if (first == Energy && second == Energy) return false;
    if (group != secondLayer % GroupCount) return true;

    // A side's shots and drones pass its own ships. What belongs to no side spares only its fellow missiles.
    const auto isLarge = [](int family) { return family == Ships || family == Platforms; };
    if (group == Friends || group == Enemies) return isLarge(first) && isLarge(second);
    return first != Missiles || second != Missiles;
}

} // namespace

int GetCollisionLayer(UnitClass unitClass, UnitSide side) {
    const int family = FamilyOf(unitClass);
    return family == Rocks ? family : family + GroupOf(side);
}

const Engine::PhysicsWorld::LayerMasks& CollisionMasks() {
    static const auto masks = [] {
        // Layers 1 to 7 are gaps, because rocks use just one number. Their masks stay 0.
        const auto exists = [](int layer) { return layer == Rocks || layer >= Ships; };
        Engine::PhysicsWorld::LayerMasks result{};
        // Bit `second` of entry `first` says that the two touch. The highest layer is 27, which
        // fits in 32 bits.
        for (int first = 0; first < EndOfLayers; ++first)
            for (int second = 0; second < EndOfLayers; ++second)
                if (exists(first) && exists(second) && Touch(first, second)) result[first] |= 1u << second;
        return result;
    }();
    return masks;
}

bool IsEnergy(UnitClass unitClass) {
    return FamilyOf(unitClass) == Energy;
}

} // namespace Combat
