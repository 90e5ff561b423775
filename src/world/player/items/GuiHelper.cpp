#include "world/player/items/GuiHelper.h"

#include "gui/windows/GuiManager.h"
#include "world/game/messages/MessageSignals.h"
#include "world/player/items/ItemTypeFactory.h"

namespace Game {

GuiHelper::GuiHelper(Engine::Context& context) : _windows(context), _showMessage(context), _items(context) {}

void GuiHelper::ShowItemInfoWindow(const Player::Product& product) const {
    _windows.OpenWindow("ItemInfoWindow", Gui::WindowArgs(product));
}

void GuiHelper::ShowItemInfoWindow(const Player::SharedShip& ship) const {
    ShowItemInfoWindow(Player::Product::Create(_items.CreateMarketShipItem(ship)));
}

void GuiHelper::ShowLootWindow(const Player::Products& products) const {
    Gui::WindowArgs args;
    for (const auto& product : products) args.Add(product);
    _windows.OpenWindow("LootWindow", args);
}

void GuiHelper::ShowContents(const Player::ItemType& box) const {
    const auto gifts = Player::ToProducts(box.Contents());
    if (!gifts.empty()) ShowLootWindow(gifts);
}

void GuiHelper::ShowConfirmation(const std::string& text, std::function<void()> action) const {
    _windows.ShowConfirmationDialog(text, std::move(action));
}

void GuiHelper::ShowConfirmation(const std::string& text, const Common::Price& price,
                                 std::function<void()> action) const {
    _windows.ShowBuyConfirmationDialog(text, price, std::move(action));
}

void GuiHelper::ShowMessageBox(const std::string& text) const {
    _windows.ShowMessageBox(text);
}

void GuiHelper::ShowMessage(const std::string& message) const {
    _showMessage.Fire(message);
}

} // namespace Game
