#include "session/content/ShopData.h"

#include "session/GameTime.h"

namespace Session {

Model::PurchaseInfo ShopData::GetPurchase(std::int32_t starId, const std::string& itemId) const {
    return _model.Shop.Purchases.ValueOr(starId).ValueOr(itemId);
}

void ShopData::SetPurchase(std::int32_t starId, const std::string& itemId, std::int32_t quantity) {
    auto& markets = _model.Shop.Purchases;
    if (!markets.ContainsKey(starId)) markets.Add(starId, Model::PurchasesMap(&_model));
    auto purchases = markets[starId];
    purchases.SetValue(itemId, {CurrentGameTime(_model.Game.StartTime, TimeUnits::Hours), quantity});
}

std::int32_t ShopData::NumberOfPurchasedItems(const Model::PurchaseInfo& purchase, std::int64_t renewalTime) const {
    if (renewalTime < 1) return purchase.Quantity;
    const auto bought = GameTimeToTicks(purchase.Time, _model.Game.StartTime, TimeUnits::Hours);
    const auto renewed = Difference(Engine::Time::UtcTicks(), bought) / renewalTime;
    return static_cast<std::int32_t>(std::max<std::int64_t>(Difference(purchase.Quantity, renewed), 0));
}

} // namespace Session
