#pragma once

#include <string_view>

namespace GameDatabase {

// The first versions called built-in content by names. Their saved games still do, and so does the game itself where it
// needs a certain ship.
class LegacyNames {
public:
    explicit constexpr LegacyNames(std::string_view names) : _names(names) {}

    int GetId(std::string_view name) const; // -1: unknown
    std::string_view GetName(int id) const; // empty: unknown

private:
    std::string_view _names; // from id 1 on, with a space between them
};

extern const LegacyNames LegacySatelliteNames;
extern const LegacyNames LegacyShipNames;
extern const LegacyNames LegacyShipBuildNames;
extern const LegacyNames LegacyTechnologyNames;

} // namespace GameDatabase
