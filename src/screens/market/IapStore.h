#pragma once

#include "common/Signal.h"
#include "screens/market/SpecialStore.h"

namespace Player {
class InventoryFactory;
class LootGenerator;
} // namespace Player

namespace Screens {

// The store of the star map's menu. It has a parcel at Christmas, and a rewarded video where the device shows any.
class IapStore : public SpecialStore {
public:
    explicit IapStore(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    void GrantVideoReward();

    const Player::InventoryFactory& _inventories;
    const Player::LootGenerator& _loot;
    Common::Subscriptions _subscriptions;
};

} // namespace Screens
