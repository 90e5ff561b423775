#include "screens/encyclopedia/StarloreWindow.h"

#include "database/Database.h"
#include "database/RecordLists.h"
#include "database/records/Factions.h"
#include "gui/FactionCrest.h"
#include "services/ResourceLocator.h"
#include "services/scenes/Messenger.h"
#include "services/text/Localization.h"
#include "world/states/StateMachine.h"

#include <string>

using GameDatabase::Faction;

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
}

} // namespace Screens
