#include "world/player/items/ItemTypeFactory.h"

#include "constructor/ship/ShipTools.h"
#include "database/records/Ships.h"
#include "gui/Interface.h"
#include "services/text/Localization.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/fleet/PlayerInventory.h"

#include <algorithm>

using Common::Money;
using Common::Price;
using Constructor::CommonShip;
using Constructor::SharedComponents;
using Constructor::ShipModel;
using GameDatabase::ShipBuild;

namespace Player {
namespace {

Price HullPrice(Money cells) {
    return Price::Common(cells * cells);
}

Price PremiumPrice(const ShipModel& model) {
    const int stars = model.Layout().CellCount() / 5;
    return Price::Premium(model.ShipRarity() == GameDatabase::ShipRarity::Normal ? stars : 2 * stars);
}

// Gives the player one new ship for each unit.
std::function<void(int)> AddShips(PlayerFleet& fleet, std::function<SharedShip()> create) {
    return [&fleet, create = std::move(create)](int amount) {
        for (int i = 0; i < amount; ++i) fleet.Ships.Add(create());
    };
}

// The new ship has no satellites. It shares neither hull nor components with the offer, so that changing one ship
// changes no other.
SharedShip BuildLike(const CommonShip& offer) {
    SharedComponents components;
    for (const auto& component : offer.Components)
        components.push_back(std::make_shared<Constructor::IntegratedComponent>(*component));
    auto ship = std::make_shared<CommonShip>(std::make_shared<ShipModel>(offer.Model()), std::move(components));
    ship->SetExperience(offer.Experience());
    return ship;
}

// A wreck keeps one of its first components, unless that takes more than a quarter of the hull.
SharedShip BuildDamaged(const ShipBuild& build, int seed, const GameDatabase::Database& database) {
    const int freeCells = build.Ship->Layout.CellCount() / 4 + 1;
    Common::Random random(seed);
    const int candidates = std::max(random.Next(freeCells / 5), 1);
    SharedComponents kept;
    Common::RandomElements(Constructor::FromDatabase(build.Components, false), 1, candidates, random,
                           [&](const Constructor::SharedComponent& component) {
                               if (component->Info.Data().Layout.CellCount() <= freeCells) kept.push_back(component);
                           });
    return std::make_shared<CommonShip>(std::make_shared<ShipModel>(*build.Ship, &database), std::move(kept));
}

// The least experienced ones come first.
std::vector<SharedShip> ShipsOfHull(const PlayerFleet& fleet, GameDatabase::ItemId<GameDatabase::Ship> hull) {
    std::vector<SharedShip> ships(fleet.Ships.begin(), fleet.Ships.end());
    std::erase_if(ships, [&](const SharedShip& ship) { return ship->Id() != hull; });
    std::ranges::stable_sort(ships, {}, [](const SharedShip& ship) { return ship->Experience().Level(); });
    return ships;
}

void Strip(Constructor::ComponentCollection& components, PlayerInventory& inventory) {
    for (const auto& component : SharedComponents(components.begin(), components.end())) {
        if (component->Locked) continue;
        inventory.Components.Add(component->Info, 1);
        components.Remove(component);
    }
}

// A ship leaves the fleet without what the player has mounted on it. Locked components belong to their hull.
void Release(const SharedShip& ship, PlayerFleet& fleet, PlayerInventory& inventory) {
    Strip(ship->Components, inventory);
    for (const auto& satellite : {ship->FirstSatellite(), ship->SecondSatellite()}) {
        if (!satellite) continue;
        Strip(satellite->Components, inventory);
        inventory.Satellites.Add(&satellite->Information(), 1);
    }
    ship->SetFirstSatellite(nullptr);
    ship->SetSecondSatellite(nullptr);
    fleet.Ships.Remove(ship);
}

std::string Describe(const CommonShip& ship, const Services::Localization& localization) {
    auto text = localization.GetString("$Level") + " " + std::to_string(ship.Experience().Level());
    for (const auto& modification : ship.Model().Modifications)
        text += "\n" + modification.GetDescription(localization);
    return text;
}

} // namespace

ItemType ItemTypeFactory::CreateDamagedShipItem(const ShipBuild* build, int seed) const {
    if (!build) return {};
    return ItemType({
        .Kind = ItemKind::DamagedShip,
        .Id = "ds" + std::to_string(build->Id.Value),
        .Subject = build,
        .Name = Text(build->Ship->Name),
        .Icon = build->Ship->ModelImage,
        .Price = HullPrice(build->Ship->Layout.CellCount()),
        .Give = AddShips(_fleet, [=, this] { return BuildDamaged(*build, seed, _database); }),
    });
}

ItemType ItemTypeFactory::CreateEmptyShipItem(std::shared_ptr<const ShipModel> model) const {
    if (!model) return {};
    return ItemType({
        .Kind = ItemKind::EmptyShip,
        .Id = "es" + std::to_string(model->Id().Value),
        .Name = Text(model->OriginalName()),
        .Icon = model->OriginalShip().ModelImage,
        .Color = _interface.Theme().GetQualityColor(GetQuality(*model)),
        .Quality = GetQuality(*model),
        .Price = HullPrice(model->Layout().CellCount()),
        .Give = AddShips(
            _fleet,
            [=] { return std::make_shared<CommonShip>(std::make_shared<ShipModel>(*model), SharedComponents()); }),
    });
}

ItemType::Definition ItemTypeFactory::DefineShip(ItemKind kind, const SharedShip& ship) const {
    return {
        .Kind = kind,
        .Id = "sh" + std::to_string(ship->Id().Value),
        .Subject = ship,
        .Name = Text(ship->Name()),
        .Description = [=, this] { return Describe(*ship, _localization); },
        .Icon = ship->Model().OriginalShip().ModelImage,
        .Quality = GetQuality(ship->Model()),
        .Price = Price::Common(GetPrice(*ship)),
    };
}

ItemType ItemTypeFactory::CreateMarketShipItem(SharedShip ship, bool premium) const {
    if (!ship) return {};
    auto item = DefineShip(ItemKind::MarketShip, ship);
    if (premium) item.Price = PremiumPrice(ship->Model());
    item.Give = AddShips(_fleet, [=] { return BuildLike(*ship); });
    return ItemType(std::move(item));
}

ItemType ItemTypeFactory::CreateMarketShipItem(const ShipBuild* build, bool premium) const {
    if (!build) return {};
    return CreateMarketShipItem(BuildLike(CommonShip(*build, _database)), premium);
}

ItemType ItemTypeFactory::CreatePlayerShipItem(SharedShip ship) const {
    if (!ship) return {};
    auto item = DefineShip(ItemKind::PlayerShip, ship);
    item.Take = [=, this](int) { Release(ship, _fleet, _inventory); };
    item.MaxItemsToTake = [=, this] { return _fleet.Ships.Contains(ship) ? 1 : 0; };
    return ItemType(std::move(item));
}

ItemType ItemTypeFactory::CreateQuestShipItem(const GameDatabase::Ship* hull) const {
    if (!hull) return {};
    return CreateQuestShipItem(
        std::make_shared<CommonShip>(std::make_shared<ShipModel>(*hull, &_database), SharedComponents()));
}

ItemType ItemTypeFactory::CreateQuestShipItem(const ShipBuild* build) const {
    if (!build) return {};
    return CreateQuestShipItem(BuildLike(CommonShip(*build, _database)));
}

// A quest that asks for a ship takes any of that hull, and leaves the player its equipment.
ItemType ItemTypeFactory::CreateQuestShipItem(const SharedShip& ship) const {
    auto item = DefineShip(ItemKind::QuestShip, ship);
    item.Give = AddShips(_fleet, [=] { return BuildLike(*ship); });
    item.Take = [=, this](int amount) {
        for (const auto& owned : ShipsOfHull(_fleet, ship->Id())) {
            if (amount-- < 1) break;
            Release(owned, _fleet, _inventory);
        }
    };
    item.MaxItemsToTake = [=, this] { return static_cast<int>(ShipsOfHull(_fleet, ship->Id()).size()); };
    return ItemType(std::move(item));
}

} // namespace Player
