#include "main/robot/Captain.h"

#include "engine/Context.h"
#include "engine/FrameLoop.h"
#include "gui/windows/GuiManager.h"
#include "services/GameSettings.h"
#include "session/SessionData.h"
#include "world/battle/BattleSeed.h"
#include "world/encounters/Encounters.h"
#include "world/encounters/Occupants.h"
#include "world/galaxy/stars/Star.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/quests/QuestManager.h"
#include "world/starmap/MapSignals.h"
#include "world/states/CampaignSignals.h"
#include "world/states/StateMachine.h"

#include <stdexcept>

namespace Robot {
namespace {

using Game::StateType;

constexpr float FrameTime = 0.25f; // seconds
constexpr int QuietFrames = 3;     // after which nothing more is to be expected
constexpr int MostFramesToSettle = 2000;
constexpr int MostTurnsWithoutVictory = 100;
constexpr int SeedsOfCampaign = 10000; // for its battles

struct Stranded : std::runtime_error {
    using std::runtime_error::runtime_error;
};

} // namespace

Captain::Captain(Engine::Context& game, Clock& clock, int seed) : _game(game), _clock(clock), _seed(seed) {}

Report Captain::Play(int mostBattles) {
    try {
        StartGame();
        while (std::ssize(_report.Battles) < mostBattles && !_journal.HasReachedEnding()) TakeTurn();
    } catch (const Stranded& reason) {
        _report.Stranded = reason.what();
    }
    _report.HasReachedEnding = _journal.HasReachedEnding();
    _report.Hours = _clock.Hours();
    return _report;
}

void Captain::StartGame() {
    _game.Get<Services::GameSettings>().SoundVolume = 0;
    _game.Get<Services::GameSettings>().MusicVolume = 0;
    _game.Get<Session::SessionData>().SetNextSeed(_seed);
    _game.Get<Game::BattleSeed>().Value = _seed * SeedsOfCampaign;
    _game.Get<Engine::FrameLoop>().Draw(); // The controls learn the size of the screen from the canvas.
    for (int frame = 0; frame < 2 * QuietFrames; ++frame) Frame();
    _game.Get<Game::StartGameSignal>().Fire();
    Settle();
}

void Captain::TakeTurn() {
    if (++_turnsSinceVictory > MostTurnsWithoutVictory) throw Stranded("it finds no battle that it can win");
    _student.Learn();
    _student.Research();
    _fitter.Refit();
    _buyer.Trade();
    if (!_journal.TryTakeWork()) Travel();
    Settle();
}

void Captain::Travel() {
    auto goal = _buyer.MarketWorthAVisit();
    if (!goal) goal = _journal.Target();
    auto step = _navigator.StepToward(goal ? *goal : _navigator.Explore());
    if (!step || _navigator.IsOutmatched()) _isLookingForBattle = true;
    if (_isLookingForBattle) step = _navigator.StepToEasierBattle();
    if (!step) throw Stranded("no star is open to it");

    const auto here = _game.Get<Player::MotherShip>().CurrentStar();
    if (*step == here.Id()) {
        _navigator.Shun(here.Id()); // They may only want to talk.
        return Galaxy::Occupants(here.Id(), _game.Get<Galaxy::Encounters>()).Attack();
    }
    FlyTo(*step);
    if (goal == step && _game.Get<Player::MotherShip>().Position() == *step &&
        _game.Get<Quests::QuestManager>().IsQuestObjective(*step))
        _journal.OnSetback(*step); // The quest wants more than a visit.
}

void Captain::FlyTo(int starId) {
    ++_report.Flights;
    _report.FlightsWithoutFuel += _game.Get<Player::MotherShip>().IsOutOfFuel();
    _game.Get<Game::StartTravelSignal>().Fire(starId);
    Settle();
}

// It deals with dialogs, flights and battles until the star map is left in peace.
void Captain::Settle() {
    auto& windows = _game.Get<Gui::GuiManager>();
    for (int frames = 0, quiet = 0; quiet < QuietFrames; ++frames) {
        const auto state = _game.Get<Game::StateMachine>().ActiveState();
        if (frames > MostFramesToSettle) throw Stranded("it can't leave the state " + std::string(ToString(state)));

        const bool isQuiet =
            state == StateType::StarMap && !windows.IsDialogOpen() && !_game.Get<Quests::QuestManager>().IsBusy();
        quiet = isQuiet ? quiet + 1 : 0;
        if (auto* question = windows.FindWindow("FlightConfirmationDialog"); question && question->IsVisible())
            question->Close(Gui::WindowExitCode::Ok);
        else if (state == StateType::Quest)
            _journal.Answer();
        else if (state == StateType::Combat && _pilot.IsBattleReady())
            Fight();
        else if (state == StateType::Dialog)
            windows.Escape(); // A quest has opened a shop or a shipyard.
        else if (!isQuiet)
            windows.CloseAllWindows([](const auto& window) { return window.Class() == Gui::WindowClass::ModalDialog; });
        Frame();
    }
    _journal.EndTalk();
}

void Captain::Fight() {
    const auto star = _game.Get<Player::MotherShip>().CurrentStar();
    auto battle = _pilot.Fight();
    battle.Level = star.Level();
    battle.Credits = _game.Get<Player::PlayerResources>().Money().Amount();
    battle.CommanderLevel = _game.Get<Player::PlayerSkills>().Experience().Level();
    battle.Story = _journal.StoryQuest();
    _report.Battles.push_back(battle);
    ++*_game.Get<Game::BattleSeed>().Value;

    _isLookingForBattle = false;
    if (battle.IsWon) {
        _turnsSinceVictory = 0;
        _navigator.OnVictory();
    } else {
        _navigator.OnDefeat(star.Id());
        _journal.OnSetback(star.Id());
    }
}

void Captain::Frame() {
    _clock.Frame(_game.Get<Engine::FrameLoop>(), FrameTime);
}

} // namespace Robot
