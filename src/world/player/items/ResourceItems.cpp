#include "world/player/items/ItemTypeFactory.h"

#include "constructor/components/ComponentModification.h"
#include "database/Prices.h"
#include "database/records/Factions.h"
#include "database/records/Quests.h"
#include "database/records/Ships.h"
#include "gui/Interface.h"
#include "services/text/Localization.h"
#include "world/player/fleet/PlayerInventory.h"
#include "world/player/PlayerResources.h"
#include "world/player/research/Research.h"
#include "world/player/skills/PlayerSkills.h"

#include <algorithm>
#include <stdexcept>

using Common::Currency;
using Common::Price;
using Constructor::ItemQuality;

namespace Player {
namespace {

constexpr Common::Color FuelColor{0, 1, 1, 1};

struct CurrencyLook {
    Common::Currency Currency;
    const char* Id;
    const char* Name;
    const char* Icon;
    ItemQuality Quality;
    Common::Price Price;
};

constexpr CurrencyLook Currencies[] = {
    {Currency::Credits, "m", "$Credits", "Textures/GUI/credit", ItemQuality::Common, Price::Common(1)},
    {Currency::Stars, "star", "$StarCurrency", "Textures/Currency/star", ItemQuality::Perfect, Price::Common(15000)},
    {Currency::Tokens, "token", "$TokenCurrency", "Textures/Currency/tokens", ItemQuality::Perfect, Price::Tokens(1)},
    {Currency::Snowflakes,
     "snowflake",
     "$Snowflakes",
     "Textures/Artifacts/snowflake",
     ItemQuality::Common,
     {1, Currency::Snowflakes}},
};

} // namespace

ItemType ItemTypeFactory::CreateCurrencyItem(Currency currency) const {
    const auto look = std::ranges::find(Currencies, currency, &CurrencyLook::Currency);
    if (look == std::end(Currencies)) throw std::invalid_argument("This currency is no item");
    return ItemType({
        .Kind = ItemKind::Currency,
        .Id = look->Id,
        .Subject = currency,
        .Name = Text(look->Name),
        .Icon = Common::SpriteId{look->Icon},
        .Color = _interface.Theme().GetCurrencyColor(currency),
        .Quality = look->Quality,
        .Price = look->Price,
        .Give =
            [=, this](int amount) {
                _resources.Earn({amount, currency});
            },
        .Take = [=, this](int amount) { _resources.SetBalance(currency, _resources.Balance(currency) - amount); },
        .MaxItemsToTake = [=, this] { return static_cast<int>(_resources.Balance(currency)); },
    });
}

ItemType ItemTypeFactory::CreateFuelItem() const {
    return ItemType({
        .Kind = ItemKind::Fuel,
        .Id = "f",
        .Name = Text("$FuelItem"),
        .Icon = Common::SpriteId{"Textures/Currency/fuel"},
        .Color = FuelColor,
        .Price = Price::Common(1),
        .Give = [this](std::int64_t amount) { _resources.SetFuel(_resources.Fuel() + amount); },
        .MaxItemsToGive =
            [this] { return Common::Money::ToInt(std::int64_t(_skills.MainFuelCapacity()) - _resources.Fuel()); },
        .Take = [this](std::int64_t amount) { _resources.SetFuel(_resources.Fuel() - amount); },
        .MaxItemsToTake = [this] { return _resources.Fuel(); },
    });
}

ItemType ItemTypeFactory::CreateResearchItem(const GameDatabase::Faction* faction) const {
    if (!faction) return {};
    return ItemType({
        .Kind = ItemKind::Research,
        .Id = "r" + std::to_string(faction->Id.Value),
        .Subject = faction,
        .Name = [=, this] { return _localization.Localize("$AlienTechnology (" + faction->Name + ")"); },
        .Icon = Common::SpriteId{"Textures/GUI/tech_icon"},
        .Color = faction->Color,
        .Price = Price::Premium(1),
        .Give = [=, this](std::int64_t amount) { _research.AddResearchPoints(*faction, amount); },
        .Take = [=, this](std::int64_t amount) { _research.AddResearchPoints(*faction, -amount); },
        .MaxItemsToTake = [=, this] { return _research.GetAvailablePoints(*faction); },
    });
}

ItemType ItemTypeFactory::CreateArtifactItem(const GameDatabase::QuestItem* questItem) const {
    if (!questItem) return {};
    const auto id = questItem->Id;
    return ItemType({
        .Kind = ItemKind::Artifact,
        .Id = "a" + std::to_string(id.Value),
        .Subject = questItem,
        .Name = Text(questItem->Name),
        .Description = Text(questItem->Description),
        .Icon = questItem->Icon,
        .Color = questItem->Color,
        .Quality = ItemQuality::High,
        .Price = Price::Common(questItem->Price),
        .Give = [=, this](int amount) { _resources.AddResource(id, amount); },
        .Take = [=, this](int amount) { _resources.RemoveResource(id, amount); },
        .MaxItemsToTake = [=, this] { return _resources.GetResource(id); },
    });
}

ItemType ItemTypeFactory::CreateComponentItem(const Constructor::ComponentInfo& component, bool premium) const {
    if (!component) return {};
    return ItemType({
        .Kind = ItemKind::Component,
        .Id = "c" + std::to_string(component.SerializeToInt64()),
        .Subject = component,
        .Name = [=, this] { return component.GetName(_localization); },
        .Description = [=, this] { return component.CreateModification().GetDescription(_localization); },
        .Icon = component.Data().Icon,
        .Color = component.Data().Color,
        .Quality = component.ItemQuality(),
        .Price = premium ? component.PremiumPrice() : component.Price(),
        .Give = [=, this](int amount) { _inventory.Components.Add(component, amount); },
        .Take = [=, this](int amount) { _inventory.Components.Remove(component, amount); },
        .MaxItemsToTake = [=, this] { return _inventory.Components[component]; },
    });
}

ItemType ItemTypeFactory::CreateSatelliteItem(const GameDatabase::Satellite* satellite, bool premium) const {
    if (!satellite) return {};
    return ItemType({
        .Kind = ItemKind::Satellite,
        .Id = "sat" + std::to_string(satellite->Id.Value),
        .Subject = satellite,
        .Name = Text(satellite->Name),
        .Icon = satellite->ModelImage,
        .Price = premium ? Price::Premium(GameDatabase::PriceInStars(*satellite))
                         : Price::Common(GameDatabase::Price(*satellite)),
        .Give = [=, this](int amount) { _inventory.Satellites.Add(satellite, amount); },
        .Take = [=, this](int amount) { _inventory.Satellites.Remove(satellite, amount); },
        .MaxItemsToTake = [=, this] { return _inventory.Satellites[satellite]; },
    });
}

} // namespace Player
