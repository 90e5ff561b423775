#include "screens/market/ItemFilter.h"

#include "database/records/Components.h"
#include "world/player/items/Product.h"

#include <tuple>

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

bool StandsBefore(const Player::ItemType& item, const Player::ItemType& other) {
    const auto place = [](const Player::ItemType& one) {
        return std::tuple(GroupOf(one), CategoryOf(one), one.Price().Currency, one.Price().Amount);
    };
    const auto own = place(item), others = place(other);
    return own == others ? item.Id() < other.Id() : own < others;
}

bool IsJunk(const Player::Product& product) {
    const auto& item = product.Type();
    return product.Quantity() > 0 && item.Kind() != ItemKind::Artifact &&
           item.Quality() == Constructor::ItemQuality::Low;
}

} // namespace Screens
