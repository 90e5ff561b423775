#include "screens/fleet/HangarItem.h"

#include "constructor/ship/CommonShip.h"
#include "constructor/ship/ShipTools.h"
#include "engine/controls/display/Glass.h"
#include "gui/HullIcon.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"

#include <string>

namespace Screens {

void HangarItem::Show(const HangarSlot& slot, const Constructor::CommonShip* ship) {
    _slot = slot;
    _lock.SetActive(slot.IsLocked());
    _ship.SetActive(!slot.IsLocked() && ship);
    _empty.SetActive(!slot.IsLocked() && !ship);
    _label.Set(slot.Size ? Constructor::GetName(*slot.Size, Texts()) : "");
    _level.SetActive(!slot.IsLocked() && ship);
    Select.SetOpacity(slot.IsLocked() ? Engine::PaleOpacity : 1);

    if (slot.IsLocked()) return;
    _empty.Set(Resources().GetSprite(EmptySlotIcon(*slot.Size)));
    if (!ship) return;
    ShowPicture(_ship, *ship);
    _label.Set(Texts().GetString(ship->Name()));
    _level.Set(Texts().GetString("$Level") + " " + std::to_string(ship->Experience().Level()));
    _ship.SetScale(Gui::HullIconScale(ship->Model().OriginalShip(), Resources()));
}

void HangarItem::Highlight(const Constructor::CommonShip* dragged) {
    _allow.SetActive(dragged && _slot.Accepts(*dragged));
    _deny.SetActive(dragged && !_slot.Accepts(*dragged));
}

Common::SpriteId EmptySlotIcon(GameDatabase::SizeClass size) {
    using enum GameDatabase::SizeClass;
    constexpr auto GuiIcon = Common::SpriteId::Type::GuiIcon;
    switch (size) {
    case Frigate: return {"hangar", GuiIcon};
    case Destroyer: return {"hangar_destroyer", GuiIcon};
    case Cruiser: return {"hangar_cruiser", GuiIcon};
    case Battleship: return {"hangar_battleship", GuiIcon};
    case Titan: return {"hangar_titan", GuiIcon};
    default: return {};
    }
}

} // namespace Screens
