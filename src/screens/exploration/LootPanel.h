#pragma once

#include "engine/controls/scrolling/List.h"
#include "gui/widgets/Widget.h"
#include "screens/exploration/TimedPanel.h"

namespace Player {
class Product;
}

namespace Screens {

// Shows for a moment what was found at an objective, while the flight goes on. Its argument is the list of products.
class LootPanel : public TimedPanel {
public:
    explicit LootPanel(Engine::Context& scene);

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    class LootPanelItem : public Gui::Widget {
    public:
        void Show(const Player::Product& product);

    private:
        Picture _icon{*this, "Icon"};
        Text _name{*this, "Name"};
        Text _description{*this, "Description"};
        Text _quantity{*this, "Quantity"};
    };

    Engine::List<LootPanelItem> _items{*this, "Loot"};
    Text _nothing{*this, "NothingFound"};
};

} // namespace Screens
