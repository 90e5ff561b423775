#pragma once

#include <functional>
#include <string>

namespace GameDatabase {
class Database;
}
namespace Services {
class Localization;
}

namespace ShipEditor {

// What the letters of weapon slots stand for: "C: Cannons · M: Missiles". It names those that pass the test.
std::string ExplainWeaponSlots(const GameDatabase::Database& database, const Services::Localization& localization,
                               const std::function<bool(char32_t letter)>& isShown);

} // namespace ShipEditor
