#include "main/random/RandomPlayer.h"

#include "database/Database.h"
#include "engine/platform/Files.h"
#include "main/Campaign.h"
#include "main/random/GameDescription.h"
#include "main/random/Shortcuts.h"
#include "services/GameSettings.h"
#include "services/saves/SaveStorage.h"
#include "services/scenes/SceneManager.h"
#include "services/text/Localization.h"
#include "session/Serializer.h"
#include "session/SessionData.h"
#include "world/battle/model/CombatModel.h"
#include "world/encounters/QuestEvent.h"
#include "world/game/saves/GameDataManager.h"
#include "world/starmap/camera/MapView.h"
#include "world/starmap/GalaxyMap.h"
#include "world/starmap/MapUnits.h"
#include "world/states/GameStates.h"

#include <gmock/gmock.h>
#include <SDL_keyboard.h>

using Common::RandomElement;
using Common::Vector2;
using Game::StateType;

namespace {

std::string ToText(Vector2 place) {
    return "(" + std::to_string(int(place.X)) + ", " + std::to_string(int(place.Y)) + ")";
}

std::string ToText(const Offer& offer) {
    return offer.Name + " " + ToText(offer.Place);
}

// The play time and the map's zoom are saved along with other changes, and are no reason to save by themselves.
Common::Bytes Essentials(TestPlayer& player) {
    const auto bytes = Session::Serialize(player.Get<Session::SessionData>()->Data());
    const auto copy = Session::Deserialize(bytes, player.Get<GameDatabase::Database>());
    if (!copy) return bytes;
    copy->Game.TotalPlayTime = 0;
    copy->StarMap.MapModeZoom = copy->StarMap.StarModeZoom = 0;
    return Session::Serialize(*copy);
}

// Closing the game in the middle of such a battle keeps what was won, as a surrender does.
bool IsLastStandWithWinnings(TestPlayer& player) {
    auto* battle = player.Get<Services::SceneManager>().Find(Services::GameScene::Combat);
    if (!battle) return false;
    const auto& model = battle->Get<Game::CombatModel>();
    return model.Rules.Rules->LootCondition == GameDatabase::RewardCondition::Always &&
           model.EnemyFleet.Count(Game::ShipStatus::Destroyed) > 0;
}

} // namespace

void RandomPlayer::Tap() {
    const auto offer = Choose(1, 0.2f, 1);
    const auto place = offer && _random.Percentage(97) ? offer->Place : AnyPlace();
    const int pointer = AnyPointer();
    Note("tap " + (offer && place == offer->Place ? ToText(*offer) : ToText(place)));
    Hand().Touch(pointer, true, place);
    Run(_random.Next(2));
    Hand().Touch(pointer, false, place);
    Run(1);
}

void RandomPlayer::TapRepeatedly() {
    const auto offer = Choose(1, 0, 0.3f);
    if (!offer) return;
    Note("tap repeatedly " + ToText(*offer));
    for (int taps = _random.Range(2, 5); taps > 0; --taps) {
        for (const bool down : {true, false}) Hand().Touch(Hands::Mouse, down, offer->Place);
        Run(_random.Next(3));
    }
    Run(1);
}

void RandomPlayer::TapTwoAtOnce() {
    const auto first = Choose(1, 0, 0.3f);
    const auto second = Choose(1, 0, 0.3f);
    if (!first || !second) return;
    Note("tap both " + ToText(*first) + " and " + ToText(*second));
    Hand().Touch(1, true, first->Place);
    Hand().Touch(2, true, second->Place);
    Run(1);
    Hand().Touch(1, false, first->Place);
    Run(_random.Next2(20));
    Hand().Touch(2, false, second->Place);
    Run(1);
}

// Stars are no controls, and a tap at random seldom hits one.
void RandomPlayer::TapStar() {
    auto* scene = Get<Services::SceneManager>().Find(Services::GameScene::StarMap);
    if (!scene) return;
    const auto view = scene->Get<Galaxy::GalaxyMap>().View();
    const auto stars = StarsAround(*this, 2);
    const auto star = stars[std::size_t(_random.Next(int(stars.size())))];
    const auto place = view.ToScreen(Galaxy::PositionOnMap(star));
    Note("tap star " + std::to_string(star.Id()) + " " + ToText(place));
    for (const bool down : {true, false}) Hand().Touch(Hands::Mouse, down, place);
    Run(1);
}

void RandomPlayer::Drag() {
    const auto from = Choose(0.3f, 0.1f, 1);
    const auto target = Choose(0.2f, 0, 1);
    if (!from) return;
    const auto to = target && _random.Percentage(80) ? target->Place : AnyPlace();
    const int pointer = AnyPointer(3);
    Note("drag " + ToText(*from) + " to " + ToText(to));
    Hand().Touch(pointer, true, from->Place);
    for (const float share : {0.1f, 0.5f, 1.0f}) {
        Run(1, 0.05f);
        Hand().Move(pointer, from->Place + (to - from->Place) * share);
    }
    Run(1);
    if (_random.Percentage(20)) Act(); // with the other hand
    Hand().Touch(pointer, false, to);
    Run(1);
}

