#pragma once

#include "constructor/ship/CommonShip.h"
#include "engine/controls/layout/Groups.h"
#include "screens/fleet/ShipEntry.h"
#include "services/text/Localization.h"

namespace Screens {

// A ship of the player's squad, with a mark that says whether it may fight in the arena.
class ArenaShipItem : public ShipEntry {
public:
    void Show(const Constructor::CommonShip& ship, bool isAllowed) {
        ShowPicture(_icon, ship);
        ShowName(_name, ship);
        ShowClass(_class, ship);
        _class.SetActive(isAllowed);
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

// A ship of the opponent's, which faces the player's.
class ArenaEnemyItem : public ShipEntry {
public:
    void Show(const Constructor::CommonShip& ship) {
        ShowPicture(_icon, ship);
        _icon.SetDisplayRect(1, 0, 0, 1);
        _name.Set(Texts().GetString(ship.Name()));
        ShowClass(_class, ship);
    }

private:
    Engine::Picture _icon{*this, "Icon"};
    Engine::Text _name{*this, "Name"};
    Engine::Text _class{*this, "Class"};
};

} // namespace Screens
