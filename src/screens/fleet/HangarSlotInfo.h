#pragma once

#include "screens/fleet/ExperienceBar.h"
#include "screens/fleet/HangarSlot.h"
#include "screens/fleet/ModsPanel.h"
#include "screens/fleet/ShipEntry.h"

namespace Screens {

// The card beside the hangar. It describes a ship, or a slot that has none.
class HangarSlotInfo : public ShipEntry {
public:
    using ShipEntry::ShipEntry;

    void Show(const Constructor::CommonShip& ship);
    void Show(const HangarSlot& emptySlot);

private:
    Engine::Column _shipCard{*this, "ShipCard"};
    Engine::Picture _picture{*this, "Picture"};
    Engine::Text _name{*this, "Name"};
    Engine::Text _class{*this, "Class"};
    ExperienceBar _experience{*this, "Experience"};
    ModsPanel _mods{*this, "Mods"};
    Engine::Column _emptyCard{*this, "EmptyCard"};
    Engine::Picture _emptyIcon{*this, "EmptyIcon"};
    Engine::Text _emptyText{*this, "EmptyText"};
    Engine::Column _lockedCard{*this, "LockedCard"};
};

} // namespace Screens
