#pragma once

namespace Galaxy {

enum class ObjectiveType { Container, ShipWreck, Outpost, Meteorite, Minerals, MineralsRare, Hive };

// One of the things to find on a planet. Outposts and hives must be destroyed; the others are scanned.
struct ObjectiveInfo {
    ObjectiveType Type;
    int Seed;
    int Id; // its index on the planet, under which the session knows it

    bool operator==(const ObjectiveInfo&) const = default;
};

} // namespace Galaxy
