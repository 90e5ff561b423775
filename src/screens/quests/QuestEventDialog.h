#pragma once

#include "gui/widgets/PricePanel.h"
#include "gui/windows/Screen.h"
#include "screens/quests/DescriptionPanel.h"
#include "screens/quests/EnemyFleetPanel.h"
#include "screens/quests/QuestLootPanel.h"
#include "world/battle/fleets/Fleet.h"

namespace Galaxy {
class Encounters;
}
namespace Player {
class MotherShip;
class PlayerFleet;
} // namespace Player
namespace Quests {
class QuestCombatModelFactory;
struct QuestEventSignal;
struct UserAction;
struct UserInteraction;
} // namespace Quests

namespace Screens {

// A step of a quest that waits for the player's answer. Its argument is a `Quests::UserInteraction`.
//
// Its layout has to report the closing late. The quest manager needs a tick after the answer, and a star map that came
// back sooner would let the guardians attack before the quest has sent them away.
class QuestEventDialog : public Gui::Screen {
public:
    explicit QuestEventDialog(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    class AnswerRow : public Gui::Widget {
    public:
        void Show(const Quests::UserAction& action);
        void TakeLook(const Engine::Vocabulary& vocabulary) override;

        Engine::Button Answer{*this, "Answer"};

    private:
        const Engine::Vocabulary* _vocabulary = nullptr;
        Engine::Picture _icon{*this, "Icon"};
        Engine::Text _name{*this, "Name"};
        Engine::Text _requirements{*this, "Requirements"};
        Gui::PricePanel _price{*this, "Price"};
    };

    Galaxy::Fleet EnemyOf(const Quests::UserInteraction& interaction) const; // without ships where there is none

    const Quests::QuestCombatModelFactory& _battles;
    const Player::PlayerFleet& _playerFleet;
    const Player::MotherShip& _motherShip;
    const Galaxy::Encounters& _encounters;
    Quests::QuestEventSignal& _questEvents;
    const Gui::LastDevice& _device;

    DescriptionPanel _description{*this, "Description"};
    EnemyFleetPanel _fleet{*this, "Fleet"};
    QuestLootPanel _loot{*this, "Loot"};
    Engine::ScrollView _answerScroll{*this, "AnswerScroll"};
    Engine::List<AnswerRow> _answers{*this, "Answers"};
};

} // namespace Screens
