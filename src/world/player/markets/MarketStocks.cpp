#include "world/player/markets/MarketStocks.h"

#include "common/math/FlexInt.h"
#include "common/math/Wrap.h"
#include "database/Database.h"
#include "database/LegacyNames.h"
#include "database/RecordLists.h"
#include "database/records/Builds.h"
#include "database/records/Factions.h"
#include "database/records/Settings.h"
#include "database/records/Ships.h"
#include "database/records/Technologies.h"
#include "database/ShipBuildQuery.h"
#include "services/online/Advertisements.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/StarData.h"
#include "world/game/RandomGenerator.h"
#include "world/game/time/HolidayManager.h"
#include "world/player/items/ItemTypeFactory.h"
#include "world/player/loot/LootGenerator.h"
#include "world/player/markets/ProductFactory.h"
#include "world/player/markets/RenewalTime.h"
#include "world/player/research/Research.h"
#include "world/player/skills/PlayerSkills.h"

using Common::Currency;
using Common::Random;
using Constructor::ComponentInfo;
using Constructor::ComponentQuality;
using GameDatabase::Component;
using GameDatabase::ComponentList;
using GameDatabase::Faction;
using GameDatabase::ModificationQuality;
using GameDatabase::Satellite;
using GameDatabase::ShipBuild;
using GameDatabase::ShipBuildQuery;
using GameDatabase::SizeClass;

namespace Player {
namespace {

constexpr bool ForStars = true;

// The ships that the home base sells, by the names that their builds had in the first versions.
constexpr const char* HomeShips[] = {"f5s1", "f7s1", "fns3", "f0s1", "f1s2", "f2s2", "f4s1"};
constexpr const char* HomeShipsForMasterTraders[] = {"f9s1", "fas3"};

constexpr struct {
    int Technology;
    int Snowflakes;
} ChristmasBlueprints[] = {{277, 1000}, {281, 200}, {280, 200}, {279, 150}, {278, 100}, {264, 100}, {282, 50}};

// Smugglers sell the ships of the factions that are seen this far out.
bool IsSmuggled(const ShipBuild& build, int level) {
    const auto& faction = *build.Faction();
    const bool isWandering = !faction.NoWanderingShips && level >= faction.WanderingShipsDistance;
    return !faction.HideFromMerchants && (isWandering || level >= faction.HomeStarDistance);
}

} // namespace

// Collects the goods of a market that remembers what was bought there. A markup multiplies an item's own price, and the
// player's trading skill lowers the result.
class MarketStocks::Shelf {
public:
    Shelf(const MarketStocks& stocks, int marketId)
        : _products(stocks._products),
          _marketId(marketId),
          _priceScale(stocks._skills.PriceScale()) {}

    void Add(const ItemType& type, int quantity, std::int64_t renewalTime, float markup = 1) {
        Goods.push_back(
            _products.CreateRenewableMarketProduct(type, quantity, _marketId, renewalTime, _priceScale * markup));
    }

    void Add(ComponentSlot slot, float markup) {
        slot.MarketId = _marketId;
        slot.PriceScale = _priceScale * markup;
        if (const auto product = _products.TryCreateRandomComponentProduct(slot)) Goods.push_back(*product);
    }

