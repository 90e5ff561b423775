#include "world/player/workshop/Shipyard.h"

#include "constructor/ship/CommonShip.h"
#include "constructor/ship/ShipTools.h"
#include "database/Database.h"
#include "world/player/fleet/FleetPartsStorage.h"
#include "world/player/PlayerResources.h"
#include "world/player/research/Technologies.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/player/workshop/Workshop.h"

#include <algorithm>
#include <stdexcept>

using Common::Money;
using Constructor::ModificationType;

namespace Player {

namespace {

constexpr int CreditsPerCell = 1000; // Each cell costs this much more than the one before.
constexpr int LevelsPerCell = 5;
constexpr int LevelsForAllCells = 95; // However many cells a hull has room for, a ship of level 100 may add the last.

constexpr float SlotSurcharge = 1.1f; // on what it would have cost to craft the ship with the slot
constexpr int WorkshopLevelWithoutTechnology = 50;
constexpr CraftingPrice PaintPrice{0, 0, 1};

} // namespace

Shipyard::Shipyard(Engine::Context& context)
    : _database(context),
      _skills(context),
      _technologies(context),
      _inventory(context),
      _resources(context),
      _workshop(context),
      _modifications(_database) {}

ShipyardOffer Shipyard::GetCellOffer(const Ship& ship, const Facility& shipyard) const {
    const int cells = ship.Model().Layout().ExtraCells(), total = ship.Model().Layout().TotalExtraCells();
    ShipyardOffer offer;
    offer.Price = {Money(CreditsPerCell) * (cells + 1), cells / 2 + 1};
    if (total > 0)
        offer.RequiredShipLevel = std::min(LevelsPerCell * cells, LevelsForAllCells * cells / total) + LevelsPerCell;
    offer.RequiredShipyardLevel = LevelsPerCell * (cells + 1);
    return Checked(offer, ship, shipyard);
}

bool Shipyard::TryAddCell(Ship& ship, const Facility& shipyard, int x, int y, Constructor::CellType type) {
    const auto offer = GetCellOffer(ship, shipyard);
    return offer.IsPossible() && ship.Model().TryAddCell(x, y, type) &&
           _workshop.TryPay(offer.Price, *ship.Model().Faction);
}

Common::Price Shipyard::GetResetPrice(const Ship& ship) {
    return Common::Price::Premium(ship.Model().Layout().ExtraCells());
}

bool Shipyard::CanResetLayout(const Ship& ship) const {
    return ship.Model().Layout().ExtraCells() > 0 && _resources.IsEnough(GetResetPrice(ship));
}

bool Shipyard::TryResetLayout(Ship& ship) {
    if (!CanResetLayout(ship)) return false;
    _resources.Pay(GetResetPrice(ship));
    ship.Model().ResetLayout();
    RemoveInvalidParts(ship);
    return true;
}

// A ship with one slot is as good as one crafted in the improved quality, with two as an excellent one, and so on.
ShipyardOffer Shipyard::GetSlotOffer(const Ship& ship, const Facility& shipyard) const {
    const int slots = ship.Model().Modifications.Count(), next = slots + 1;
    if (next > MaxSlots) throw std::out_of_range("The ship has all its slots");
    const auto quality = static_cast<CraftItemQuality>(next);
    const auto* technology = _technologies.TryGetShipTechnology(ship.Id());
    const int cells = ship.Model().Layout().CellCount();
    const auto price = technology ? technology->GetCraftPrice(quality) * SlotSurcharge -
                                        technology->GetCraftPrice(static_cast<CraftItemQuality>(slots))
                                  : CraftingPrice{Money(cells) * cells * next, 0};
    ShipyardOffer offer;
    offer.Price = price * _skills.CraftingPriceScale();
    offer.RequiredShipLevel = 25 * next + 25;
    offer.RequiredShipyardLevel = _workshop.GetRequiredLevel(
        technology ? technology->GetWorkshopLevel() : WorkshopLevelWithoutTechnology, quality);
    offer.LevelCost = 5 * next + 5;
    return Checked(offer, ship, shipyard);
}

bool Shipyard::TryUnlockSlot(Ship& ship, const Facility& shipyard) {
    if (ship.Model().Modifications.Count() >= MaxSlots) return false;
    const auto offer = GetSlotOffer(ship, shipyard);
    if (!offer.IsPossible() || !_workshop.TryPay(offer.Price, *ship.Model().Faction)) return false;
    ship.SetExperience(Constructor::Experience::FromLevel(ship.Experience().Level() - offer.LevelCost));
    ship.Model().Modifications.Add(_modifications.Create(ModificationType::Empty));
    return true;
}

bool Shipyard::CanInstall(const Ship& ship, int slot, ModificationType type) const {
    const auto& slots = ship.Model().Modifications;
    return slot >= 0 && slot < slots.Count() && slots[slot].Type() != type && IsSuitable(type, ship.Model()) &&
           (type != ModificationType::SatelliteSize || CanGainSatellites(ship)) &&
           _resources.IsEnough(GetInstallPrice(type));
}

// Larger satellites are worth their stars only where there are any that the ship can't carry yet.
bool Shipyard::CanGainSatellites(const Ship& ship) const {
    const auto model = std::make_shared<Constructor::ShipModel>(ship.Model());
    model->Modifications.Add(Constructor::ModificationFactory(_database).Create(ModificationType::SatelliteSize));
    const Ship improved(model, {});
    return std::ranges::any_of(_database.All<GameDatabase::Satellite>(), [&](const auto* satellite) {
        return IsSuitableSatelliteSize(improved, *satellite) && !IsSuitableSatelliteSize(ship, *satellite);
    });
}

bool Shipyard::TryInstall(Ship& ship, int slot, ModificationType type) {
    if (!CanInstall(ship, slot, type)) return false;
    const auto modification = _modifications.Create(type);
    _resources.Pay(GetInstallPrice(type));
    ship.Model().Modifications.SetValue(slot, modification);
    RemoveInvalidParts(ship);
    return true;
}

bool Shipyard::CanAffordPaint(const Facility& shipyard) const {
    return _workshop.CanPay(PaintPrice, *shipyard.Faction);
}

bool Shipyard::TryPaint(Ship& ship, const Facility& shipyard, float hue, float saturation) {
    if (!_workshop.TryPay(PaintPrice, *shipyard.Faction)) return false;
    ship.ColorScheme.SetHue(hue);
    ship.ColorScheme.SetSaturation(saturation);
    ship.ColorScheme.SetType(Constructor::ShipColorScheme::SchemeType::Hsv);
    return true;
}

ShipyardOffer Shipyard::Checked(ShipyardOffer offer, const Ship& ship, const Facility& shipyard) const {
    const auto& faction = *ship.Model().Faction;
    offer.IsShipLevelEnough = ship.Experience().Level() >= offer.RequiredShipLevel;
    offer.IsShipyardEnough = shipyard.Level >= offer.RequiredShipyardLevel && shipyard.Serves(faction);
    offer.IsAffordable = _workshop.CanPay(offer.Price, faction);
    return offer;
}

void Shipyard::RemoveInvalidParts(Ship& ship) {
    FleetPartsStorage storage(_inventory);
    ShipEditor::ShipValidator::RemoveDisplacedParts(ship, storage);
}

} // namespace Player