void RandomPlayer::Pinch() {
    const auto surface = Choose(0, 0, 1);
    if (!surface) return;
    Note("pinch " + ToText(*surface));
    const auto spread = [&] { return surface->Place + Vector2{float(_random.Next2(400)), 0}; };
    Hand().Touch(1, true, surface->Place);
    Hand().Touch(2, true, spread());
    for (int i = 0; i < 3; ++i) {
        Run(1);
        Hand().Move(2, spread());
    }
    for (const int finger : {1, 2}) Hand().Touch(finger, false, surface->Place);
    Run(1);
}

void RandomPlayer::TurnWheel() {
    const auto offer = Choose(0.1f, 0, 1);
    if (!offer) return;
    const int notches = _random.Range(-8, 8);
    Note("turn the wheel by " + std::to_string(notches) + " over " + ToText(*offer));
    Hand().TurnWheel(float(notches), offer->Place);
    Run(1);
}

void RandomPlayer::Write() {
    static constexpr const char* Texts[] = {"",
                                            " ",
                                            "7",
                                            "9001*",
                                            "34 53 #",
                                            "-1",
                                            "99999999999999999999",
                                            "$",
                                            "$OK",
                                            "&x",
                                            "a|$b",
                                            "{0}{1",
                                            "%s%n",
                                            "../..",
                                            "<b>\"&\\",
                                            "<color=#f00>",
                                            "Ünï",
                                            "Звезда",
                                            "星🚀",
                                            "WWWWWWWWWWWWWWWWWWWWWWWWWWWWWW"};
    const auto field = Choose(0, 1, 0);
    if (!field) return;
    const std::string text = RandomElement(Texts, _random);
    Note("write '" + text + "' into " + ToText(*field));
    for (const bool down : {true, false}) Hand().Touch(Hands::Mouse, down, field->Place);
    Run(1);
    for (int letters = _random.Next2(40); letters > 0; --letters)
        for (const bool down : {true, false}) Hands::Key(SDL_SCANCODE_BACKSPACE, down);
    for (int times = 1 + _random.Next3(5); times > 0; --times) Hands::Type(text);
    if (_random.Percentage(50))
        for (const bool down : {true, false}) Hands::Key(SDL_SCANCODE_RETURN, down);
    Run(1);
}

void RandomPlayer::PressKey() {
    static constexpr SDL_Scancode MenuKeys[] = {SDL_SCANCODE_LEFT,   SDL_SCANCODE_RIGHT,  SDL_SCANCODE_UP,
                                                SDL_SCANCODE_DOWN,   SDL_SCANCODE_RETURN, SDL_SCANCODE_RETURN,
                                                SDL_SCANCODE_DELETE, SDL_SCANCODE_SPACE};
    const auto key = _random.Percentage(70) ? RandomElement(MenuKeys, _random)
                                            : SDL_Scancode(_random.Range(SDL_SCANCODE_A, SDL_SCANCODE_KP_0));
    Note(std::string("press ") + SDL_GetScancodeName(key));
    Hands::Key(key, true);
    Run(_random.Next(3));
    Hands::Key(key, false);
    Run(1);
}

void RandomPlayer::PressEscape() {
    Note("press Escape");
    for (const bool down : {true, false}) Hands::Key(SDL_SCANCODE_ESCAPE, down);
    Run(1);
}

void RandomPlayer::UsePad() {
    const int button = _random.Next(SDL_CONTROLLER_BUTTON_DPAD_RIGHT + 1);
    const int axis = _random.Next(SDL_CONTROLLER_AXIS_MAX);
    Note("use the pad's button " + std::to_string(button) + " and axis " + std::to_string(axis));
    Hands::PadButton(button, true);
    Hands::PadAxis(axis, _random.NextFloatSigned());
    Run(2);
    Hands::PadButton(button, false);
    Hands::PadAxis(axis, 0);
    Run(1);
}

void RandomPlayer::Fly() {
    static constexpr SDL_Scancode Keys[] = {SDL_SCANCODE_W, SDL_SCANCODE_W, SDL_SCANCODE_A,    SDL_SCANCODE_D,
                                            SDL_SCANCODE_1, SDL_SCANCODE_2, SDL_SCANCODE_3,    SDL_SCANCODE_4,
                                            SDL_SCANCODE_5, SDL_SCANCODE_6, SDL_SCANCODE_SPACE};
    using enum Services::GameScene;
    const auto& scenes = Get<Services::SceneManager>();
    if (!scenes.Find(Combat) && !scenes.Find(Exploration) && !scenes.Find(ConfigureControls)) return;
    Note("fly and fire");
    const auto aim = AnyPlace();
    for (const auto key : Keys) Hands::Key(key, _random.Percentage(50));
    Hand().RightButton(_random.Percentage(30), aim);
    Run(_random.Range(5, 40), 0.1f);
    Hand().RightButton(false, aim);
    for (const auto key : Keys) Hands::Key(key, false);
    Run(1);
}

