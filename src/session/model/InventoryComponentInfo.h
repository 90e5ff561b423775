#pragma once

#include "session/model/FieldList.h"

#include <cstdint>
#include <functional>

namespace Constructor {
class ComponentInfo;
}

namespace GameDatabase {
class Database;
}

namespace Session::Model {

// A kind of component in the player's storage. Those that differ in anything are counted apart.
struct InventoryComponentInfo {
    static InventoryComponentInfo From(const Constructor::ComponentInfo& component);
    // A component that the game's content doesn't know is logged; no component stands for it.
    Constructor::ComponentInfo ToComponentInfo(const GameDatabase::Database& database) const;

    std::uint32_t Id = 0;
    std::uint8_t Quality = 0;
    std::uint32_t Modification = 0;
    std::uint8_t UpgradeLevel = 0;

    bool operator==(const InventoryComponentInfo&) const = default;
    using Fields = FieldList<&InventoryComponentInfo::Id, &InventoryComponentInfo::Quality,
                             &InventoryComponentInfo::Modification, &InventoryComponentInfo::UpgradeLevel>;
};

} // namespace Session::Model

template <> struct std::hash<Session::Model::InventoryComponentInfo> {
    std::size_t operator()(const Session::Model::InventoryComponentInfo& info) const {
        const auto kind =
            std::uint64_t(info.Id) << 32 | (info.Modification << 16 ^ info.Quality << 8 ^ info.UpgradeLevel);
        return std::hash<std::uint64_t>()(kind * 0x9E3779B97F4A7C15);
    }
};
