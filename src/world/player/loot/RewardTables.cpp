#include "world/player/loot/LootGenerator.h"

#include "common/math/Wrap.h"
#include "constructor/Distance.h"
#include "constructor/ship/ShipTools.h"
#include "database/Database.h"
#include "database/RecordLists.h"
#include "database/records/Settings.h"
#include "database/records/Ships.h"
#include "services/text/Localization.h"
#include "world/galaxy/regions/Region.h"
#include "world/game/RandomGenerator.h"
#include "world/game/time/HolidayManager.h"
#include "world/player/items/ItemTypeFactory.h"
#include "world/player/loot/LootDraw.h"
#include "world/player/PlayerResources.h"
#include "world/player/research/Research.h"

#include <algorithm>

using Common::Currency;
using GameDatabase::Component;
using GameDatabase::ComponentList;
using GameDatabase::FactionList;

namespace Player {
namespace {

// How many levels above the star's own the components of a special enemy are.
constexpr int BossLevelBonus = 35;
constexpr int EliteBossLevelBonus = 75;

// The components that only Christmas brings, by their ids.
constexpr struct {
    int Component;
    int Chance;
    int AboveLevel;
} TreeComponents[] = {{96, 10, INT32_MIN}, {215, 5, 50}, {220, 5, 50}, {219, 5, 50}, {213, 5, 100}};

// A box draws one number from 0 to 99. These ranges, both ends included, put a component into it.
constexpr struct {
    int Component;
    int From;
    int To;
} BoxComponents[] = {{215, 0, 4}, {220, 0, 14}, {213, 0, 29}, {219, 30, 44}, {96, 45, 59}};

void GiveFlagshipLoot(LootDraw& draw, const Constructor::CommonShip& ship, int level) {
    const auto* faction = ship.Model().Faction;
    draw.GiveComponents({.Level = level + BossLevelBonus, .Faction = faction}, draw.Random.Next(1, 2));
    if (ship.ExtraThreatLevel() < GameDatabase::DifficultyClass::Class2) return;
    draw.Give(Currency::Stars, 1);
    draw.GiveComponents({.Level = level + EliteBossLevelBonus, .Faction = faction}, draw.Random.Next(1, 3));
}

} // namespace

Products LootGenerator::GetCommonReward(std::span<const SharedShip> destroyed, int distance, const Faction& faction,
                                        int seed) const {
    LootDraw draw(*this, _random.CreateRandom(seed));
    const int level = Constructor::Distance::ComponentLevel(distance);
    int scraps = 0;
    Common::Money credits;
    for (const auto& ship : destroyed) {
        scraps += GetScraps(*ship);
        credits += GetPrice(*ship) / 20;
        if (ship->Model().ShipType() == GameDatabase::ShipType::Flagship)
            GiveFlagshipLoot(draw, *ship, level);
        else
            draw.GiveComponents({.Level = level, .Faction = &faction}, draw.Random.Next(-10, 2)); // one time in twelve
    }
    draw.Give(Currency::Credits, credits);
    const int toxic = draw.Skewed(scraps / 2);
    draw.Give(CommodityType::ToxicWaste, toxic);
    draw.Give(CommodityType::Scraps, scraps - toxic);
    for (const auto& gift : GetHolidayLoot(draw.Random)) draw.Loot.push_back(gift);
    return draw.Loot;
}

Products LootGenerator::GetHolidayLoot(Common::Random& random) const {
    if (!_holidays.IsChristmas() || !random.Percentage(33)) return {};
    return {Product::Create(_items.CreateCurrencyItem(Currency::Snowflakes))};
}

Products LootGenerator::GetStarBaseSpecialReward(const Galaxy::Region& region) const {
    LootDraw draw(*this, _random.CreateRandom(region.Id()));
    draw.GiveResearch(&region.Faction(), static_cast<int>(static_cast<float>(region.BaseDefensePower()) / 400 + 3));
    if (!region.IsPirateBase()) return draw.Loot;

    const int amount = std::min(region.HomeStarLevel() / 30, 9) + 1;
    draw.Give(Currency::Stars, amount);
    Common::RandomUniqueElements(FactionList(_database.FactionsWithEmpty()).ValidForMerchants(), 4, draw.Random,
                                 [&](const Faction* faction) { draw.GiveResearch(faction, amount); });
    if (draw.Chance(30)) draw.GiveBlueprint(region.Faction());
    return draw.Loot;
}

Products LootGenerator::GetRuinsRewards(int level, int seed) const {
    LootDraw draw(*this, _random.CreateRandom(seed));
    draw.Give(Currency::Credits, 5 * Constructor::Distance::Credits(level));
    draw.GiveFuel(draw.Random.Next(5, 15));
    if (draw.Random.Next(3) == 0) {
        auto satellites = SatellitesBelowTitan();
        std::erase_if(satellites,
                      [=](const auto* satellite) { return satellite->Layout.CellCount() > std::max(level / 2, 6); });
        Common::RandomUniqueElements(satellites, 1, draw.Random,
                                     [&](const auto* satellite) { draw.Give(_items.CreateSatelliteItem(satellite)); });
    }
    draw.GiveComponents({.Level = Constructor::Distance::ComponentLevel(level) + BossLevelBonus},
                        draw.Random.Next(1, 3));
    draw.Give(Currency::Stars, draw.Random.Next(3));
    draw.GiveResearch(_database.Settings<GameDatabase::GalaxySettings>().AbandonedStarbaseFaction);
    return draw.Loot;
}

Products LootGenerator::GetXmasRewards(int level, int seed) const {
    LootDraw draw(*this, _random.CreateRandom(seed));
    draw.Give(Currency::Snowflakes, draw.Random.Range(level / 5 + 15, level / 5 + 30));
    const int giftCount = draw.Random.Range(5, 10);
    for (const auto& special : TreeComponents) {
        if (!draw.Chance(special.Chance) || level <= special.AboveLevel) continue;
        const auto* component = _database.Find<Component>(special.Component);
        draw.Give(component ? _items.CreateComponentItem(Constructor::ComponentInfo(*component)) : ItemType());
    }
    Common::RandomElements(ComponentList(_database.All<Component>()).CommonAndRare().LevelLessOrEqual(level + 50),
                           giftCount, draw.Random,
                           [&](const Component* component) { draw.Give(CreateGiftComponent(component, draw.Random)); });
    return draw.Loot;
}

Products LootGenerator::GetXmasBoxLoot(int seed) const {
    if (!_holidays.IsChristmas()) return {};
    LootDraw draw(*this, Common::Random(seed));
    const auto giveGift = [&](const Component* component) { draw.Give(CreateGiftComponent(component, draw.Random)); };
    const int number = draw.Random.Next(100);
    for (const auto& special : BoxComponents)
        if (number >= special.From && number <= special.To) giveGift(_database.Find<Component>(special.Component));
    Common::RandomUniqueElements(ComponentList(_database.All<Component>()).CommonAndRare(), number / 25, draw.Random,
                                 giveGift);
    draw.Give(Currency::Snowflakes, draw.Random.Range(15, 25));
    return draw.Loot;
}

ItemType LootGenerator::CreateXmasBoxItem(int seed) const {
    if (seed < 1)
        seed = Common::Wrap(std::int64_t(_random.Seed()) + static_cast<int>(_resources.Money()) +
                            static_cast<int>(_resources.Stars()));
    return ItemType({
        .Kind = ItemKind::XmasBox,
        .Id = "xmasbox",
        .Name = [this] { return _localization.GetString("$XmasBox"); },
        .Description = [this] { return _localization.GetString("$XmasBoxDesc"); },
        .Icon = Common::SpriteId{"Textures/GUI/InAppPurchases/xmasbox"},
        .Quality = Constructor::ItemQuality::Perfect,
        .Price = Common::Price::Premium(3),
        .Give = [=, this](int) { Give(GetXmasBoxLoot(seed)); },
        .MaxItemsToGive = [] { return 1; },
        .Contents = [=, this] { return ToLoot(GetXmasBoxLoot(seed)); },
    });
}

Products LootGenerator::GetSpaceWormLoot(int level, int seed) const {
    LootDraw draw(*this, _random.CreateRandom(seed));
    draw.Give(CommodityType::Artifacts, draw.Skewed(level) + 1);
    draw.Give(Currency::Stars, draw.Skewed(level / 20) + 5);
    if (draw.Chance(30))
        draw.GiveBlueprint(
            _research.GetAvailableTechs().Where([](const Technology& technology) { return technology.Price < 16; }));
    return draw.Loot;
}

Products LootGenerator::GetDailyReward(int day, int level, int seed) const {
    if (day < 1) return {};
    LootDraw draw(*this, _random.CreateRandom(seed));
    draw.Give(Currency::Credits, 100 * std::min(day, 10));
    if (day % 2 == 0) {
        draw.GiveFuel(5 * std::min(day, 6));
    } else if (day % 3 == 0) {
        Common::Random sameForAllGames(seed);
        const auto factions = FactionList(_database.FactionsWithEmpty()).CanGiveTechPoints(level);
        draw.GiveResearch(Common::RandomElement(factions, sameForAllGames), std::min(day / 3, 5));
    } else if (day % 5 == 0) {
        draw.Give(Currency::Stars, std::min(day / 5, 5));
    }
    if (day >= 4)
        draw.GiveComponents({.Level = level, .MaxQuality = Constructor::ComponentQuality{std::min(day / 3, 6)}});
    return draw.Loot;
}

Products LootGenerator::GetAdReward() const {
    return {GetProduct(Common::Price::Premium(1), _items)};
}

Products LootGenerator::GetSocialShareReward() const {
    return {GetProduct(Common::Price::Premium(10), _items)};
}

} // namespace Player
