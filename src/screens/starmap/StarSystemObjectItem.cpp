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
namespace {

const char* NameKey(StarObjectType type) {
    using enum StarObjectType;
    switch (type) {
    case StarBase: return "$ObjectStarBase";
    case Survival: return "$ObjectSurvival";
    case Boss: return "$ObjectBoss";
    case Wormhole: return "$ObjectWormhole";
    case Arena: return "$ObjectArena";
    case Challenge: return "$ObjectChallenge";
    case BlackMarket: return "$ObjectBlackMarket";
    case Ruins: return "$ObjectRuins";
    case Military: return "$ObjectMilitary";
    case Event: return "$ObjectEvent";
    case Xmas: return "$ObjectXmas";
    case Hive: return "$ObjectHive";
    case Undefined: break;
    }
    return "";
}

} // namespace

void StarSystemObjectItem::Show(Galaxy::Star star, StarObjectType type, const Galaxy::Encounters& encounters) {
    _name.Set(Texts().GetString(NameKey(type)));
    _icon.Set(type == StarObjectType::Boss ? BossIcon({star.Id(), encounters})
                                           : Resources().GetSprite(Galaxy::GetObjectImage(type)));
    _icon.SetTint(type == StarObjectType::StarBase ? star.Region().Faction().Color : Common::Color());
}

Engine::Sprite StarSystemObjectItem::BossIcon(const Galaxy::Boss& boss) const {
    const auto fleet = Galaxy::ModelsOf(boss.CreateFleet());
    return fleet.empty() ? Engine::Sprite() : Gui::HullIcon(*fleet.front(), Resources());
}

} // namespace Screens
