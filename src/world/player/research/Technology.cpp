#include "world/player/research/Technology.h"

#include "database/Prices.h"
#include "database/records/Components.h"
#include "database/records/Ships.h"
#include "database/records/Technologies.h"
#include "services/text/Localization.h"

#include <algorithm>
#include <stdexcept>
#include <unordered_map>

using Common::Money;
using GameDatabase::ComponentCategory;

namespace Player {
namespace {

const char* CategoryName(ComponentCategory category) {
    switch (category) {
    case ComponentCategory::Weapon: return "$Weapon";
    case ComponentCategory::Defense: return "$Defense"; // It has shields, too, and "$Armor" is a bonus of hulls.
    case ComponentCategory::Energy: return "$Reactor";
    case ComponentCategory::Engine: return "$Engine";
    case ComponentCategory::Drones: return "$DroneBay";
    default: return "$Device";
    }
}

template <class Record> CraftingPrice BasePrice(const Record& record) {
    return {GameDatabase::CraftingPrice(record), GameDatabase::CraftingStars(record)};
}

// What the three better qualities cost on top of the base price.
struct Surcharges {
    CraftingPrice Improved, Excellent, Superior;

    CraftingPrice AddTo(const CraftingPrice& base, CraftItemQuality quality) const {
        switch (quality) {
        case CraftItemQuality::Improved: return base + Improved;
        case CraftItemQuality::Excellent: return base + Excellent;
        case CraftItemQuality::Superior: return base + Superior;
        default: return base;
        }
    }
};

CraftingPrice CraftPrice(const GameDatabase::Component& component, CraftItemQuality quality) {
    const auto base = BasePrice(component);
    const Money credits = base.Credits, stars = base.Stars;
    return Surcharges{.Improved = {credits / 2, 0, 1},
                      .Excellent = {credits * 2 / 3, stars / 2 + 1, std::max(3, component.Level / 10)},
                      .Superior = {credits, stars + 1, std::max(5, component.Level / 20)}}
        .AddTo(base, quality);
}

CraftingPrice CraftPrice(const GameDatabase::Satellite& satellite, CraftItemQuality quality) {
    const auto base = BasePrice(satellite);
    const Money credits = base.Credits, stars = base.Stars;
    return Surcharges{.Improved = {credits / 2, 0, 1},
                      .Excellent = {credits * 2 / 3, stars / 2 + 3, 5},
                      .Superior = {credits, stars + 5, 10}}
        .AddTo(base, quality);
}

CraftingPrice CraftPrice(const GameDatabase::Ship& ship, CraftItemQuality quality) {
    const auto base = BasePrice(ship);
    const Money credits = base.Credits, stars = base.Stars;
    const int cells = ship.Layout.CellCount();
    return Surcharges{.Improved = {credits / 3, stars / 3 + 3, cells / 20},
                      .Excellent = {credits * 2 / 3, stars * 2 / 3 + 6, cells / 10},
                      .Superior = {credits, stars + 10, cells / 5}}
        .AddTo(base, quality);
}

// A technology is entered as 0 while its requirements are summed, so a cycle in a mod adds nothing.
int WorkshopLevel(const Technology& technology, std::unordered_map<const Technology*, int>& known) {
    if (technology.Data().CustomCraftingLevel > 0) return technology.Data().CustomCraftingLevel;
    if (const auto [entry, isNew] = known.emplace(&technology, 0); !isNew) return entry->second;
    std::int64_t level = technology.Price;
    for (const auto* requirement : technology.Requirements) level += WorkshopLevel(*requirement, known);
    return known[&technology] = Money::ToInt(level);
}

} // namespace

int GetWorkshopLevel(CraftItemQuality quality, int defaultLevel) {
    const auto raised = [=](int least, int divisor) {
        return Money::ToInt(std::int64_t(defaultLevel) + std::max(least, defaultLevel / divisor));
    };
    switch (quality) {
    case CraftItemQuality::Common: return defaultLevel;
    case CraftItemQuality::Improved: return raised(1, 10);
    case CraftItemQuality::Excellent: return raised(3, 7);
    case CraftItemQuality::Superior: return raised(5, 5);
    }
    throw std::invalid_argument("There is no such crafting quality");
}

Technology::Technology(const GameDatabase::Technology& data)
    : Price(data.Price),
      Hidden(data.Hidden),
      Special(data.Special),
      _data(data) {
    if (const auto* component = data.Form.As<GameDatabase::Technology_Component>()) {
        _component = component->Component;
        _faction = component->Faction;
        _requiredToUnlock = !component->DoesnPreventUnlocking;
    } else if (const auto* satellite = data.Form.As<GameDatabase::Technology_Satellite>()) {
        _satellite = satellite->Satellite;
        _faction = satellite->Faction;
    } else {
        _ship = data.Form.As<GameDatabase::Technology_Ship>()->Ship;
        _faction = _ship->Faction;
    }
}

std::string Technology::GetName(const Services::Localization& localization) const {
    return localization.GetString(_component ? _component->Name : _ship ? _ship->Name : _satellite->Name);
}

std::string Technology::GetDescription(const Services::Localization& localization) const {
    return localization.GetString(_component ? CategoryName(_component->DisplayCategory)
                                  : _ship    ? "$Ship"
                                             : "$Satellite");
}

Common::SpriteId Technology::GetImage() const {
    return _component ? _component->Icon : _ship ? _ship->ModelImage : _satellite->ModelImage;
}

Common::Color Technology::Color() const {
    return _component ? _component->Color : Common::Color();
}

int Technology::GetWorkshopLevel() const {
    std::unordered_map<const Technology*, int> known;
    return WorkshopLevel(*this, known);
}

CraftingPrice Technology::GetCraftPrice(CraftItemQuality quality) const {
    if (_component) return CraftPrice(*_component, quality);
    return _ship ? CraftPrice(*_ship, quality) : CraftPrice(*_satellite, quality);
}

} // namespace Player
