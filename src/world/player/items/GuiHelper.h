#pragma once

#include "engine/Context.h"
#include "world/player/items/Product.h"

#include <functional>
#include <string>

namespace Gui {
class GuiManager;
}

namespace Game {

struct ShowMessageSignal;

// Opens the windows that all parts of the game share, each with the arguments that it expects.
class GuiHelper : public Engine::Service {
public:
    explicit GuiHelper(Engine::Context& context);

    void ShowItemInfoWindow(const Player::Product& product) const;
    void ShowItemInfoWindow(const Player::SharedShip& ship) const;
    void ShowLootWindow(const Player::Products& products) const;
    void ShowContents(const Player::ItemType& box) const; // Of any other item it shows nothing.

    // The action runs only when the player agrees.
    void ShowConfirmation(const std::string& text, std::function<void()> action) const;
    void ShowConfirmation(const std::string& text, const Common::Price& price, std::function<void()> action) const;

    void ShowMessageBox(const std::string& text) const;
    void ShowMessage(const std::string& message) const; // It goes away by itself.

private:
    Gui::GuiManager& _windows;
    ShowMessageSignal& _showMessage;
    const Player::ItemTypeFactory& _items;
};

} // namespace Game
