#pragma once

#include "screens/fleet/ShipEntry.h"

namespace Screens {

// The picture of a ship that follows the pointer. It covers its window, so that no list clips it.
class DraggedShip : public ShipEntry {
public:
    using ShipEntry::ShipEntry;

    void Show(const Constructor::CommonShip& ship, Common::Vector2 screenPoint) {
        ShowPicture(_picture, ship);
        _picture.SetShift(ToLocal(screenPoint));
        _picture.SetActive(true);
    }
    void Hide() { _picture.SetActive(false); }

private:
    Engine::Picture _picture{*this, "Picture"};
};

} // namespace Screens
