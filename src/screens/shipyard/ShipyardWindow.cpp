#include "screens/shipyard/ShipyardWindow.h"

#include "constructor/ship/ShipTools.h"
#include "services/text/Localization.h"
#include "world/player/fleet/PlayerFleet.h"

#include <algorithm>

namespace Screens {

ShipyardWindow::ShipyardWindow(Engine::Context& context)
    : Screen(context),
      _fleet(context),
      _header(*this, "Header", context),
      _layoutPage(*this, "LayoutPage", context),
      _modificationsPage(*this, "ModificationsPage", context),
      _paintPage(*this, "PaintPage", context) {
    _tabs.OnChanged = [this](int page) { ShowPage(page); };
    for (auto* page : _shipPages) page->OnShipChanged = [this] { _chosen.Show(*_ship); };
}

void ShipyardWindow::Opened(const Gui::WindowArgs& args) {
    _header.Open(args);
    _ship = nullptr; // The ship of the last visit may have been sold since.
    ShowPage(ShipsPage);
}

void ShipyardWindow::ShowPage(int page) {
    _tabs.SetSilently(page);
    _pages.Show(page);
    for (auto& tab : _shipTabs) tab.SetInteractable(_ship != nullptr);
    _chosen.SetActive(_ship != nullptr);
    if (_ship) _chosen.Show(*_ship);
    _header.ShowPointsOf(page == ModificationsPage ? *_ship->Model().Faction : *_header.Facility().Faction);

    if (page == ShipsPage)
        ShowShipList();
    else
        _shipPages[page - LayoutPage]->Show(_ship, _header.Facility());
}

void ShipyardWindow::ShowShipList() {
    _ships.clear();
    for (const auto& ship : _fleet.Ships) _ships.push_back(ship);
    std::ranges::stable_sort(_ships, {}, [](const auto& ship) { return ship->Id().Value; });
    _emptyLabel.SetActive(_ships.empty());
    ShipListItem::Fit(_shipList, _ships.size());
    _shipList.Show(int(_ships.size()), [this](ShipRow& row, int index) {
        row.Show(_ships[std::size_t(index)]);
        row.Cells.Show(row.Ship()->Model().Layout());
        row.Select.SetSilently(false);
        row.Select.OnChanged = [this, &row](bool) {
            _ship = row.Ship();
            ShowPage(LayoutPage);
        };
    });
}

void ShipyardWindow::ShipSummary::Show(const Constructor::CommonShip& ship) {
    ShowPicture(_icon, ship);
    ShowName(_name, ship);
    _details.Set(Constructor::GetName(ship.Model().SizeClass(), Texts()) + " · " +
                 Texts().GetString("$WorkshopLevel", ship.Experience().Level()));
}

} // namespace Screens
