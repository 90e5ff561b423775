#pragma once

#include "engine/controls/display/Panel.h"
#include "engine/controls/scrolling/List.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "gui/windows/Screen.h"
#include "screens/battle/reward/CreditsCard.h"
#include "screens/battle/reward/DriftingWrecks.h"
#include "screens/battle/reward/ExperienceCard.h"
#include "screens/items/RewardTile.h"

namespace Game {
struct BattleSummary;
}
namespace Player {
class PlayerSkills;
struct Reward;
} // namespace Player

namespace Services {
class ResourceLocator;
}

namespace Screens {

// Says how a battle has ended, and shows what it has earned while the numbers count up. After a defeat it gives a piece
// of advice. Its arguments are the `Player::Reward` and the `Game::BattleSummary`.
class CombatRewardWindow : public Gui::Screen {
public:
    explicit CombatRewardWindow(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;
    void Tick(float elapsedTime) override;

private:
    template <class Card> struct CardRow : Form { Engine::List<Card, Engine::Row> Cards{*this, "Cards"}; };
    template <class Card> using CardRows = Engine::List<CardRow<Card>>;

    void ShowEnding(const Game::BattleSummary& summary);
    void ShowGains(const Player::Reward& reward);
    void ShowFinds(const Player::Products& items);
    void ShowShips(const Player::Reward& reward);
    void CountUp(float time);

    const Player::PlayerSkills& _skills;
    const Services::Localization& _localization;
    const Gui::UiTheme& _theme;
    Services::ResourceLocator& _resources;
    float _time = 0; // since it opened, up to the end of the counting

    DriftingWrecks _wrecks{*this, "Wrecks"};
    Text _headline{*this, "Headline"};
    Picture _headlineGlow{*this, "HeadlineGlow"};
    Text _advice{*this, "Advice"};
    Engine::Panel _panel{*this, "Panel"};
    Engine::Row _gains{*this, "Gains"};
    CreditsCard _credits{*this, "Credits"};
    ExperienceCard _playerExperience{*this, "PlayerExperience"};
    Engine::ScrollView _findScroll{*this, "FindScroll"};
    CardRows<RewardTile> _finds{*this, "Finds"};
    Engine::ScrollView _shipScroll{*this, "ShipScroll"};
    CardRows<ExperienceCard> _ships{*this, "Ships"};
    Text _description{*this, "Description"};
};

} // namespace Screens
