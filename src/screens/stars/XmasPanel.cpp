#include "screens/stars/XmasPanel.h"

#include "gui/windows/GuiManager.h"
#include "world/battle/fleets/Fleet.h"
#include "world/encounters/fights/XmasTree.h"
#include "world/player/markets/InventoryFactory.h"

namespace Screens {

XmasPanel::XmasPanel(Engine::Context& context) : StarPanel(context), _windows(context), _inventories(context) {
    _attack.OnClick = [this] { Here<Galaxy::XmasTree>().Attack(); };
    _store.OnClick = [this] { OpenStore(); };
}

void XmasPanel::Refresh() {
    const auto tree = Here<Galaxy::XmasTree>();
    _attack.SetActive(!tree.IsDefeated());
    _guards.Show(tree.IsDefeated() ? Galaxy::Fleet() : tree.CreateFleet(), PlayerPower());
}

// The store buys nothing, so it gets no inventory of the player.
void XmasPanel::OpenStore() {
    const auto goods = _inventories.CreateSantaInventory(CurrentStar().Id());
    _windows.OpenWindow("SpecialStore", Gui::WindowArgs(goods, Player::SharedInventory()));
}

} // namespace Screens
