#pragma once

#include "engine/Context.h"
#include "world/player/items/Product.h"

namespace Galaxy {
class StarData;
}
namespace Game {
class HolidayManager;
class RandomGenerator;
} // namespace Game
namespace Services {
class Advertisements;
}

namespace Player {

class LootGenerator;
class ProductFactory;
class Research;

// What each kind of market has on its shelves. Nothing of it is stored: an offer is drawn from the game's seed and the
// star each time, so the order of the draws is part of every saved game.
class MarketStocks : public Engine::Service {
public:
    explicit MarketStocks(Engine::Context& context);

    Products BlackMarket(int starId) const;
    Products FactionStore(int homeStarId, const GameDatabase::Faction& faction) const;
    Products ChristmasStore(int starId) const; // for snowflakes
    Products ArenaStore(int starId) const;     // for tokens
    Products Merchant(int starId, int level) const;
    Products SpecialOffers() const;

private:
    class Shelf;

    void AddContrabandComponents(Shelf& shelf, int level, Common::Random& random) const;
    void AddHomeGoods(Shelf& shelf) const;
    void AddFactionGoods(Shelf& shelf, const GameDatabase::Faction& faction, Common::Random random) const;
    int ByTrader(int ordinary, int withMasterTrader) const;

    const GameDatabase::Database& _database;
    const Services::Advertisements& _advertisements;
    const Game::RandomGenerator& _random;
    const Game::HolidayManager& _holidays;
    const Galaxy::StarData& _stars;
    const PlayerSkills& _skills;
    const Research& _research;
    const ItemTypeFactory& _items;
    const ProductFactory& _products;
    const LootGenerator& _loot;
};

} // namespace Player