    Products Goods;

private:
    const ProductFactory& _products;
    int _marketId;
    float _priceScale;
};

MarketStocks::MarketStocks(Engine::Context& context)
    : _database(context),
      _advertisements(context),
      _random(context),
      _holidays(context),
      _stars(context),
      _skills(context),
      _research(context),
      _items(context),
      _products(context),
      _loot(context) {}

int MarketStocks::ByTrader(int ordinary, int withMasterTrader) const {
    return _skills.HasMasterTrader() ? withMasterTrader : ordinary;
}

Products MarketStocks::BlackMarket(int starId) const {
    const int level = _stars.GetLevel(starId);
    auto random = _random.CreateRandom(starId);
    Shelf shelf(*this, starId);

    shelf.Add(_items.CreateFuelItem(), ByTrader(100, 150), RenewalTime::Fuel, 5);

    const auto factions =
        GameDatabase::FactionList(_database.FactionsWithEmpty()).ValidForMerchants().CanGiveTechPoints(level);
    const int factionCount = random.Next(2, ByTrader(5, 6));
    Common::RandomUniqueElements(factions, factionCount, random, [&](const Faction* faction) {
        shelf.Add(_items.CreateResearchItem(faction), random.Next(1, 5), RenewalTime::Tech);
    });

    shelf.Add(_items.CreateCurrencyItem(Currency::Stars), random.Next(5, ByTrader(15, 20)), RenewalTime::Stars, 2);

    const int shipCount = random.Next(ByTrader(1, 2), 5);
    const auto ships = ShipBuildQuery::PlayerShips(_database)
                           .Common()
                           .WithSizeClass(SizeClass::Frigate, SizeClass::Battleship)
                           .Where([=](const ShipBuild& build) { return IsSmuggled(build, level); })
                           .SelectUniqueRandom(shipCount, random);
    for (const auto* build : ships.All()) shelf.Add(_items.CreateMarketShipItem(build, ForStars), 1, RenewalTime::Ship);

    AddContrabandComponents(shelf, level, random);

    const int satelliteCount = random.Next(ByTrader(3, 4));
    Common::RandomUniqueElements(_loot.SatellitesBelowTitan(), satelliteCount, random, [&](const Satellite* satellite) {
        shelf.Add(_items.CreateSatelliteItem(satellite, ForStars), 1, RenewalTime::Satellite);
    });
    return shelf.Goods;
}

void MarketStocks::AddContrabandComponents(Shelf& shelf, int level, Random& random) const {
    ComponentSlot slot{
        .Level = level + 75, .AllowRare = true, .RenewalTime = RenewalTime::RareComponent, .Premium = true};
    for (const int count = random.Next(4, 7); slot.Index < count; ++slot.Index) shelf.Add(slot, 2);
    slot.Premium = false;
    if (_skills.HasMasterTrader()) shelf.Add(slot, 5);
}

Products MarketStocks::FactionStore(int homeStarId, const Faction& faction) const {
    Shelf shelf(*this, homeStarId);
    if (homeStarId == Galaxy::StarData::HomeStarId)
        AddHomeGoods(shelf);
    else
        AddFactionGoods(shelf, faction, _random.CreateRandom(homeStarId));

    ComponentSlot slot{.Level = _stars.GetLevel(homeStarId),
                       .MaxQuality = ComponentQuality::P1,
                       .Faction = &faction,
                       .RenewalTime = RenewalTime::CommonComponent};
    for (; slot.Index < ByTrader(5, 6); ++slot.Index) shelf.Add(slot, 2);
    return shelf.Goods;
}

void MarketStocks::AddHomeGoods(Shelf& shelf) const {
    shelf.Add(_items.CreateFuelItem(), ByTrader(100, 200), RenewalTime::Fuel);

    const auto addShip = [&](const char* name) {
        if (const auto* build = _database.Find<ShipBuild>(GameDatabase::LegacyShipBuildNames.GetId(name)))
            shelf.Add(_items.CreateMarketShipItem(build), 1, RenewalTime::Ship);
    };
    std::ranges::for_each(HomeShips, addShip);
    if (_skills.HasMasterTrader()) std::ranges::for_each(HomeShipsForMasterTraders, addShip);
}

void MarketStocks::AddFactionGoods(Shelf& shelf, const Faction& faction, Random random) const {
    shelf.Add(_items.CreateFuelItem(), ByTrader(100, 200), RenewalTime::Fuel, 2);
    shelf.Add(_items.CreateResearchItem(&faction), random.Next(1, 5) + ByTrader(0, 1), RenewalTime::Never);

    const auto largest = _skills.HasMasterTrader() ? SizeClass::Battleship : SizeClass::Cruiser;
    const auto ships = ShipBuildQuery::PlayerShips(_database).BelongToFaction(faction).Common().WithSizeClass(
        SizeClass::Frigate, largest);
    if (const auto* build = ships.Random(random))
        shelf.Add(_items.CreateMarketShipItem(build), 1, RenewalTime::Ship, 3);
}

Products MarketStocks::ChristmasStore(int starId) const {
    Products goods;
    const auto offer = [&](const ItemType& type, int snowflakes) {
        goods.push_back(_products.CreateSpecial(type, {snowflakes, Currency::Snowflakes}));
    };
    for (const auto& blueprint : ChristmasBlueprints) {
        if (!_database.Find<GameDatabase::Technology>(blueprint.Technology)) continue; // A mod may lack it.
        const auto* technology = _research.Technologies().Get(blueprint.Technology);
        if (!_research.IsTechResearched(*technology))
            offer(_items.CreateBlueprintItem(technology), blueprint.Snowflakes);
    }

    const auto& settings = _database.Settings<GameDatabase::SpecialEventSettings>();
    const auto components =
        ComponentList(_database.All<Component>()).LevelLessOrEqual(_stars.GetLevel(starId) + 50).CommonAndRare();
    auto random = _random.CreateRandom(starId);
    const int count = random.Range(4, 6);
    Common::RandomUniqueElements(components, count, random, [&](const Component* component) {
        const auto type = _loot.CreateGiftComponent(component, random);
        offer(type, settings.ConvertCreditsToSnowflakes(static_cast<int>(type.Price().Amount)));
    });
    return goods;
}

Products MarketStocks::ArenaStore(int starId) const {
    const ComponentList all(_database.All<Component>());
    const auto components = (_skills.HasMasterTrader() ? all.CommonAndRare() : all.Common())
                                .FilterByFactionOrEmpty(_stars.GetRegion(starId).Faction())
                                .LevelLessOrEqual(_stars.GetLevel(starId));
    Products goods;
    auto random = _random.CreateRandom(starId);
    const int count = random.Next(3) + ByTrader(4, 5);
    Common::RandomUniqueElements(components, count, random, [&](const Component* component) {
        const auto best = ComponentInfo::CreateRandomModification(*component, random, ModificationQuality::P3,
                                                                  ModificationQuality::P3);
        const Common::FlexInt tokens(_skills.PriceScale() * static_cast<float>(component->Level * 10) + 10);
        goods.push_back(
            _products.CreateArenaProduct(_items.CreateComponentItem(best), Common::Price::Tokens(tokens.ToInt())));
    });
    return goods;
}

Products MarketStocks::Merchant(int starId, int level) const {
    Products goods;
    const auto offer = [&](const ItemType& type, int quantity) {
        goods.push_back(_products.CreateMarketProduct(type, quantity, _skills.PriceScale() * 2));
    };
    auto random = _random.CreateRandom(starId);
    offer(_items.CreateFuelItem(), random.Next(10, 100) + ByTrader(0, 30));

    const int count = random.Next(2, 6) + ByTrader(0, 1);
    const ComponentChoice choice{.Level = level - 25,
                                 .MaxQuality = _skills.HasMasterTrader() ? ComponentQuality::P1 : ComponentQuality::P0};
    for (const auto& type :
         _loot.GetRandomComponents(choice, count, Common::Wrap(std::int64_t(_random.Seed()) + starId)))
        offer(type, 1);

    offer(_items.TryCreateFactionMapItem(starId).value_or(_items.CreateStarMapItem(starId)), 1);
    return goods;
}

Products MarketStocks::SpecialOffers() const {
    Products goods;
    if (_holidays.IsChristmas()) goods.push_back(_products.CreateMarketProduct(_loot.CreateXmasBoxItem(-1), 1, 2));
    if (_advertisements.AdsEnabled())
        goods.push_back(_products.CreateMarketProduct(_items.CreateRewardedAdItem(), 1, 2));
    return goods;
}

} // namespace Player
