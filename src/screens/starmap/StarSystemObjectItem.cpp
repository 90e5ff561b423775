#include "screens/starmap/StarSystemObjectItem.h"

#include "database/records/Factions.h"
#include "database/records/Ships.h"
#include "gui/HullIcon.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/battle/fleets/Fleet.h"
#include "world/encounters/fights/Boss.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/Star.h"
#include "world/starmap/system/OrbitalObjects.h"

using Galaxy::StarObjectType;

namespace Screens {

void StarSystemObjectItem::Show(Galaxy::Star star, StarObjectType type, const Galaxy::Encounters& encounters) {
    _type = type;
    _name.Set(Texts().GetString(Galaxy::GetObjectNameKey(type)));
    _hint.Set(Texts().GetString(Galaxy::GetObjectHintKey(type, star)));
    _icon.Set(type == StarObjectType::Boss ? BossIcon({star.Id(), encounters})
                                           : Resources().GetSprite(Galaxy::GetObjectImage(type)));
    const auto& faction = star.Region().Faction();
    const bool hasOwner = type == StarObjectType::StarBase && &faction != &GameDatabase::Faction::Empty();
    _icon.SetTint(hasOwner ? faction.Color : Common::Color());
}

Engine::Sprite StarSystemObjectItem::BossIcon(const Galaxy::Boss& boss) const {
    const auto fleet = Galaxy::ModelsOf(boss.CreateFleet());
    return fleet.empty() ? Engine::Sprite() : Gui::HullIcon(*fleet.front(), Resources());
}

} // namespace Screens
