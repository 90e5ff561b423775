#include "screens/shipyard/UpgradePanel.h"

#include "constructor/ship/CommonShip.h"
#include "gui/UiTheme.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/player/items/GuiHelper.h"
#include "world/player/workshop/Workshop.h"

#include <algorithm>

using Constructor::CellType;

namespace Screens {

namespace {

constexpr CellType CellTypes[] = {CellType::Outer, CellType::Inner, CellType::Engine,
                                  CellType::Weapon}; // as the toggles

} // namespace

UpgradePanel::UpgradePanel(Form& form, std::string_view name, Engine::Context& context)
    : ShipyardPage(form, name, context) {
    _grid.OnSelected = [this] {
        _typeGroup.SetSilently(0);
        Refresh();
    };
    _typeGroup.OnChanged = [this](int) { _grid.SetSelectionType(SelectedType()); };
    _add.OnClick = [this] { AddCell(); };
    _reset.OnClick = [this] {
        _guiHelper.ShowConfirmation(Texts().GetString("$RemoveShipCellsWarning"), [this] { ResetLayout(); });
    };
}

void UpgradePanel::Begin() {
    ShowLayout();
    _fittedRoom = {};
}

void UpgradePanel::Refresh() {
    const auto& layout = _ship->Model().Layout();
    const auto offer = _shipyard.GetCellOffer(*_ship, _facility);
    const auto cell = _grid.Selection();

    _addedCells.Show(layout);
    _warning.SetActive(!offer.IsShipLevelEnough || !offer.IsShipyardEnough);
    _warning.Set(offer.IsShipLevelEnough ? DescribeRequiredShipyard(offer)
                                         : Texts().GetString("$LowLevelText", offer.RequiredShipLevel));
    _nothingSelected.SetActive(!cell && offer.IsShipLevelEnough);
    _selectCellType.SetActive(cell.has_value());
    _typeGroup.SetActive(cell.has_value());
    _add.SetInteractable(cell && offer.IsPossible());
    ShowResetPrice();
    _levels.Show(offer, *_ship, _facility);
    ShowPrice(offer.Price);
    if (!cell) return;

    _grid.SetSelectionType(SelectedType());
    for (std::size_t i = 0; i < std::size(CellTypes); ++i)
        _types[i].SetInteractable(layout.IsCellValid(cell->X, cell->Y, CellTypes[i]));
}

void UpgradePanel::ShowPrice(const Player::CraftingPrice& price) {
    if (!_grid.Selection()) {
        _stars.ShowUnknown();
        return _credits.ShowUnknown();
    }
    const auto funds = _workshop.Funds(*_ship->Model().Faction);
    _stars.Show(price.Stars.ToString(), funds.Stars.ToString(), price.Stars <= funds.Stars);
    _credits.Show(price.Credits.ToString(), funds.Credits.ToString(), price.Credits <= funds.Credits);
}

// The room for the hull is known only after the page has been laid out, and changes with the shape of the screen.
void UpgradePanel::LateTick(float) {
    if (!Changes(_fittedRoom, {_zoom.Width(), _zoom.Height()})) return;
    _zoom.SetValue(std::min({1.f, _zoom.Width() / _grid.Width(), _zoom.Height() / _grid.Height()}));
    _zoom.SetCenter({});
}

void UpgradePanel::ShowLayout() {
    _grid.Show(_ship->Model().Layout(), Resources().GetSprite(_ship->Model().OriginalShip().ModelImage));
}

CellType UpgradePanel::SelectedType() const {
    return CellTypes[std::max(_typeGroup.Value(), 0)];
}

void UpgradePanel::ShowResetPrice() {
    const auto price = Player::Shipyard::GetResetPrice(*_ship);
    const bool canReset = _shipyard.CanResetLayout(*_ship);
    _reset.SetInteractable(canReset);
    _resetPrice.Set(price.Amount > 0 ? price.ToString() : "???");
    _resetPrice.SetTint(Theme().GetColor(price.Amount > 0 && !canReset ? "WarningButton" : "Stars"));
}

void UpgradePanel::AddCell() {
    const auto cell = _grid.Selection();
    if (!cell || !_shipyard.TryAddCell(*_ship, _facility, cell->X, cell->Y, SelectedType())) return;
    ShowLayout();
    FinishWork("buy");
}

void UpgradePanel::ResetLayout() {
    if (!_shipyard.TryResetLayout(*_ship)) return;
    ShowLayout();
    FinishWork("buy");
}

} // namespace Screens
