#include "gui/widgets/PricePanel.h"

#include "gui/CurrencyIcon.h"
#include "gui/UiTheme.h"
#include "services/ResourceLocator.h"

namespace Gui {

void PricePanel::Show(const Common::Price& price, bool isEnough) {
    SetActive(price.Currency != Common::Currency::None);
    if (!IsActive()) return;

    const auto color = isEnough ? Theme().GetCurrencyColor(price.Currency) : Theme().GetColor("WarningButton");
    _amount.Set(price.ToString());
    _amount.SetTint(color);
    _currency.Set(Resources().GetSprite(CurrencyIcon(price.Currency)));
    _currency.SetTint(color);
}

void PricePanel::ShowUnknown(Common::Currency currency) {
    Show({0, currency});
    _amount.Set("???");
}

} // namespace Gui
