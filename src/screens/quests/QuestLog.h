#pragma once

#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/scrolling/List.h"
#include "gui/widgets/Widget.h"
#include "gui/windows/Screen.h"

#include <memory>
#include <string>

namespace Engine {
class Time;
}
namespace Galaxy {
class StarMap;
}
namespace Game {
class GuiHelper;
}
namespace Player {
class MotherShip;
}
namespace Quests {
class Quest;
class QuestManager;
} // namespace Quests
namespace Services {
class Localization;
class Messenger;
} // namespace Services

namespace Screens {

// Lists the running quests beside the map, which stays in use. The chosen one is open: the player can look up where it
// leads, or give it up.
class QuestLog : public Gui::Screen {
public:
    explicit QuestLog(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs&) override { Refresh(); }
    void Closed() override;
    void Tick(float elapsedTime) override;

private:
    using SharedQuest = std::shared_ptr<Quests::Quest>;

    struct QuestPanel : Gui::Widget {
        void Show(const SharedQuest& quest, bool isChosen);
        void ShowWay(const std::string& star, int fuel); // There is none without a star.

        SharedQuest Quest;
        Engine::Toggle Select{*this, "Select"};
        Engine::Text Title{*this, "Name"};
        Engine::Text Description{*this, "Description"};
        Engine::Row ClosedFuel{*this, "ClosedFuel"};
        Engine::Text ClosedFuelText{*this, "ClosedFuelText"};
        Engine::Row Way{*this, "Way"};
        Engine::Text Star{*this, "Star"};
        Engine::Row Fuel{*this, "Fuel"};
        Engine::Text FuelText{*this, "FuelText"};
        Engine::Row Buttons{*this, "Buttons"};
        Engine::Button Focus{*this, "Focus"};
        Engine::Button Abandon{*this, "Abandon"};
    };

    void Refresh();
    void ShowQuest(QuestPanel& panel, const SharedQuest& quest);
    void Focus(const Quests::Quest& quest);
    void Abandon(const SharedQuest& quest);

    Quests::QuestManager& _quests;
    const Services::Localization& _localization;
    Services::Messenger& _messenger;
    const Game::GuiHelper& _guiHelper;
    const Engine::Time& _time;
    const Player::MotherShip& _motherShip;
    const Galaxy::StarMap& _starMap;

    SharedQuest _chosen;
    Engine::List<QuestPanel> _items{*this, "Items"};
    Text _emptyText{*this, "EmptyText"};
    float _timeSinceRefresh = 0;
    Common::Subscription _listChanged;
};

} // namespace Screens
