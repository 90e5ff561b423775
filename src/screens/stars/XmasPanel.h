#pragma once

#include "screens/quests/EnemyFleetPanel.h"
#include "screens/stars/StarPanel.h"

namespace Gui {
class GuiManager;
}
namespace Player {
class InventoryFactory;
}

namespace Screens {

// Leads to the holiday's store, and to the fight with the tree while that stands.
class XmasPanel : public StarPanel {
public:
    explicit XmasPanel(Engine::Context& context);

private:
    void Refresh() override;
    void OpenStore();

    Gui::GuiManager& _windows;
    const Player::InventoryFactory& _inventories;

    EnemyFleetPanel _guards{*this, "Guards"};
    Button _attack{*this, "Attack"};
    Button _store{*this, "Store"};
};

} // namespace Screens
