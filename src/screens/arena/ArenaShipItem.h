#pragma once

#include "engine/controls/layout/Groups.h"
#include "screens/fleet/ShipEntry.h"

namespace Screens {

// A ship of the player's squad, with a mark that says whether it may fight in the arena.
class ArenaShipItem : public ShipEntry {
public:
    void Show(const Constructor::CommonShip& ship, bool isAllowed) {
        ShowPicture(_icon, ship);
        ShowName(_name, ship);
        ShowClass(_class, ship);
        _allowed.SetActive(isAllowed);
        _notAllowed.SetActive(!isAllowed);
    }

private:
    Engine::Picture _icon{*this, "Icon"};
    Engine::Text _name{*this, "Name"};
    Engine::Text _class{*this, "Class"};
    Engine::Row _allowed{*this, "Allowed"};
    Engine::Row _notAllowed{*this, "NotAllowed"};
};

} // namespace Screens
