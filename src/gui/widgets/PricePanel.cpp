#include "gui/widgets/PricePanel.h"

#include "gui/UiTheme.h"
#include "services/ResourceLocator.h"

namespace Gui {
namespace {

std::string_view IconOf(Common::Currency currency) {
    switch (currency) {
    case Common::Currency::Credits: return "Sprites/GuiIcon/credits";
    case Common::Currency::Stars: return "Sprites/GuiIcon/star";
    case Common::Currency::Tokens: return "Sprites/GuiIcon/token";
    case Common::Currency::Snowflakes: return "Sprites/GuiIcon/snowflake";
    default: return "";
    }
}

} // namespace

void PricePanel::Show(const Common::Price& price, bool isEnough) {
    const auto color = isEnough ? Theme().GetCurrencyColor(price.Currency) : Theme().GetColor("WarningButton");
    _amount.Set(price.ToString());
    _amount.SetTint(color);
    _currency.Set(Resources().GetSprite(IconOf(price.Currency)));
    _currency.SetTint(color);
}

} // namespace Gui
