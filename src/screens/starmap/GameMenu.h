#pragma once

#include "engine/controls/interactive/Toggle.h"
#include "gui/windows/Screen.h"
#include "screens/starmap/RatePrompt.h"
#include "screens/starmap/StatusPanel.h"
#include "world/galaxy/stars/StarObjects.h"

namespace Galaxy {
class GalaxyFilter;
class Encounters;
} // namespace Galaxy
namespace Gui {
class GuiManager;
}
namespace Player {
class InventoryFactory;
class MotherShip;
} // namespace Player
namespace Services {
class Localization;
class Messenger;
} // namespace Services

namespace Screens {

// The buttons around the star map. They change with the view mode. The menu also opens the panel of whatever the player
// picks in a star system.
class GameMenu : public Gui::Screen {
public:
    explicit GameMenu(Engine::Context& context);

protected:
    void Created() override;
    void Opened(const Gui::WindowArgs&) override { Refresh(); }

private:
    void Refresh();
    void OnViewChanged();
    void OnFiltersChanged();
    std::string DescribeGap();
    void OnArrivedToObject(Galaxy::StarObjectType type);
    void Show(std::string_view window, const Gui::WindowArgs& args = {});

    const Player::MotherShip& _motherShip;
    const Game::HolidayManager& _holidays;
    const Galaxy::Encounters& _encounters;
    Galaxy::GalaxyFilter& _galaxyFilter;
    const Player::InventoryFactory& _inventories;
    const Services::Localization& _localization;
    Services::Messenger& _messenger;
    Gui::GuiManager& _windows;
    Common::Subscriptions _subscriptions;

    StatusPanel _status;
    RatePrompt _ratePrompt;
    Button _mainMenu{*this, "MainMenu"};
    Button _starView{*this, "StarView"};
    Button _galaxyView{*this, "GalaxyView"};

    Engine::Row _galaxyButtons{*this, "GalaxyButtons"};
    Button _galaxy{*this, "ShowGalaxy"};
    struct WindowButton {
        Button Control;
        std::string_view Window;
    } _windowButtons[4] = {{{*this, "ShowFleet"}, "ShipsPanel"},
                           {{*this, "ShowCargoHold"}, "CargoHold"},
                           {{*this, "ShowResearch"}, "Research"},
                           {{*this, "ShowQuestLog"}, "QuestLog"}};
    Button _store{*this, "ShowIapStore"}; // It is there while the store has an offer.

    Engine::Row _filters{*this, "Filters"};
    struct FilterButton {
        Engine::Toggle Control;
        bool Galaxy::GalaxyFilter::*Shows;
    } _filterButtons[5];
    Text _galaxyHint{*this, "GalaxyHint"}; // why there is little to see
};

} // namespace Screens
