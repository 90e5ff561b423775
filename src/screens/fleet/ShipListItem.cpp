#include "screens/fleet/ShipListItem.h"

#include "constructor/ship/CommonShip.h"
#include "engine/controls/display/Glass.h"

#include <string>

namespace Screens {

void ShipListItem::Show(std::shared_ptr<Constructor::CommonShip> ship, bool isSuitable) {
    _ship = std::move(ship);
    const int level = _ship->Experience().Level();
    ShowPicture(_icon, *_ship);
    ShowName(_name, *_ship);
    ShowClass(_class, *_ship);
    _mods.Show(_ship->Model());
    _level.Set(std::to_string(level));
    _levelPanel.SetActive(level > 0);
    SetOpacity(isSuitable ? 1 : Engine::PaleOpacity);
}

void ShipListItem::Fit(Engine::Control& list, std::size_t rows) {
    constexpr float RowHeight = 96, Gap = 8;
    list.SetWish(Engine::Axis::Vertical, RowHeight, static_cast<float>(rows) * (RowHeight + Gap) - Gap);
}

} // namespace Screens
