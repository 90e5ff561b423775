#pragma once

#include "engine/controls/interactive/Toggle.h"
#include "screens/fleet/ModsPanel.h"
#include "screens/fleet/ShipEntry.h"

#include <memory>

namespace Screens {

// A ship as a row that the player selects. Its layout is "Shared/ShipListItem".
class ShipListItem : public ShipEntry {
public:
    Engine::Toggle Select{*this, "Select"};

    // A ship that does not suit the list's purpose is pale. It can still be selected, to be looked at.
    void Show(std::shared_ptr<Constructor::CommonShip> ship, bool isSuitable = true);

    const std::shared_ptr<Constructor::CommonShip>& Ship() const { return _ship; }
    const Engine::Picture& Icon() const { return _icon; }

    // Makes a list as high as so many of these rows. It scrolls where there is too little room.
    static void Fit(Engine::Control& list, std::size_t rows);

private:
    std::shared_ptr<Constructor::CommonShip> _ship;
    Engine::Picture _icon{*this, "Icon"};
    Engine::Text _name{*this, "Name"};
    Engine::Text _class{*this, "Class"};
    ModsPanel _mods{*this, "Mods"};
    Engine::Row _levelPanel{*this, "LevelPanel"};
    Engine::Text _level{*this, "Level"};
};

} // namespace Screens
