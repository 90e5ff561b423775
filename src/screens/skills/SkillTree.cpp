#include "screens/skills/SkillTree.h"

#include "database/Database.h"
#include "services/audio/SoundPlayer.h"
#include "services/ResourceLocator.h"
#include "services/scenes/Messenger.h"
#include "services/text/Localization.h"
#include "session/SessionData.h"
#include "world/player/items/GuiHelper.h"
#include "world/player/PlayerResources.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/player/skills/Skills.h"
#include "world/states/StateMachine.h"

using GameDatabase::SkillSettings;

namespace Screens {

namespace {

constexpr int StarsForEachEarlierReset = 10;
constexpr float InitialZoom = 0.85f;

} // namespace

SkillTree::SkillTree(Engine::Context& context)
    : Screen(context),
      _database(context),
      _session(context),
      _localization(context),
      _resources(context),
      _sounds(context),
      _guiHelper(context),
      _playerSkills(context),
      _playerResources(context),
      _graph(*this, "Graph", context) {
    _graph.OnSelectionChanged = [this] { ShowSelectedSkill(); };
    _unlock.OnClick = [this] { Unlock(); };
    _reset.OnClick = [this] {
        _guiHelper.ShowConfirmation(_localization.GetString("$ResetSkillsConfirmation"), [this] { ResetSkills(); });
    };
    _exit.OnClick = [&exit = context.Get<Game::ExitSignal>()] { exit.Fire(); };
    _escapePressed =
        context.Get<Services::Messenger>().AddListener<Services::EventType::EscapeKeyPressed>(_exit.OnClick);
}

void SkillTree::Created() {
    _graph.Build(_database.Settings<SkillSettings>());
    _view.SetValue(InitialZoom);
    Refresh();
}

void SkillTree::Refresh() {
    _graph.Refresh();
    _pointsLeft.Set(_localization.GetString("$ResearchPointsAvailable", _playerSkills.AvailablePoints()));
    ShowSelectedSkill();

    const auto price = ResetPrice();
    const bool canPay = _playerResources.IsEnough(price);
    _resetPrice.Show(price, canPay);
    _resetPrice.SetActive(price.Amount > 0);
    _reset.SetInteractable(canPay && _playerSkills.PointsSpent() > 0);
}

void SkillTree::ShowSelectedSkill() {
    const auto* skill = _graph.Selected();
    const bool isUnlocked = skill && _playerSkills.HasSkill(skill->Id);
    const bool isAvailable = skill && _graph.IsConnected(skill->Id) && _playerSkills.CanAdd(skill->Id);
    _unlock.SetActive(!skill || (isAvailable && !isUnlocked));
    _unlock.SetInteractable(isAvailable);
    _lockedPanel.SetActive(skill && !isAvailable && !isUnlocked);
    _unlockedPanel.SetActive(isUnlocked);
    _description.SetActive(skill);
    if (!skill) {
        _icon.Set(_resources.GetSprite({"skills", Common::SpriteId::Type::GuiIcon}));
        _name.Set(_localization.GetString("$SkillsChoose"));
        return;
    }

    _icon.Set(_resources.GetSprite(Player::SkillIcon(skill->Type)));
    _name.Set(Player::GetName(skill->Type, _localization));
    _description.Set(
        Player::GetDescription(skill->Type, _localization, _database.Settings<SkillSettings>(), skill->Multiplier));
    _lockedReason.Set(_localization.GetString(!Player::IsCommonSkill(skill->Type) ? "$SkillsConditionNotMet"
                                              : _graph.IsConnected(skill->Id)     ? "$SkillsNoPoints"
                                                                                  : "$SkillsNotConnected"));
}

void SkillTree::Unlock() {
    const auto* skill = _graph.Selected();
    if (!skill || !_graph.IsConnected(skill->Id) || !_playerSkills.TryAdd(skill->Id)) return;
    _sounds.Play(Common::AudioClipId("level_up"));
    Refresh();
}

void SkillTree::ResetSkills() {
    if (_playerSkills.PointsSpent() == 0 || !_playerResources.TryPay(ResetPrice())) return;
    _playerSkills.Reset();
    _graph.ClearSelection();
    Refresh();
}

Common::Price SkillTree::ResetPrice() const {
    return Common::Price::Premium(StarsForEachEarlierReset) * _session->Upgrades.ResetCounter();
}

} // namespace Screens
