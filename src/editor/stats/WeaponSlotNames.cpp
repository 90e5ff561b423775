#include "editor/stats/WeaponSlotNames.h"

#include "database/Database.h"
#include "database/records/InterfaceSettings.h"
#include "editor/stats/ComponentStatLines.h"
#include "services/text/Localization.h"

namespace ShipEditor {

std::string ExplainWeaponSlots(const GameDatabase::Database& database, const Services::Localization& localization,
                               const std::function<bool(char32_t letter)>& isShown) {
    std::string text;
    for (const auto& slot : database.Settings<GameDatabase::WeaponSlots>().Slots) {
        if (!isShown(slot.Letter)) continue;
        text += (text.empty() ? "" : " · ") + SlotTypeToString(slot.Letter) + ": " + localization.GetString(slot.Name);
    }
    return text;
}

} // namespace ShipEditor
