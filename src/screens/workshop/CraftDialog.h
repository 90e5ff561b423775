#pragma once

#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/scrolling/List.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "gui/windows/Screen.h"
#include "screens/workshop/CraftPanel.h"
#include "screens/workshop/FacilityHeader.h"

namespace Game {
class GuiHelper;
}
namespace Player {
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
    // The picture, the name and the kind of what a technology makes.
    class Blueprint : public Gui::Widget {
    public:
        using Widget::Widget;
        void Show(const Player::Technology& technology);

    private:
        Picture _icon{*this, "Icon"};
        Text _name{*this, "Name"};
        Text _description{*this, "Description"};
    };

    struct CraftListItem : Blueprint {
        Engine::Row RequiredLevelPanel{*this, "RequiredLevelPanel"};
        Text RequiredLevel{*this, "RequiredLevelText"};
    };

    struct BlueprintCard : Blueprint {
        using Blueprint::Blueprint;
        void Show(const Player::Technology& technology);

        Engine::ScrollView StoryScroll{*this, "StoryScroll"};
        Text Story{*this, "Story"};
    };

    const Player::Technology* Selected() const;
    void Refresh();
    void Craft(Player::CraftItemQuality quality);

    const Game::GuiHelper& _guiHelper;
    const Player::Research& _research;
    Services::SoundPlayer& _sounds;
    Player::Workshop& _workshop;

    FacilityHeader _header;
    Engine::ToggleGroup _group{*this, "TechGroup"};
    Engine::List<CraftListItem> _list{*this, "TechnologyList"};
    Text _emptyLabel{*this, "EmptyLabel"};
    Text _hint{*this, "Hint"};
    BlueprintCard _selected{*this, "Selected"};
    CraftPanel _panels[3] = {{*this, "CommonPanel", Player::CraftItemQuality::Common},
                             {*this, "ImprovedPanel", Player::CraftItemQuality::Improved},
                             {*this, "SuperiorPanel", Player::CraftItemQuality::Superior}};

    std::vector<const Player::Technology*> _technologies;
};

} // namespace Screens
