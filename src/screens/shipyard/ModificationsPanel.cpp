#include "screens/shipyard/ModificationsPanel.h"

#include "constructor/ship/CommonShip.h"
#include "gui/UiTheme.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/player/items/GuiHelper.h"
#include "world/player/workshop/Workshop.h"

#include <array>

using Constructor::ModificationType;
using Constructor::ShipModification;

namespace Screens {

ModificationsPanel::ModificationsPanel(Form& form, std::string_view name, Engine::Context& context)
    : ShipyardPage(form, name, context) {
    _slotGroup.OnChanged = [this](int) { Refresh(); };
    _unlock.OnClick = [this] {
        if (_shipyard.TryUnlockSlot(*_ship, _facility)) FinishWork("install");
    };
}

void ModificationsPanel::Begin() {
    _shipImage.Set(Resources().GetSprite(_ship->Model().OriginalShip().ModelImage));
    _shipImage.SetTint(_ship->ColorScheme.HsvColor());
    ShowSlots();
    _slotGroup.SetSilently(0);
}

void ModificationsPanel::Refresh() {
    ShowSlots();
    const bool isUnlocked = _slotGroup.Value() < _ship->Model().Modifications.Count();
    _installPanel.SetActive(isUnlocked);
    _unlockPanel.SetActive(!isUnlocked);
    isUnlocked ? ShowOffers() : ShowUnlockTerms();
}

void ModificationsPanel::ShowSlots() {
    const auto& installed = _ship->Model().Modifications;
    std::array<std::optional<ShipModification>, Player::Shipyard::MaxSlots> slots;
    for (int i = 0; i < Player::Shipyard::MaxSlots && i < installed.Count(); ++i) slots[std::size_t(i)] = installed[i];
    _slots.Show(slots, [](ModRow& row, const auto& modification) { row.Show(modification); });
}

void ModificationsPanel::ShowOffers() {
    const auto stars = _workshop.Funds(*_facility.Faction).Stars;
    _offers.Show(_shipyard.AvailableMods(), [&](ModOffer& row, const ShipModification& modification) {
        const auto type = modification.Type();
        const auto price = GetInstallPrice(type);
        row.Show(modification);
        row.Price.Show(price, price.Amount <= stars);
        row.Price.SetActive(price.Amount > 0);
        row.Install.SetInteractable(_shipyard.CanInstall(*_ship, _slotGroup.Value(), type));
        row.Install.OnClick = [this, type] { AskToInstall(type); };
    });
}

void ModificationsPanel::ShowUnlockTerms() {
    const auto& faction = *_ship->Model().Faction;
    const auto offer = _shipyard.GetSlotOffer(*_ship, _facility);
    const int level = _ship->Experience().Level();
    _levelCost.Set(Texts().GetString("$UpgradeShipDescription", offer.LevelCost));
    _levelChange.SetActive(offer.IsShipLevelEnough);
    _levelBefore.Set(std::to_string(level));
    _levelAfter.Set(std::to_string(level - offer.LevelCost));
    _levels.Show(offer, *_ship, _facility);
    _requirements.SetActive(!offer.IsShipyardEnough || !offer.IsShipLevelEnough);
    _requirements.Set(offer.IsShipyardEnough ? Texts().GetString("$RequiredShipLevel", offer.RequiredShipLevel)
                                             : DescribeRequiredShipyard(offer));
    _unlockPrice.Show(offer.Price, _workshop.Funds(faction), faction);
    _unlock.SetInteractable(offer.IsPossible());
}

void ModificationsPanel::AskToInstall(ModificationType type) {
    const auto install = [this, type, slot = _slotGroup.Value()] {
        if (_shipyard.TryInstall(*_ship, slot, type)) FinishWork(type == ModificationType::Empty ? nullptr : "install");
    };
    if (const auto price = GetInstallPrice(type); price.Amount > 0)
        _guiHelper.ShowConfirmation(Texts().GetString("$InstallModConfirmation"), price, install);
    else
        _guiHelper.ShowConfirmation(Texts().GetString("$DeleteModConfirmation"), install);
}

void ModificationsPanel::ModRow::Show(const std::optional<ShipModification>& modification) {
    const Common::SpriteId lock{"lock", Common::SpriteId::Type::GuiIcon};
    _icon.Set(Resources().GetSprite(modification ? GetIconId(modification->Type()) : lock));
    _icon.SetTint(modification ? GetColor(modification->Type()) : Theme().GetColor("PaleText"));
    _description.Set(modification ? modification->GetDescription(Texts()) : Texts().GetString("$ShipyardLockedSlot"));
}

} // namespace Screens
