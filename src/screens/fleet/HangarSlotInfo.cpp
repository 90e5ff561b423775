#include "screens/fleet/HangarSlotInfo.h"

#include "constructor/ship/CommonShip.h"
#include "screens/fleet/HangarItem.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"

#include <string>

namespace Screens {

void HangarSlotInfo::Show(const Constructor::CommonShip& ship) {
    _shipCard.SetActive(true);
    _emptyCard.SetActive(false);
    _lockedCard.SetActive(false);
    ShowPicture(_picture, ship);
    ShowName(_name, ship);
    ShowClass(_class, ship);
    _experience.Show(ship.Experience());
    _mods.Show(ship.Model());
}

void HangarSlotInfo::Show(const HangarSlot& emptySlot) {
    _shipCard.SetActive(false);
    _emptyCard.SetActive(!emptySlot.IsLocked());
    _lockedCard.SetActive(emptySlot.IsLocked());
    if (emptySlot.IsLocked()) return;
    _emptyIcon.Set(Resources().GetSprite(EmptySlotIcon(*emptySlot.Size)));
    _emptyText.Set(Texts().GetString("$EmptySlot" + std::to_string(static_cast<int>(*emptySlot.Size))));
}

} // namespace Screens
