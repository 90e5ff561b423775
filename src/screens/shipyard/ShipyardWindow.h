#pragma once

#include "engine/controls/layout/Pages.h"
#include "engine/controls/scrolling/ListScrollRect.h"
#include "gui/windows/Screen.h"
#include "screens/fleet/ShipListItem.h"
#include "screens/shipyard/ModificationsPanel.h"
#include "screens/shipyard/PaintingPanel.h"
#include "screens/shipyard/UpgradePanel.h"
#include "screens/workshop/FacilityHeader.h"

namespace Player {
class PlayerFleet;
}

namespace Screens {

// A star base's shipyard. The player picks a ship on its first page, and the other pages work on that ship.
// `FacilityHeader` describes its arguments.
class ShipyardWindow : public Gui::Screen {
public:
    explicit ShipyardWindow(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    enum Page { ShipsPage, LayoutPage, ModificationsPage };

    class ShipSummary : public ShipEntry {
    public:
        using ShipEntry::ShipEntry;
        void Show(const Constructor::CommonShip& ship);

    private:
        Picture _icon{*this, "Icon"};
        Text _name{*this, "Name"};
        Text _details{*this, "Details"};
    };

    struct ShipRow : ShipListItem {
        AddedCells Cells{*this, "AddedCells"};
    };

    void ShowPage(int page);
    void ShowShipList();

    const Player::PlayerFleet& _fleet;

    FacilityHeader _header;
    Engine::ToggleGroup _tabs{*this, "Tabs"};
    Engine::Toggle _shipTabs[3] = {{*this, "LayoutTab"}, {*this, "ModificationsTab"}, {*this, "PaintTab"}};
    ShipSummary _chosen{*this, "ChosenShip"};
    Engine::Pages _pages{*this, "Pages"};
    Engine::LongList<ShipRow> _shipList{*this, "ShipList"};
    Text _emptyLabel{*this, "EmptyLabel"};
    UpgradePanel _layoutPage;
    ModificationsPanel _modificationsPage;
    PaintingPanel _paintPage;
    ShipyardPage* const _shipPages[3] = {&_layoutPage, &_modificationsPage, &_paintPage};

    std::vector<std::shared_ptr<Constructor::CommonShip>> _ships;
    std::shared_ptr<Constructor::CommonShip> _ship;
};

} // namespace Screens
