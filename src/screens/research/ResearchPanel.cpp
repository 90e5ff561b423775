#include "screens/research/ResearchPanel.h"

#include "common/math/Random.h"
#include "common/values/Money.h"
#include "database/Database.h"
#include "database/records/Factions.h"
#include "database/records/Settings.h"
#include "gui/FactionCrest.h"
#include "gui/Interface.h"
#include "services/audio/SoundPlayer.h"
#include "services/ResourceLocator.h"
#include "services/scenes/Messenger.h"
#include "services/text/Localization.h"
#include "world/encounters/StarMapManager.h"
#include "world/player/items/GuiHelper.h"
#include "world/player/markets/ProductFactory.h"
#include "world/player/research/Research.h"

#include <algorithm>

using GameDatabase::Faction;

namespace Screens {

ResearchPanel::ResearchPanel(Engine::Context& context)
    : LargeWindow(context),
      _database(context),
      _localization(context),
      _resources(context),
      _sounds(context),
      _theme(context.Get<Gui::Interface>().Theme()),
      _guiHelper(context),
      _products(context),
      _starMap(context),
      _research(context) {
    _tabGroup.OnChanged = [this](int index) { SelectFaction(_factions.at(std::size_t(index))); };
    _tree.OnSelectionChanged = [this] { Refresh(); };
    _researchButton.OnClick = [this] { ResearchSelected(); };
    _details.OnClick = [this] { ShowDetails(); };
    _techResearched = context.Get<Services::Messenger>().AddListener<Services::EventType::TechResearched>([this] {
        if (IsShown()) UpdateFactions();
    });
}

void ResearchPanel::Opened(const Gui::WindowArgs&) {
    _faction = nullptr;
    UpdateFactions();
    _tabGroup.SetSilently(0);
    SelectFaction(_factions.front()); // The neutral faction always has a tab.
}

void ResearchPanel::UpdateFactions() {
    _factions = _database.FactionsWithEmpty();
    std::erase_if(_factions, [](const Faction* faction) { return faction->HideResearchTree; });
    _tabs.Show(_factions, [this](FactionTab& tab, const Faction* faction) {
        const bool isKnown = _starMap.IsFactionDiscovered(*faction) || _research.AnyResearchPointsObtained(*faction);
        tab.Show(*faction, isKnown, _research.GetAvailablePoints(*faction));
    });
    const auto chosen = std::ranges::find(_factions, _faction);
    _tabGroup.SetSilently(chosen == _factions.end() ? -1 : int(chosen - _factions.begin()));
}

void ResearchPanel::SelectFaction(const Faction* faction) {
    if (!Changes(_faction, faction)) return;
    _title.Set(_localization.GetString("$ResearchTitle") + " · " + _localization.GetString(faction->Name));
    _tree.Show(*faction, _research);
    Refresh();
}

void ResearchPanel::Refresh() {
    const auto* selected = _tree.Selected();
    const bool isAvailable = selected && _research.IsTechAvailable(*selected);
    const bool isResearched = selected && _research.IsTechResearched(*selected);
    const bool canResearch = isAvailable && !isResearched && !selected->Hidden;
    _details.SetInteractable(isAvailable);
    _researchButton.SetInteractable(canResearch);
    _pricePanel.SetActive(canResearch);
    _alreadyResearched.SetActive(isResearched);
    _hint.SetActive(!selected);
    _itemIcon.SetActive(selected);
    _itemName.SetActive(selected);
    _missingPoints.SetActive(false);
    if (!selected) return;

    const int points = _research.GetAvailablePoints(*_faction);
    const bool isAffordable = selected->Price <= points;
    _missingPoints.SetActive(canResearch && !isAffordable);
    const bool isInRuins = _faction == _database.Settings<GameDatabase::GalaxySettings>().AbandonedStarbaseFaction;
    const auto* whereMoreAre = isInRuins                 ? "$ResearchTooExpensiveRuins"
                               : _faction->NoTerritories ? "$ResearchTooExpensiveMarkets"
                                                         : "$ResearchTooExpensive";
    _missingPoints.Set(_localization.GetString(whereMoreAre, points, selected->Price));
    _itemIcon.Set(_resources.GetSprite(selected->GetImage()));
    _itemName.Set(selected->GetName(_localization));
    _price.Set(Common::Money(selected->Price).ToString());
    _price.SetTint(_theme.GetColor(isAffordable ? "BrightText" : "WarningButton"));
}

void ResearchPanel::ResearchSelected() {
    const auto* selected = _tree.Selected();
    if (!selected || selected->Hidden) return;
    if (!_research.ResearchTech(*selected)) return _sounds.Play(Common::AudioClipId("refuse"));
    _sounds.Play(Common::AudioClipId("research_done"));
    _tree.Refresh(_research);
    Refresh();
}

void ResearchPanel::ShowDetails() {
    const auto* selected = _tree.Selected();
    if (!selected) return;
    Common::Random random;
    _guiHelper.ShowItemInfoWindow(_products.CreateCraftedProduct(*selected, Player::CraftItemQuality::Common, random));
}

void ResearchPanel::FactionTab::Show(const Faction& faction, bool isKnown, int points) {
    _icon.Set(Resources().GetSprite(isKnown ? Gui::FactionCrest(faction) : "Sprites/GuiIcon/question"));
    _icon.SetTint(faction.Color);
    _name.Set(isKnown ? Texts().GetString(faction.Name) : "???");
    _points.Set("+" + Common::Money(points).ToString());
    _points.SetActive(points > 0);
    _toggle.SetInteractable(isKnown);
}

} // namespace Screens
