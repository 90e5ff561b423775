#include "screens/menu/DailyRewardDialog.h"

#include "services/ResourceLocator.h"
#include "world/player/markets/Product.h"

#include <algorithm>
#include <string>

using Engine::Axis;

namespace Screens {
namespace {

constexpr float DriftSpeed = 0.01f; // of the list's length, each second

} // namespace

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
    _scroll.SetPosition(Axis::Horizontal, 0);
}

void DailyRewardDialog::Tick(float elapsedTime) {
    Screen::Tick(elapsedTime);
    _scroll.SetShare(Axis::Horizontal, std::clamp(_scroll.Share(Axis::Horizontal) + DriftSpeed * elapsedTime, 0.0f, 1.0f));
}

void DailyRewardDialog::Gift::Show(const Player::Product& product) {
    Choice.SetSilently(false);
    Icon.Set(Resources().GetSprite(product.Type().Icon()));
    Icon.SetTint(product.Type().Color());
    Quantity.Set(product.Quantity() > 1 ? std::to_string(product.Quantity()) : std::string());
}

} // namespace Screens
