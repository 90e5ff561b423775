#pragma once

#include "common/math/Color.h"
#include "common/values/Price.h"
#include "common/values/ResourceIds.h"
#include "constructor/components/ItemQuality.h"

namespace Player {

// Something that the player can be given or lose: a ship, a component, fuel, money.
class IItemType {
public:
    virtual ~IItemType() = default;
    virtual std::string Id() const = 0;
    virtual std::string Name() const = 0;
    virtual std::string Description() const = 0;
    virtual Common::SpriteId Icon() const = 0;
    virtual Common::Color Color() const = 0;
    virtual Common::Price Price() const = 0;
    virtual Constructor::ItemQuality Quality() const = 0;

    virtual void Consume(int amount) = 0;  // the player gets them
    virtual void Withdraw(int amount) = 0; // the player gives them away
    virtual int MaxItemsToConsume() const = 0;
    virtual int MaxItemsToWithdraw() const = 0;
};

// Stands in for an item that nobody knows any more.
class UnknownItem : public IItemType {
public:
    std::string Id() const override { return ""; }
    std::string Name() const override { return "???"; }
    std::string Description() const override { return ""; }
    Common::SpriteId Icon() const override { return {}; }
    Common::Color Color() const override { return {}; }
    Common::Price Price() const override { return {}; }
    Constructor::ItemQuality Quality() const override { return Constructor::ItemQuality::Common; }

    void Consume(int) override {}
    void Withdraw(int) override {}
    int MaxItemsToConsume() const override { return INT32_MAX; }
    int MaxItemsToWithdraw() const override { return INT32_MAX; }
};

} // namespace Player
