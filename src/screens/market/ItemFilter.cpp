#include "screens/market/ItemFilter.h"

#include "database/records/Components.h"
#include "world/player/items/Product.h"

#include <algorithm>
#include <tuple>
#include <utility>
#include <vector>

using Player::ItemKind;

namespace Screens {
namespace {

ItemFilter GroupOf(const Player::ItemType& item) {
    if (item.As<Player::SharedShip>()) return ItemFilter::Ship;
    if (const auto* component = item.As<Constructor::ComponentInfo>()) {
        const bool isWeapon = component->Data().DisplayCategory == GameDatabase::ComponentCategory::Weapon;
        return isWeapon ? ItemFilter::Weapon : ItemFilter::Module;
    }
    if (item.Kind() == ItemKind::Satellite) return ItemFilter::Module;
    if (item.Kind() == ItemKind::Artifact || item.Kind() == ItemKind::Fuel) return ItemFilter::Resource;
    return ItemFilter::Other;
}

GameDatabase::ComponentCategory CategoryOf(const Player::ItemType& item) {
    const auto* component = item.As<Constructor::ComponentInfo>();
    return component ? component->Data().DisplayCategory : GameDatabase::ComponentCategory::Undefined;
}

} // namespace

bool Passes(const Player::ItemType& item, ItemFilter filter) {
    return filter == ItemFilter::All || GroupOf(item) == filter;
}

void SortByKind(Player::Products& products) {
    struct Place {
        std::tuple<ItemFilter, GameDatabase::ComponentCategory, Common::Currency, Common::Money> Rank;
        Player::Product* Product;
    };
    std::vector<Place> places;
    places.reserve(products.size());
    for (auto& product : products) {
        const auto& item = product.Type();
        const auto price = item.Price();
        places.push_back({{GroupOf(item), CategoryOf(item), price.Currency, price.Amount}, &product});
    }
    std::ranges::stable_sort(places, [](const Place& one, const Place& other) {
        return one.Rank != other.Rank ? one.Rank < other.Rank : one.Product->Type().Id() < other.Product->Type().Id();
    });

    Player::Products sorted;
    sorted.reserve(products.size());
    for (const auto& place : places) sorted.push_back(std::move(*place.Product));
    products = std::move(sorted);
}

bool IsJunk(const Player::Product& product) {
    const auto& item = product.Type();
    return product.Quantity() > 0 && item.Kind() != ItemKind::Artifact &&
           item.Quality() == Constructor::ItemQuality::Low;
}

} // namespace Screens
