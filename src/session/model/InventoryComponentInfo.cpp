#include "session/model/InventoryComponentInfo.h"

#include "common/Trace.h"
#include "constructor/components/ComponentInfo.h"
#include "database/Database.h"

namespace Session::Model {

InventoryComponentInfo InventoryComponentInfo::From(const Constructor::ComponentInfo& component) {
    return {.Id = static_cast<std::uint32_t>(component.Data().Id.Value),
            .Quality = static_cast<std::uint8_t>(component.ModificationQuality()),
            .Modification = static_cast<std::uint32_t>(component.ModificationType().Id.Value),
            .UpgradeLevel = static_cast<std::uint8_t>(component.Level())};
}

Constructor::ComponentInfo InventoryComponentInfo::ToComponentInfo(const GameDatabase::Database& database) const {
    const auto* component = database.Find<GameDatabase::Component>(static_cast<std::int32_t>(Id));
    if (!component) {
        Common::EngineLog().LogException(std::invalid_argument("Unknown component - " + std::to_string(Id)));
        return {};
    }
    return {component, database.Find<GameDatabase::ComponentMod>(static_cast<std::int32_t>(Modification)),
            GameDatabase::ModificationQuality{Quality}, UpgradeLevel};
}

} // namespace Session::Model
