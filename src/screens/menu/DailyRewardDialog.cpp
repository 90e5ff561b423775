#include "screens/menu/DailyRewardDialog.h"

#include "world/player/items/Product.h"

namespace Screens {

void DailyRewardDialog::Opened(const Gui::WindowArgs& args) {
    Player::Products products;
    for (std::size_t i = 0; i < args.Count(); ++i) products.push_back(args.Get<Player::Product>(i));

    _description.Set("");
    _gifts.Show(products, [this](RewardTile& tile, const Player::Product& product) {
        tile.Show(product);
        tile.DescribeIn(_description);
    });
    _scroll.Rewind();
}

} // namespace Screens
