#pragma once

#include "engine/Context.h"
#include "world/player/items/ItemType.h"

#include <optional>

namespace Constructor {
class ShipModel;
}
namespace Galaxy {
class RegionMap;
class StarMap;
} // namespace Galaxy
namespace Game {
class RandomGenerator;
}
namespace Gui {
class Interface;
}
namespace Services {
class Advertisements;
class MessengerContext;
} // namespace Services

namespace Player {

class PlayerFleet;
class PlayerInventory;
class PlayerResources;
class PlayerSkills;
class Research;

// Makes every kind of item. Where a record or ship is missing, the result is the stand-in "???". A premium item is
// priced in stars.
class ItemTypeFactory : public Engine::Service {
public:
    explicit ItemTypeFactory(Engine::Context& context);

    // What the player has an amount of: ResourceItems.cpp
    ItemType CreateCurrencyItem(Common::Currency currency) const; // It throws for `None` and real money.
    ItemType CreateFuelItem() const;
    ItemType CreateResearchItem(const GameDatabase::Faction* faction) const;
    ItemType CreateArtifactItem(const GameDatabase::QuestItem* questItem) const;
    ItemType CreateComponentItem(const Constructor::ComponentInfo& component, bool premium = false) const;
    ItemType CreateSatelliteItem(const GameDatabase::Satellite* satellite, bool premium = false) const;

    // Ships: ShipItems.cpp
    ItemType CreateDamagedShipItem(const GameDatabase::ShipBuild* build, int seed) const;
    ItemType CreateEmptyShipItem(std::shared_ptr<const Constructor::ShipModel> model) const;
    ItemType CreateMarketShipItem(SharedShip ship, bool premium = false) const; // The player gets copies of it.
    ItemType CreateMarketShipItem(const GameDatabase::ShipBuild* build, bool premium = false) const;
    ItemType CreatePlayerShipItem(SharedShip ship) const; // one of the fleet, to be sold
    ItemType CreateQuestShipItem(const GameDatabase::Ship* hull) const;
    ItemType CreateQuestShipItem(const GameDatabase::ShipBuild* build) const;

    // What takes effect once, when the player gets it: SingleUseItems.cpp
    ItemType CreateBlueprintItem(const Technology* technology) const;
    ItemType CreateStarMapItem(int starId) const;
    std::optional<ItemType> TryCreateFactionMapItem(int starId) const;
    ItemType CreateRewardedAdItem() const;

private:
    std::function<std::string()> Text(std::string key) const;
    ItemType::Definition DefineShip(ItemKind kind, const SharedShip& ship) const;
    ItemType CreateQuestShipItem(const SharedShip& ship) const;
    void Reveal(int starId, float radius) const;

    const GameDatabase::Database& _database;
    const Services::Localization& _localization;
    Services::MessengerContext& _messenger;
    Services::Advertisements& _advertisements;
    const Gui::Interface& _interface;
    const Game::RandomGenerator& _random;
    const Galaxy::StarMap& _starMap;
    Galaxy::RegionMap& _regions;
    PlayerResources& _resources;
    const PlayerSkills& _skills;
    PlayerInventory& _inventory;
    PlayerFleet& _fleet;
    Research& _research;
};

} // namespace Player
