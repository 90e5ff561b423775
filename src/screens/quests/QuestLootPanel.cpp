#include "screens/quests/QuestLootPanel.h"

#include "common/values/Money.h"
#include "gui/UiTheme.h"
#include "services/ResourceLocator.h"
#include "world/quests/loot/Loot.h"

#include <string>

namespace Screens {

void QuestLootPanel::Show(const Quests::Loot& loot) {
    SetActive(!loot.Items.empty());
    _items.Show(loot.Items, [this](ItemCell& cell, const Player::LootItem& item) {
        cell.Show(item);
        cell.Choice.OnChanged = [this, type = item.Type](bool isOn) {
            _itemName.SetActive(isOn);
            _itemName.Set(type.Name());
            _itemName.SetTint(Theme().GetQualityColor(type.Quality()));
        };
    });
    _itemName.SetActive(false);
    _scroll.Rewind();
}

void QuestLootPanel::ItemCell::Show(const Player::LootItem& item) {
    Choice.SetSilently(false);
    Icon.Set(Resources().GetSprite(item.Type.Icon()));
    Icon.SetTint(item.Type.Color());
    Quantity.Set(Common::Money(item.Quantity).ToString());
    Quantity.SetActive(item.Quantity > 1);
}

} // namespace Screens
