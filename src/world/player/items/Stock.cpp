#include "world/player/items/Stock.h"

#include "common/values/Money.h"
#include "session/SessionData.h"

#include <algorithm>

namespace Player {

Stock Stock::Plain(int quantity) {
    return {Kind::Plain, quantity};
}

Stock Stock::Constant(int quantity) {
    return {Kind::Constant, quantity};
}

Stock Stock::Market(Session::SessionData& session, int marketId, const std::string& itemId, int maxQuantity,
                    std::int64_t renewalTime) {
    const auto& shop = session->Shop;
    const int purchased = std::max(shop.NumberOfPurchasedItems(shop.GetPurchase(marketId, itemId), renewalTime), 0);
    Stock stock(Kind::Market, std::max(maxQuantity - purchased, 0));
    stock._record = [=, &session](int quantityLeft) {
        session->Shop.SetPurchase(marketId, itemId, maxQuantity - quantityLeft);
    };
    return stock;
}

bool Stock::CanBuy(int amount) const {
    return amount >= 0 && (_kind == Kind::Plain || amount <= Quantity());
}

bool Stock::CanSell(int amount) const {
    return _kind == Kind::Plain && amount >= 0 && amount <= Quantity();
}

void Stock::Take(int amount) const {
    if (_kind == Kind::Constant) return;
    *_quantity = static_cast<int>(std::max<std::int64_t>(std::int64_t(Quantity()) - amount, INT32_MIN));
    if (_record) _record(Quantity());
}

} // namespace Player
