#pragma once

#include "engine/controls/interactive/Button.h"
#include "screens/items/LargeWindow.h"
#include "screens/research/TechTreeView.h"

namespace Game {
class GuiHelper;
}
namespace GameDatabase {
class Database;
}
namespace Player {
class ProductFactory;
class StarMapManager;
} // namespace Player
namespace Services {
class SoundPlayer;
}

namespace Screens {

// The research window. It has a tab for each faction, and spends that faction's points on its technologies.
class ResearchPanel : public LargeWindow {
public:
    explicit ResearchPanel(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    class FactionTab : public Gui::Widget {
    public:
        void Show(const GameDatabase::Faction& faction, bool isKnown, int points);

    private:
        Engine::Toggle _toggle{*this, "Tab"};
        Picture _icon{*this, "Icon"};
        Text _name{*this, "Name"};
        Text _points{*this, "ResearchPointText"};
    };

    void UpdateFactions();
    void SelectFaction(const GameDatabase::Faction* faction);
    void Refresh();
    void ResearchSelected();
    void ShowDetails();

    const GameDatabase::Database& _database;
    const Services::Localization& _localization;
    Services::ResourceLocator& _resources;
    Services::SoundPlayer& _sounds;
    const Gui::UiTheme& _theme;
    const Game::GuiHelper& _guiHelper;
    const Player::ProductFactory& _products;
    const Player::StarMapManager& _starMap;
    Player::Research& _research;

    Engine::ToggleGroup _tabGroup{*this, "FactionsGroup"};
    Engine::List<FactionTab> _tabs{*this, "Factions"};
    TechTreeView _tree{*this, "TechTree"};
    Picture _itemIcon{*this, "ItemIcon"};
    Text _itemName{*this, "ItemName"};
    Text _alreadyResearched{*this, "AlreadyResearched"};
    Text _missingPoints{*this, "MissingPoints"};
    Text _hint{*this, "Hint"};
    Button _details{*this, "MoreInfoButton"};
    Button _researchButton{*this, "ResearchButton"};
    Engine::Row _pricePanel{*this, "ResearchPrice"};
    Text _price{*this, "ResearchPriceText"};

    std::vector<const GameDatabase::Faction*> _factions;
    const GameDatabase::Faction* _faction = nullptr; // the one whose tree is shown
    Common::Subscription _techResearched;
};

} // namespace Screens
