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
    _add.OnClick = [this] { AddCell(); };
    _reset.OnClick = [this] {
        _guiHelper.ShowConfirmation(Texts().GetString("$RemoveShipCellsWarning"), [this] { ResetLayout(); });
    };
}

void UpgradePanel::Begin() {
    ShowLayout();
    _needsFitting = true;
}

void UpgradePanel::Refresh() {
    const auto& layout = _ship->Model().Layout();
    const auto& faction = *_ship->Model().Faction;
    const auto offer = _shipyard.GetCellOffer(*_ship, _facility);
    const auto cell = _grid.Selection();

    _cellCount.Set(Texts().GetString("$ShipyardCellCount", layout.ExtraCells(), layout.TotalExtraCells()));
    _warning.SetActive(!offer.IsShipLevelEnough || !offer.IsShipyardEnough);
    _warning.Set(offer.IsShipLevelEnough ? DescribeRequiredShipyard(offer)
                                         : Texts().GetString("$LowLevelText", offer.RequiredShipLevel));
    _nothingSelected.SetActive(!cell && offer.IsShipLevelEnough);
    _selectCellType.SetActive(cell.has_value());
    _typeGroup.SetActive(cell.has_value());
    _add.SetInteractable(cell && offer.IsPossible());
    ShowResetPrice();
    if (!cell) return _price.ShowUnknown();

    _price.Show(offer.Price, _workshop.Funds(faction), faction);
    for (std::size_t i = 0; i < std::size(CellTypes); ++i)
        _types[i].SetInteractable(layout.IsCellValid(cell->X, cell->Y, CellTypes[i]));
}

// The room for the hull is known only after the page has been laid out.
void UpgradePanel::LateTick(float) {
    if (!std::exchange(_needsFitting, false)) return;
    _zoom.SetValue(std::min({1.f, _zoom.Width() / _grid.Width(), _zoom.Height() / _grid.Height()}));
    _zoom.SetCenter({});
}

void UpgradePanel::ShowLayout() {
    _grid.Show(_ship->Model().Layout(), Resources().GetSprite(_ship->Model().OriginalShip().ModelImage));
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
    if (!cell || !_shipyard.TryAddCell(*_ship, _facility, cell->X, cell->Y, CellTypes[_typeGroup.Value()])) return;
    ShowLayout();
    FinishWork("buy");
}

void UpgradePanel::ResetLayout() {
    if (!_shipyard.TryResetLayout(*_ship)) return;
    ShowLayout();
    FinishWork("buy");
}

} // namespace Screens
