#pragma once

#include "common/values/Price.h"
#include "world/player/PlayerResources.h"

namespace Player {

// What one unit of a product costs, and which way it may be traded.
class Tariff {
public:
    static Tariff Free() { return {nullptr, Common::Price::Common(0), true}; }
    static Tariff Market(PlayerResources& resources, Common::Price price) { return {&resources, price, true}; }
    static Tariff SellOnly(PlayerResources& resources, Common::Price price) { return {&resources, price, false}; }

    Common::Price Price() const { return _price; }

    // The player pays, or is paid.
    bool TryBuy(int amount) const {
        return !_resources || (_isForSale && amount > 0 && _resources->TryPay(_price * amount));
    }
    bool TrySell(int amount) const {
        if (!_resources) return true;
        if (amount > 0) _resources->Earn(_price * amount);
        return amount > 0;
    }

private:
    Tariff(PlayerResources* resources, Common::Price price, bool isForSale)
        : _resources(resources),
          _price(price),
          _isForSale(isForSale) {}

    PlayerResources* _resources; // none when it is free
    Common::Price _price;
    bool _isForSale;
};

} // namespace Player
