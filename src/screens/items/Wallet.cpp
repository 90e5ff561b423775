#include "screens/items/Wallet.h"

#include "common/values/Money.h"
#include "engine/Context.h"
#include "engine/controls/layout/Vocabulary.h"
#include "world/player/PlayerResources.h"
#include "world/player/skills/PlayerSkills.h"

#include <string>

using Common::Currency;
using Common::Price;

namespace Screens {

void Wallet::TakeLook(const Engine::Vocabulary& vocabulary) {
    Widget::TakeLook(vocabulary);
    _resources = &vocabulary.Context->Get<Player::PlayerResources>();
    _skills = &vocabulary.Context->Get<Player::PlayerSkills>();
}

void Wallet::ShowSpecialCurrency(Currency currency) {
    const bool isSpecial = currency == Currency::Tokens || currency == Currency::Snowflakes;
    _specialCurrency = isSpecial ? std::optional(currency) : std::nullopt;
}

void Wallet::Refresh() {
    const Amounts amounts{
        .Fuel = _resources->Fuel(),
        .FuelCapacity = _skills->MainFuelCapacity(),
        .Stars = Price::Premium(_resources->Stars()),
        .Credits = Price::Common(_resources->Money()),
        .Special = _specialCurrency ? Price{_resources->Balance(*_specialCurrency), *_specialCurrency} : Price(),
    };
    if (!Changes(_shown, amounts)) return;
    _fuel.Set(Common::Money(amounts.Fuel).ToString() + " / " + Common::Money(amounts.FuelCapacity).ToString());
    _stars.Show(amounts.Stars);
    _credits.Show(amounts.Credits);
    _special.Show(amounts.Special);
}

} // namespace Screens
