#pragma once

#include "engine/controls/scrolling/List.h"
#include "gui/widgets/Widget.h"
#include "gui/windows/Screen.h"

#include <memory>

namespace Engine {
class Time;
}
namespace Game {
class GuiHelper;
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

// Lists the running quests beside the map. The player can look up where one leads, or give it up.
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
        void Show(const Quests::Quest& quest);

        Engine::Text Title{*this, "Name"};
        Engine::Text Description{*this, "Description"};
        Engine::Button Focus{*this, "Focus"};
        Engine::Button Abandon{*this, "Abandon"};
    };

    void Refresh();
    void Focus(const Quests::Quest& quest);
    void Abandon(const SharedQuest& quest);

    Quests::QuestManager& _quests;
    const Services::Localization& _localization;
    Services::Messenger& _messenger;
    const Game::GuiHelper& _guiHelper;
    const Engine::Time& _time;

    Engine::List<QuestPanel> _items{*this, "Items"};
    Text _emptyText{*this, "EmptyText"};
    float _timeSinceRefresh = 0;
    Common::Subscription _listChanged;
};

} // namespace Screens
