#pragma once

#include "common/values/ResourceIds.h"
#include "engine/controls/interactive/Toggle.h"
#include "screens/fleet/HangarSlot.h"
#include "screens/fleet/ShipEntry.h"

namespace Screens {

// The tile of a hangar slot: its ship, the mark of an empty slot of its size, or a lock.
class HangarItem : public ShipEntry {
public:
    Engine::Toggle Select{*this, "Select"};

    void Show(const HangarSlot& slot, const Constructor::CommonShip* ship);
    void Highlight(const Constructor::CommonShip* dragged); // It shows whether that ship may be dropped here.

private:
    HangarSlot _slot;
    Engine::Picture _ship{*this, "Ship"};
    Engine::Picture _empty{*this, "Empty"};
    Engine::Picture _lock{*this, "Lock"};
    Engine::Text _label{*this, "Label"}; // the ship's name, or the size of an empty slot
    Engine::Text _level{*this, "Level"};
    Engine::Picture _allow{*this, "Allow"};
    Engine::Picture _deny{*this, "Deny"};
};

Common::SpriteId EmptySlotIcon(GameDatabase::SizeClass size);

} // namespace Screens
