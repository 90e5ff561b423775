#include "screens/workshop/CraftPricePanel.h"

#include "database/records/Factions.h"
#include "gui/UiTheme.h"
#include "world/player/research/CraftingPrice.h"

using Common::Money;

namespace Screens {

namespace {

constexpr int MoneyDigits = 7;
constexpr int TechsDigits = 9;

} // namespace

void CraftPricePanel::Show(const Player::CraftingPrice& price, const Player::CraftingPrice& funds,
                           const GameDatabase::Faction& faction) {
    ShowPart(_credits, price.Credits, funds.Credits, MoneyDigits, Theme().GetColor("Credits"));
    ShowPart(_stars, price.Stars, funds.Stars, MoneyDigits, Theme().GetColor("Stars"));
    ShowPart(_techs, price.Techs, funds.Techs, TechsDigits, Theme().GetColor("Text"));
    _techs.Icon.SetTint(faction.Color);
}

void CraftPricePanel::ShowPart(Part& part, Money amount, Money funds, int maxDigits, Common::Color color) const {
    part.SetActive(amount > 0);
    part.Amount.Set(amount.ToString(maxDigits));
    part.Amount.SetTint(amount <= funds ? color : Theme().GetColor("WarningButton"));
}

} // namespace Screens
