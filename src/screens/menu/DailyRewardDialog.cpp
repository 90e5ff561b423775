#include "screens/menu/DailyRewardDialog.h"

#include "services/ResourceLocator.h"
#include "world/player/markets/Product.h"

#include <string>

namespace Screens {

void DailyRewardDialog::Opened(const Gui::WindowArgs& args) {
    Player::Products products;
    for (std::size_t i = 0; i < args.Count(); ++i) products.push_back(args.Get<Player::Product>(i));
    _gifts.Show(products, [this](Gift& gift, const Player::Product& product) {
        gift.Show(product);
        gift.Choice.OnChanged = [this, type = product.Type()](bool isOn) {
            _description.Set(isOn ? type.Name() : std::string());
            _description.SetTint(type.Color());
        };
    });
    _description.Set(std::string());
    _scroll.Rewind();
}

void DailyRewardDialog::Gift::Show(const Player::Product& product) {
    Choice.SetSilently(false);
    Icon.Set(Resources().GetSprite(product.Type().Icon()));
    Icon.SetTint(product.Type().Color());
    Quantity.Set(product.Quantity() > 1 ? std::to_string(product.Quantity()) : std::string());
}

} // namespace Screens
