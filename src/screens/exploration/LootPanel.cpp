#include "screens/exploration/LootPanel.h"

#include "gui/UiTheme.h"
#include "screens/items/QuantityText.h"
#include "services/ResourceLocator.h"

#include <string>

namespace Screens {

constexpr float DisplayTime = 5; // seconds

LootPanel::LootPanel(Engine::Context& scene) : TimedPanel(scene, DisplayTime) {}

void LootPanel::Opened(const Gui::WindowArgs& args) {
    TimedPanel::Opened(args);
    const auto& loot = args.Get<Player::Products>(0);
    _items.Show(loot, [](LootPanelItem& item, const auto& product) { item.Show(product); });
    _nothing.SetActive(loot.empty());
}

void LootPanel::LootPanelItem::Show(const Player::Product& product) {
    const auto& type = product.Type();
    const auto description = type.Description();
    _icon.Set(Resources().GetSprite(type.Icon()));
    _icon.SetTint(type.Color());
    _name.Set(type.Name());
    _name.SetTint(Theme().GetQualityColor(type.Quality()));
    _description.Set(description);
    _description.SetActive(!description.empty());
    _quantity.Set(QuantityText(product));
    _quantity.SetActive(product.Quantity() > 1);
}

} // namespace Screens
