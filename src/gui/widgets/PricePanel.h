#pragma once

#include "common/values/Price.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "gui/widgets/Widget.h"

namespace Gui {

// An amount with the icon and the colour of its currency. Its layout is "Shared/PricePanel" in a dialog, and
// "Shared/Price" in a row.
class PricePanel : public Widget {
public:
    using Widget::Widget;

    void Show(const Common::Price& price, bool isEnough = true); // It hides for a price without a currency.
    void ShowUnknown(Common::Currency currency);                 // "???" stands for the amount.

private:
    Engine::Picture _currency{*this, "CurrencyIcon"};
    Engine::Text _amount{*this, "PriceText"};
};

} // namespace Gui
