#pragma once

#include "common/values/Money.h"
#include "gui/UiTheme.h"
#include "screens/items/RewardCard.h"
#include "world/player/items/Product.h"

namespace Screens {

// The credits that a battle has earned.
class CreditsCard : public RewardCard {
public:
    using RewardCard::RewardCard;

    void Show(const Player::Product& credits) {
        _credits = credits.Quantity();
        Describe(credits.Type().Name(), Theme().GetCurrencyColor(Common::Currency::Credits));
    }
    void CountUp(float share) { _amount.Set("+" + (Common::Money(_credits) * share).ToString()); }

private:
    int _credits = 0;
    Engine::Text _amount{*this, "Amount"};
};

} // namespace Screens
