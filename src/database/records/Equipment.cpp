/*
 * Instantiates Make for equipment, ammunition and effect records in this one place; the two extra
 * headers are included because Make needs the complete types, not just their forward declarations.
 */
#include "database/records/Equipment.h"

#include "database/records/Ammunition.h"
#include "database/records/VisualEffects.h"
#include "database/schema/Make.h"

namespace GameDatabase {

template std::shared_ptr<void> Make<Ammunition>();
template std::shared_ptr<void> Make<AmmunitionObsolete>();
template std::shared_ptr<void> Make<BulletPrefab>();
template std::shared_ptr<void> Make<Device>();
template std::shared_ptr<void> Make<DroneBay>();
template std::shared_ptr<void> Make<GameObjectPrefab>();
template std::shared_ptr<void> Make<VisualEffect>();
template std::shared_ptr<void> Make<Weapon>();

} // namespace GameDatabase
