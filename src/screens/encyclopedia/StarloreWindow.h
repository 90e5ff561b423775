#pragma once

#include "engine/controls/scrolling/List.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "gui/windows/Screen.h"
#include "screens/encyclopedia/FactionListItem.h"

namespace GameDatabase {
class Database;
}

namespace Screens {

// The encyclopedia: the factions that have a research tree, and the page of the one that is chosen.
class StarloreWindow : public Gui::Screen {
public:
    explicit StarloreWindow(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    void OnFactionSelected(const GameDatabase::Faction& faction);

    const GameDatabase::Database& _database;
    const Services::Localization& _localization;
    Services::ResourceLocator& _resources;
    Common::Subscription _escapePressed;

    Button _back{*this, "Back"};
    Engine::List<FactionListItem> _factions{*this, "Factions"};
    Text _hint{*this, "ChooseHint"};
    Engine::Column _page{*this, "FactionPage"};
    Picture _emblem{*this, "FactionIcon"};
    Text _factionName{*this, "FactionName"};
    Engine::ScrollView _historyScroll{*this, "HistoryScroll"};
    Text _history{*this, "FactionHistory"};
};

} // namespace Screens
