#include "screens/market/ItemFilter.h"

#include "database/records/Components.h"
#include "world/player/items/Product.h"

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

} // namespace

bool Passes(const Player::ItemType& item, ItemFilter filter) {
    return filter == ItemFilter::All || GroupOf(item) == filter;
}

bool IsJunk(const Player::Product& product) {
    const auto& item = product.Type();
    return product.Quantity() > 0 && item.Kind() != ItemKind::Artifact &&
           item.Quality() == Constructor::ItemQuality::Low;
}

} // namespace Screens
