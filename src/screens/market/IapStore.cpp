#include "screens/market/IapStore.h"

#include "engine/Context.h"
#include "services/online/Advertisements.h"
#include "services/scenes/Messenger.h"
#include "world/player/items/GuiHelper.h"
#include "world/player/loot/LootGenerator.h"
#include "world/player/markets/InventoryFactory.h"

namespace Screens {

IapStore::IapStore(Engine::Context& context) : SpecialStore(context), _inventories(context), _loot(context) {
    const auto refresh = [this](auto...) {
        if (IsVisible()) Refresh();
    };
    _subscriptions += context.Get<Services::AdStatusChangedSignal>().Subscribe(refresh);
    _subscriptions +=
        context.Get<Services::Messenger>().AddListener<Services::EventType::SocialShareCompleted>(refresh);
    _subscriptions += context.Get<Services::RewardedVideoCompletedSignal>().Subscribe([this] { GrantVideoReward(); });
}

void IapStore::Opened(const Gui::WindowArgs&) {
    SpecialStore::Opened(Gui::WindowArgs(_inventories.CreateSpecialStoreInventory()));
}

// Other windows offer videos too, and each rewards its own.
void IapStore::GrantVideoReward() {
    if (!IsVisible()) return;
    const auto reward = _loot.GetAdReward();
    _guiHelper.ShowLootWindow(reward);
    Player::Give(reward);
}

} // namespace Screens
