#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/scrolling/List.h"
#include "gui/widgets/DriftingScroll.h"
#include "gui/widgets/Widget.h"

namespace Player {
struct LootItem;
}
namespace Quests {
struct Loot;
}

namespace Screens {

// The items that a dialog offers. The one that the player picks tells its name.
class QuestLootPanel : public Gui::Widget {
public:
    using Widget::Widget;

    void Show(const Quests::Loot& loot);

private:
    struct ItemCell : Gui::Widget {
        void Show(const Player::LootItem& item);

        Engine::Toggle Choice{*this, "Item"};
        Engine::Picture Icon{*this, "Icon"};
        Engine::Text Quantity{*this, "Quantity"};
    };

    Gui::DriftingScroll _scroll{*this, "ItemScroll"};
    Engine::List<ItemCell, Engine::Row> _items{*this, "Items"};
    Engine::Text _itemName{*this, "ItemName"};
};

} // namespace Screens
