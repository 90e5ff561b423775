#include "screens/encyclopedia/FactionListItem.h"

#include "database/records/Factions.h"
#include "gui/FactionCrest.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"

namespace Screens {

void FactionListItem::Show(const GameDatabase::Faction& faction, bool isUnlocked) {
    _icon.Set(Resources().GetSprite(Gui::FactionCrest(faction)));
    _icon.SetTint(faction.Color);
    Choice.SetColor(faction.Color);
    _name.Set(isUnlocked ? Texts().GetString(faction.Name) : "???");
    Choice.SetSilently(false);
    Choice.SetInteractable(isUnlocked);
}

} // namespace Screens
