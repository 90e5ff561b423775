#include "world/states/StarMapState.h"

#include "gui/windows/GuiManager.h"
#include "services/audio/MusicPlayer.h"
#include "session/SessionData.h"
#include "world/encounters/Encounters.h"
#include "world/encounters/Occupants.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/markets/InventoryFactory.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"
#include "world/quests/enemies/QuestCombatModelFactory.h"
#include "world/quests/QuestManager.h"
#include "world/starmap/MapSignals.h"
#include "world/states/CampaignSignals.h"
#include "world/states/GameStates.h"

#include <utility>

using GameDatabase::Faction;
using Player::ViewMode;

namespace Game {
namespace {

constexpr int MostFuelWithoutAsking = 2;

} // namespace

StarMapState::StarMapState(Engine::Context& context)
    : GameState(context),
      _states(context),
      _windows(context),
      _music(context),
      _motherShip(context),
      _resources(context),
      _inventories(context),
      _session(context),
      _starMap(context),
      _encounters(context),
      _quests(context),
      _questEvents(context),
      _questBattles(context) {
    _subscriptions += context.Get<Quests::QuestActionRequiredSignal>().Subscribe([this] { UpdateQuests(); });
    _subscriptions += context.Get<StartBattleSignal>().Subscribe(
        [this](const auto& model, const auto& onCompleted) { StartBattle(model, onCompleted); });
    _subscriptions += context.Get<StartTravelSignal>().Subscribe([this](int star) { OnStartTravel(star); });
    _subscriptions += context.Get<RetreatSignal>().Subscribe([this] { Retreat(); });
    _subscriptions += context.Get<Session::PlayerPositionChangedSignal>().Subscribe([this](int) { OnArrived(); });
    _subscriptions += context.Get<Gui::EscapeKeyPressedSignal>().Subscribe([this] { OnEscapePressed(); });
    _subscriptions += context.Get<ExitSignal>().Subscribe([this] { LoadState(_states.CreateMainMenuState()); });
    ListenForScreens(context);
}

void StarMapState::ListenForScreens(Engine::Context& context) {
    _subscriptions += context.Get<StartExplorationSignal>().Subscribe(
        [this](const auto& planet) { LoadState(_states.CreateExplorationState(planet)); });
    _subscriptions +=
        context.Get<OpenSkillTreeSignal>().Subscribe([this] { LoadState(_states.CreateSkillTreeState()); });
    _subscriptions +=
        context.Get<OpenStarloreSignal>().Subscribe([this] { LoadStateAdditive(_states.CreateStarloreState()); });
    _subscriptions +=
        context.Get<OpenShipEditorSignal>().Subscribe([this](const auto& ship) { OnOpenShipEditor(ship); });
    _subscriptions += context.Get<OpenShopSignal>().Subscribe(
        [this](const auto& market, const auto& player) { OpenShop(market, player); });
    _subscriptions += context.Get<OpenWorkshopSignal>().Subscribe(
        [this](const Faction& faction, int level) { OpenWorkshop(faction, level); });
    _subscriptions += context.Get<OpenShipyardSignal>().Subscribe(
        [this](const Faction& faction, int level) { OpenShipyard(faction, level); });
}

void StarMapState::OnActivate() {
    _music.Play(Services::AudioTrackType::Game);
    if (!DesiredWindowOnActivate.empty()) _windows.OpenWindow(std::exchange(DesiredWindowOnActivate, {}));
    OnArrived();
}

void StarMapState::OnArrived() {
    _isGuardianCheckDue = true;
    UpdateQuests();
    CheckStarGuardian();
}

void StarMapState::Update(float) {
    if (_isQuestPostponed) UpdateQuests();
    CheckStarGuardian();
}

// A quest waits while the player answers another dialog, because its own could not open over that.
void StarMapState::UpdateQuests() {
    const bool isWaiting = IsActive() && _quests.ActionRequired();
    _isQuestPostponed = isWaiting && _windows.IsDialogOpen();
    if (isWaiting && !_isQuestPostponed) _quests.InvokeAction(*this);
}

// It waits until no quest has anything left to do, because a quest's next step may be to let the player pass.
void StarMapState::CheckStarGuardian() {
    if (!_isGuardianCheckDue || !IsActive() || _quests.IsBusy()) return;
    _isGuardianCheckDue = false;

    const Galaxy::Occupants occupants(_motherShip.Position(), _encounters);
    if (!occupants.IsAggressive()) return;

    Common::EngineLog().Log("Attacked by occupants");
    occupants.Attack();
}

void StarMapState::StartBattle(std::shared_ptr<CombatModel> model, CombatCompletedAction onCompleted) {
    const auto backToMap = [&states = _states] { return states.CreateStarMapState(); };
    LoadState(_states.CreateCombatState(std::move(model), std::move(onCompleted), backToMap));
}

// A short flight starts at once. The player is asked before a long one, one from the galaxy view, and one that the
// tank is too empty for. An empty tank is always enough for the next star.
void StarMapState::OnStartTravel(int destination) {
    const int fuel = _motherShip.CalculateRequiredFuel(_motherShip.Position(), destination);
    const bool lacksFuel = fuel > 1 && _resources.Fuel() < fuel;
    if (fuel <= MostFuelWithoutAsking && !lacksFuel && _motherShip.ViewMode() != ViewMode::GalaxyMap)
        return LoadStateAdditive(_states.CreateTravelState(destination));

    const auto onAnswer = [this, destination](Gui::WindowExitCode code) {
        if (code == Gui::WindowExitCode::Ok) LoadStateAdditive(_states.CreateTravelState(destination));
    };
    LoadStateAdditive(_states.CreateDialogState("FlightConfirmationDialog", Gui::WindowArgs(destination), onAnswer));
}

// Escape goes back one step: from an object's panel to the star's, from there to the star map, and then to the menu.
void StarMapState::OnEscapePressed() {
    if (!IsActive()) return;
    if (auto* overview = _windows.FindWindow("Information"); overview && !overview->IsVisible())
        return overview->Open({});
    if (_motherShip.ViewMode() != ViewMode::StarMap) return _motherShip.SetViewMode(ViewMode::StarMap);
    LoadState(_states.CreateMainMenuState());
}

void StarMapState::OnOpenShipEditor(const Player::SharedShip& ship) {
    if (IsActive()) DesiredWindowOnActivate = "ShipsPanel";
    LoadState(_states.CreateShipEditorState(ship, EditorMode::Game, shared_from_this()));
}

void StarMapState::OpenShop(const Player::SharedInventory& market, const Player::SharedInventory& player) {
    LoadStateAdditive(_states.CreateDialogState("MarketDialog", Gui::WindowArgs(market, player)));
}

} // namespace Game
