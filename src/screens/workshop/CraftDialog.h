#pragma once

#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/scrolling/List.h"
#include "gui/windows/Screen.h"
#include "screens/items/ItemDescriptionPanel.h"
#include "screens/workshop/CraftPanel.h"
#include "screens/workshop/FacilityHeader.h"

namespace Game {
class GuiHelper;
}
namespace Player {
class ProductFactory;
class Research;
} // namespace Player
namespace Services {
class SoundPlayer;
}

namespace Screens {

// A star base's workshop, which makes what the player has researched. `FacilityHeader` describes its arguments.
class CraftDialog : public Gui::Screen {
public:
    explicit CraftDialog(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    // What a technology makes, and the level that it needs if the workshop hasn't got it.
    class CraftListItem : public Gui::Widget {
    public:
        void Show(const Player::Technology& technology, int requiredLevel, int workshopLevel);

    private:
        Picture _icon{*this, "Icon"};
        Text _name{*this, "Name"};
        Text _description{*this, "Description"};
        Engine::Row _requiredLevelPanel{*this, "RequiredLevelPanel"};
        Text _requiredLevel{*this, "RequiredLevelText"};
    };

    void ListTechnologies();
    const Player::Technology* Selected() const;
    void Refresh();
    void Craft(Player::CraftItemQuality quality);

    const Services::Localization& _localization;
    const Game::GuiHelper& _guiHelper;
    const Player::ProductFactory& _products;
    const Player::Research& _research;
    Services::SoundPlayer& _sounds;
    Player::Workshop& _workshop;

    FacilityHeader _header;
    Engine::ToggleGroup _group{*this, "TechGroup"};
    Engine::List<CraftListItem> _list{*this, "TechnologyList"};
    Text _emptyLabel{*this, "EmptyLabel"};
    Text _hint{*this, "Hint"};
    ItemDescriptionPanel _selected{*this, "Selected"};
    CraftPanel _panels[3] = {{*this, "CommonPanel", Player::CraftItemQuality::Common},
                             {*this, "ImprovedPanel", Player::CraftItemQuality::Improved},
                             {*this, "SuperiorPanel", Player::CraftItemQuality::Superior}};

    std::vector<const Player::Technology*> _technologies;
};

} // namespace Screens
