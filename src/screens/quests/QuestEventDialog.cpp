#include "screens/quests/QuestEventDialog.h"

#include "gui/LastDevice.h"
#include "gui/UiTheme.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/encounters/Encounters.h"
#include "world/encounters/Occupants.h"
#include "world/encounters/StarBase.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/MotherShip.h"
#include "world/quests/enemies/QuestCombatModelFactory.h"
#include "world/quests/UserInteraction.h"

#include <algorithm>
#include <cmath>

using Engine::Axis;
using Quests::Defenders;
using Quests::Severity;

namespace Screens {
namespace {

// However long the message is, so many answers stay in sight.
constexpr int AnswersInSight = 3;
constexpr float AnswerHeight = 60, AnswerGap = 10;

constexpr float WidestRequirements = 400; // Longer ones wrap, so that the answer keeps its room.

} // namespace

QuestEventDialog::QuestEventDialog(Engine::Context& context)
    : Screen(context),
      _battles(context),
      _playerFleet(context),
      _motherShip(context),
      _encounters(context),
      _questEvents(context),
      _device(context) {}

void QuestEventDialog::Opened(const Gui::WindowArgs& args) {
    const auto& interaction = args.Get<Quests::UserInteraction>(0);
    _description.Show(interaction, _device);
    _fleet.Show(EnemyOf(interaction), _playerFleet.Power());
    _loot.Show(interaction.Loot);

    const int count = _answers.Show(interaction.Actions, [this](AnswerRow& row, const Quests::UserAction& action) {
        row.Show(action);
        row.Answer.OnClick = [this, action] {
            action.Invoke(_questEvents);
            Close(Gui::WindowExitCode::Ok);
        };
    });
    const auto inSight = static_cast<float>(std::clamp(count, 1, AnswersInSight));
    _answerScroll.SetWish(Axis::Vertical, inSight * (AnswerHeight + AnswerGap) - AnswerGap, -1);
    _answerScroll.SetPosition(Axis::Vertical, 0);
}

Galaxy::Fleet QuestEventDialog::EnemyOf(const Quests::UserInteraction& interaction) const {
    auto fleet = _battles.CreateEnemyFleet(interaction.EnemyData);
    if (!fleet.Ships.empty()) return fleet;
    const int star = _motherShip.Position();
    if (interaction.Defenders == Defenders::Occupants) return Galaxy::Occupants(star, _encounters).CreateFleet();
    if (interaction.Defenders == Defenders::StarBase) return Galaxy::StarBase(star, _encounters).CreateFleet();
    return fleet;
}

void QuestEventDialog::AnswerRow::TakeLook(const Engine::Vocabulary& vocabulary) {
    Widget::TakeLook(vocabulary);
    _vocabulary = &vocabulary;
}

void QuestEventDialog::AnswerRow::Show(const Quests::UserAction& action) {
    const std::string role = action.Severity == Severity::Danger    ? "Warning"
                             : action.Severity == Severity::Warning ? "Premium"
                                                                    : "";
    Answer.SetRole(role, *_vocabulary);
    _icon.Set(Resources().GetSprite(action.Icon));
    _icon.SetTint(Theme().GetColor(role + "ButtonIcon"));
    _name.Set(Texts().GetString(action.Text));
    _name.SetTint(Theme().GetColor(role + "ButtonText"));

    const auto price = action.Requirements.GetPrice();
    _price.Show(price);
    const auto requirements = _price.IsActive() ? "" : action.Requirements.GetDescription(Texts());
    _requirements.Set(requirements);
    _requirements.SetWidth(
        std::min(std::ceil(Engine::Measure(requirements, _requirements.Style()).X), WidestRequirements));
    _requirements.SetActive(!requirements.empty());
}

} // namespace Screens
