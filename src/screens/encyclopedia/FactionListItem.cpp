#include "screens/encyclopedia/FactionListItem.h"

#include "database/records/Factions.h"
#include "services/text/Localization.h"

namespace Screens {

void FactionListItem::Show(const GameDatabase::Faction& faction, const Engine::Sprite& emblem, bool isUnlocked) {
    _icon.Set(emblem);
    _icon.SetTint(faction.Color);
    _name.Set(isUnlocked ? Texts().GetString(faction.Name) : "???");
    Choice.SetSilently(false);
    Choice.SetInteractable(isUnlocked);
}

} // namespace Screens
