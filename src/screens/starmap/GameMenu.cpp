#include "screens/starmap/GameMenu.h"

#include "gui/windows/GuiManager.h"
#include "services/text/Localization.h"
#include "world/encounters/Encounters.h"
#include "world/encounters/LocalEvent.h"
#include "world/galaxy/Planet.h"
#include "world/game/time/HolidayManager.h"
#include "world/player/markets/InventoryFactory.h"
#include "world/starmap/camera/MapScaler.h"
#include "world/starmap/GalaxyFilter.h"
#include "world/starmap/MapSignals.h"
#include "world/states/StateMachine.h"

using Galaxy::GalaxyFilter;
using Galaxy::StarObjectType;
using Player::ViewMode;
using Services::EventType;

namespace Screens {
namespace {

constexpr std::string_view PlanetPanel = "Planet";
constexpr std::pair<StarObjectType, std::string_view> ObjectPanels[] = {
    {StarObjectType::Undefined, "Information"},
    {StarObjectType::StarBase, "Faction"},
    {StarObjectType::Survival, "Survival"},
    {StarObjectType::Boss, "Boss"},
    {StarObjectType::Wormhole, "Wormhole"},
    {StarObjectType::Arena, "Arena"},
    {StarObjectType::Challenge, "Challenge"},
    {StarObjectType::BlackMarket, "BlackMarket"},
    {StarObjectType::Ruins, "Ruins"},
    {StarObjectType::Military, "MilitaryBase"},
    {StarObjectType::Xmas, "Xmas"},
};

} // namespace

GameMenu::GameMenu(Engine::Context& context)
    : Screen(context),
      _motherShip(context),
      _holidays(context),
      _encounters(context),
      _galaxyFilter(context),
      _inventories(context),
      _localization(context),
      _messenger(context),
      _windows(context),
      _status(*this, "Status", context),
      _ratePrompt(*this, "RatePrompt", context),
      _filterButtons{{{*this, "BookmarkFilter"}, &GalaxyFilter::ShowBookmarks},
                     {{*this, "BossFilter"}, &GalaxyFilter::ShowBosses},
                     {{*this, "ShopFilter"}, &GalaxyFilter::ShowStores},
                     {{*this, "ArenaFilter"}, &GalaxyFilter::ShowArenas},
                     {{*this, "XmasFilter"}, &GalaxyFilter::ShowXmas}} {
    auto& scaler = context.Get<Galaxy::MapScaler>();
    _starView.OnClick = [&scaler] { scaler.ShowStarSystem(); };
    _galaxyView.OnClick = [&scaler] { scaler.ShowStarMap(); };
    _galaxy.OnClick = [&scaler] { scaler.ShowGalaxyMap(); };
    _mainMenu.OnClick = [&exit = context.Get<Game::ExitSignal>()] { exit.Fire(); };
    for (auto& button : _windowButtons) button.Control.OnClick = [this, &button] { Show(button.Window); };
    for (auto& filter : _filterButtons) filter.Control.OnChanged = [this](bool) { OnFiltersChanged(); };

    _subscriptions += _messenger.AddListener<EventType::PlayerPositionChanged>([this](int) { OnViewChanged(); });
    // On the way, the star's objects are out of reach.
    _subscriptions += _messenger.AddListener<EventType::ViewModeChanged>(
        [this](ViewMode) { _windows.AutoWindowsAllowed() ? OnViewChanged() : Refresh(); });
    _subscriptions += _messenger.AddListener<EventType::StarContentChanged>([this](int) {
        if (_motherShip.ViewMode() == ViewMode::GalaxyMap) Refresh(); // A bookmark may be the first one.
    });
    _subscriptions +=
        _messenger.AddListener<EventType::ArrivedToObject>([this](StarObjectType type) { OnArrivedToObject(type); });
    _subscriptions += _messenger.AddListener<EventType::ArrivedToPlanet>(
        [this](int index) { Show(PlanetPanel, Gui::WindowArgs(index)); });
    // Only the panel that was pushed aside last comes back by itself, and that may have been the quest log.
    _subscriptions +=
        context.Get<Gui::WindowClosedSignal>().Subscribe([this](const std::string& window, Gui::WindowExitCode code) {
            const bool isLeft = window == "QuestLog" && code == Gui::WindowExitCode::Ok;
            if (isLeft && !_windows.IsAnyOpen(Gui::WindowClass::Singleton)) Show("Information");
        });
}

// The filters outlive the scene, so they are still set after a battle.
void GameMenu::Created() {
    for (auto& [button, shows] : _filterButtons) button.SetSilently(_galaxyFilter.*shows);
    OnFiltersChanged();
}

void GameMenu::Refresh() {
    const auto mode = _motherShip.ViewMode();
    _starView.SetActive(mode == ViewMode::StarMap);
    _galaxyView.SetActive(mode != ViewMode::StarMap);
    _galaxyButtons.SetActive(mode == ViewMode::StarMap);
    _filters.SetActive(mode == ViewMode::GalaxyMap);
    for (auto& [button, shows] : _filterButtons)
        button.SetActive(shows != &GalaxyFilter::ShowXmas || _holidays.IsChristmas());
    _galaxyHint.Set(mode == ViewMode::GalaxyMap ? DescribeGap() : "");
    for (auto& button : _windowButtons) button.Control.SetActive(_windows.FindWindow(button.Window) != nullptr);
    _store.SetActive(!_inventories.CreateSpecialStoreInventory()->Items().empty());
    _ratePrompt.Refresh(_motherShip.CurrentStar().Level());
}

void GameMenu::OnViewChanged() {
    Refresh();
    Show("Information");
}

void GameMenu::OnFiltersChanged() {
    for (const auto& [button, shows] : _filterButtons) _galaxyFilter.*shows = button.IsOn();
    _galaxyFilter.ShowXmas &= _holidays.IsChristmas();
    _messenger.Broadcast<EventType::StarMapContentChanged>();
    Refresh();
}

std::string GameMenu::DescribeGap() {
    std::string notFound;
    for (auto& [button, shows] : _filterButtons)
        if (_galaxyFilter.*shows && !_galaxyFilter.Finds(shows))
            notFound += (notFound.empty() ? "" : ", ") + button.Caption().Get();
    if (!notFound.empty()) return _localization.GetString("$MapNoneFound", notFound);
    return _galaxyFilter.KnowsTerritories() ? "" : _localization.GetString("$MapGalaxyFills");
}

void GameMenu::OnArrivedToObject(StarObjectType type) {
    if (type == StarObjectType::Event) return Galaxy::LocalEvent(_motherShip.Position(), _encounters).Start();
    if (type == StarObjectType::Hive) return Show(PlanetPanel, Gui::WindowArgs(Galaxy::Planet::InfectedPlanetId));
    for (const auto& [object, panel] : ObjectPanels)
        if (object == type) Show(panel);
}

void GameMenu::Show(std::string_view window, const Gui::WindowArgs& args) {
    if (_windows.FindWindow(window)) _windows.OpenWindow(window, args);
}

} // namespace Screens
