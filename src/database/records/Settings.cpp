/*
 * Instantiates Make for the settings records, which needs their complete definitions; hence both
 * settings headers are included, as some of the types are defined in InterfaceSettings.h. A new
 * settings record needs a line here, or its Make may be missing when the program is linked.
 */
#include "database/records/Settings.h"

#include "database/records/InterfaceSettings.h"
#include "database/schema/Make.h"

namespace GameDatabase {

template std::shared_ptr<void> Make<CombatSettings>();
template std::shared_ptr<void> Make<DatabaseSettings>();
template std::shared_ptr<void> Make<DebugSettings>();
template std::shared_ptr<void> Make<ExplorationSettings>();
template std::shared_ptr<void> Make<FactionsSettings>();
template std::shared_ptr<void> Make<GalaxySettings>();
template std::shared_ptr<void> Make<LocalizationSettings>();
template std::shared_ptr<void> Make<MusicPlaylist>();
template std::shared_ptr<void> Make<ShipModSettings>();
template std::shared_ptr<void> Make<ShipSettings>();
template std::shared_ptr<void> Make<SkillSettings>();
template std::shared_ptr<void> Make<SpecialEventSettings>();
template std::shared_ptr<void> Make<UiSettings>();
template std::shared_ptr<void> Make<WeaponSlots>();

} // namespace GameDatabase
