#include "screens/encyclopedia/StarloreWindow.h"

#include "database/Database.h"
#include "database/RecordLists.h"
#include "database/records/Factions.h"
#include "database/records/Ships.h"
#include "gui/FactionCrest.h"
#include "services/ResourceLocator.h"
#include "services/scenes/Messenger.h"
#include "services/text/Localization.h"
#include "world/states/StateMachine.h"

#include <algorithm>
#include <string>

using GameDatabase::Faction;
using GameDatabase::Ship;

namespace Screens {

StarloreWindow::StarloreWindow(Engine::Context& context)
    : Screen(context),
      _database(context),
      _localization(context),
      _resources(context) {
    const auto leave = [&exit = context.Get<Game::ExitSignal>()] { exit.Fire(); };
    _back.OnClick = leave;
    _escapePressed = context.Get<Services::Messenger>().AddListener<Services::EventType::EscapeKeyPressed>(leave);
}

void StarloreWindow::Opened(const Gui::WindowArgs&) {
    const auto factions = GameDatabase::FactionList(_database.FactionsWithEmpty()).WithTechTree();
    _factions.Show(factions, [this](FactionListItem& row, const Faction* faction) {
        row.Show(*faction, true);
        row.Choice.OnChanged = [this, faction](bool isOn) {
            if (isOn) OnFactionSelected(*faction);
        };
    });
}

// The history's key is that of the name with "_History" behind it. A mod's faction may have none.
void StarloreWindow::OnFactionSelected(const Faction& faction) {
    const auto history = faction.Name + "_History";
    _hint.SetActive(false);
    _page.SetActive(true);
    _emblem.Set(_resources.GetSprite(Gui::FactionCrest(faction)));
    _emblem.SetTint(faction.Color);
    _factionName.Set(_localization.GetString(faction.Name));
    _history.Set(_localization.Has(history) ? _localization.GetString(history) : "");
    _historyScroll.SetPosition(Engine::Axis::Vertical, 0);
    ShowHulls(faction);
}

// The smallest hull comes first. Those that only quests place, such as turrets on planets, are left out.
void StarloreWindow::ShowHulls(const Faction& faction) {
    std::vector<const Ship*> hulls;
    for (const auto* hull : _database.All<Ship>())
        if (hull->Faction == &faction && hull->ShipRarity != GameDatabase::ShipRarity::Hidden) hulls.push_back(hull);
    std::ranges::stable_sort(hulls, {}, &Ship::SizeClass);
    _hulls.Show(hulls, [](HullTile& tile, const Ship* hull) { tile.Show(*hull); });
    _hullScroll.SetPosition(Engine::Axis::Horizontal, 0);

    const auto bases = std::ranges::find(hulls, GameDatabase::SizeClass::Starbase, &Ship::SizeClass);
    _flagship.SetActive(bases != hulls.begin());
    if (bases != hulls.begin()) ShowFlagship(**std::prev(bases));
}

void StarloreWindow::ShowFlagship(const Ship& hull) {
    _halo.SetTint(hull.Faction->Color.WithAlpha(0.4f));
    _flames.Show(hull, _resources.GetSprite("Textures/Effects/glow"), false);
    _flagshipPicture.Set(_resources.GetSprite(hull.ModelImage));
}

} // namespace Screens
