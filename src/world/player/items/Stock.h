#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace Session {
class SessionData;
}

namespace Player {

// How many units of a product there are. Copies share the count.
class Stock {
public:
    // Loot, or the player's own goods. Buying is not held to the count, which may fall below 0.
    static Stock Plain(int quantity);
    // An offer that never runs out.
    static Stock Constant(int quantity);
    // A market's goods. The session remembers what was bought, and one unit comes back each `renewalTime` ticks.
    static Stock Market(Session::SessionData& session, int marketId, const std::string& itemId, int maxQuantity,
                        std::int64_t renewalTime);

    int Quantity() const { return *_quantity; }

    bool CanBuy(int amount) const;  // when the player buys
    bool CanSell(int amount) const; // when the player sells
    void Take(int amount) const;

private:
    enum class Kind { Plain, Constant, Market };

    Stock(Kind kind, int quantity) : _kind(kind), _quantity(std::make_shared<int>(quantity)) {}

    Kind _kind;
    std::shared_ptr<int> _quantity;
    std::function<void(int quantityLeft)> _record;
};

} // namespace Player
