#pragma once

#include "engine/controls/display/Panel.h"
#include "engine/controls/scrolling/List.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "gui/windows/Screen.h"
#include "screens/encyclopedia/FactionListItem.h"
#include "screens/encyclopedia/HullTile.h"
#include "screens/items/EngineFlames.h"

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
    void ShowHulls(const GameDatabase::Faction& faction);
    void ShowFlagship(const GameDatabase::Ship& hull);

    const GameDatabase::Database& _database;
    const Services::Localization& _localization;
    Services::ResourceLocator& _resources;
    Common::Subscription _escapePressed;

    Button _back{*this, "Back"};
    Engine::List<FactionListItem> _factions{*this, "Factions"};
    Engine::Panel _hint{*this, "ChooseHint"};
    Engine::Panel _page{*this, "FactionPage"};
    Picture _emblem{*this, "FactionIcon"};
    Text _factionName{*this, "FactionName"};
    Engine::ScrollView _historyScroll{*this, "HistoryScroll"};
    Text _history{*this, "FactionHistory"};
    Control _flagship{*this, "Flagship"};
    Picture _halo{*this, "Halo"};
    EngineFlames _flames{*this, "Flames"};
    Picture _flagshipPicture{*this, "FlagshipPicture"};
    Engine::ScrollView _hullScroll{*this, "HullScroll"};
    Engine::List<HullTile, Engine::Row> _hulls{*this, "Hulls"};
};

} // namespace Screens