void RandomPlayer::Idle() {
    Note("wait");
    Run(_random.Range(1, 30), 0.3f);
}

void RandomPlayer::LoseFocus() {
    const bool isPutAway = _random.Percentage(30);
    Note(isPutAway ? "put the game away" : "lose the focus");
    isPutAway ? Hands::Background(true) : Hands::Focus(false);
    Run(_random.Next(4));
    isPutAway ? Hands::Background(false) : Hands::Focus(true);
    Run(1);
}

void RandomPlayer::Resize() {
    static constexpr Vector2 Sizes[] = {{1600, 900}, {1024, 768}, {1600, 720}, {640, 360}, {1280, 400}, {700, 700}};
    const auto size = RandomElement(Sizes, _random);
    Note("resize to " + ToText(size));
    Program().Window().Resize(int(size.X), int(size.Y));
    Run(1);
    Program().Frames().Draw();
}

void RandomPlayer::ChangeLanguage() {
    auto& texts = Get<Services::Localization>();
    const auto language = RandomElement(texts.LoadLocalizationList(), _random).Folder;
    Note("speak " + language);
    Get<Services::GameSettings>().Language = language;
    texts.Initialize(language, &Get<GameDatabase::Database>(), false);
    Get<Game::ReloadUiSignal>().Fire();
    Run(1);
}

void RandomPlayer::MoveClock() {
    const int hours = _random.Range(-10, 60);
    Note("move the clock by " + std::to_string(hours) + " hours");
    _now += std::chrono::hours(hours);
    const std::chrono::year_month_day today(std::chrono::floor<std::chrono::days>(_now));
    SetDate(int(today.year()), int(unsigned(today.month())), int(unsigned(today.day())));
    Run(1);
}

void RandomPlayer::TakeShortcut() {
    static constexpr struct {
        StateType State;
        int Chance; // in percent
        const char* Name;
        void (*Take)(TestPlayer&, Common::Random&);
    } Shortcuts[] = {{StateType::StarMap, 10, "change the fuel", ChangeFuel},
                     {StateType::StarMap, 20, "visit a planet", VisitPlanet},
                     {StateType::StarMap, 25, "follow a quest", FollowQuest},
                     {StateType::StarMap, 100, "visit a distant star", VisitDistantStar},
                     {StateType::Combat, 30, "sink the enemy fleet", SinkEnemyFleet},
                     {StateType::Exploration, 100, "approach an objective", ApproachObjective}};
    for (const auto& shortcut : Shortcuts) {
        if (shortcut.State != StateOf(*this) || !_random.Percentage(shortcut.Chance)) continue;
        Note(shortcut.Name);
        shortcut.Take(*this, _random);
        return Run(10, 0.3f);
    }
}

void RandomPlayer::ShowFrame() {
    Note("draw");
    Program().Step(1.0f / 60);
}

// The window may be closed at any moment. The loaded game is looked at before its first tick changes it.
void RandomPlayer::Restart() {
    Note("quit and start again");
    const bool isStarted = Get<Session::SessionData>().IsGameStarted();
    if (IsLastStandWithWinnings(*this)) Get<Game::StateMachine>().Clear(); // It pays them, as the program's end would.
    // Quests look at their goals every ten seconds, and at a start. So they do it now too, or one could move on
    // meanwhile.
    if (isStarted) Get<Quests::QuestEventSignal>().Fire({Quests::QuestEventType::OccupantsDefeated});
    const auto played = isStarted ? DescribeGame(*this) : "";
    const auto quests = DescribeQuests(*this);
    Get<Game::GameDataManager>().SaveSession();
    const auto saved = Essentials(*this);
    Quit();

    StartProgram();
    const auto onLoaded = Get<Session::SessionDataLoadedSignal>().Subscribe([&] {
        if (!isStarted) return;
        EXPECT_TRUE(Essentials(*this) == saved) << "The file holds another game";
    });
    const auto onCreated = Get<Session::SessionCreatedSignal>().Subscribe([&] {
        if (!isStarted) return;
        EXPECT_EQ(played, DescribeGame(*this));
        EXPECT_THAT(DescribeQuests(*this),
                    testing::IsSupersetOf(quests)); // A start may bring new ones, as on a holiday.
    });
    AwaitMenu();
}

// The player comes back to whatever the game had saved by itself.
void RandomPlayer::Kill() {
    Note("kill the game and start again");
    auto& storage = Get<Services::SaveStorage>();
    storage.FinishSaving();
    const auto file = storage.MainFile();
    const auto saved = Engine::ReadFile(file);
    Quit();
    if (saved)
        Engine::WriteFile(file, *saved);
    else
        std::filesystem::remove(file);
    StartProgram();
    AwaitMenu();
}

void RandomPlayer::AwaitMenu() {
    while (StateOf(*this) == StateType::Initialization) Program().Frames().Step(0, Engine::FrameLoop::Drawing::Off);
    Run(3, 0.1f);
}
