#pragma once

#include "session/model/SaveGameData.h"

namespace Session {

// What the player bought at the markets. Their stock comes back with time, one item after another.
class ShopData {
public:
    explicit ShopData(Model::SaveGameData& model) : _model(model) {}

    Model::PurchaseInfo GetPurchase(std::int32_t starId, const std::string& itemId) const;
    void SetPurchase(std::int32_t starId, const std::string& itemId, std::int32_t quantity);

    // How many of them the market is still short of. The time for one item is in ticks; below 1: they never come back.
    std::int32_t NumberOfPurchasedItems(const Model::PurchaseInfo& purchase, std::int64_t renewalTime) const;

private:
    Model::SaveGameData& _model;
};

} // namespace Session
