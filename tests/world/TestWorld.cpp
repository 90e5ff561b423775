#include "world/TestWorld.h"
#include "support/ProjectFolder.h"

#include "constructor/ship/CommonShip.h"
#include "database/ShipBuildQuery.h"
#include "engine/audio/Sound.h"
#include "engine/input/Input.h"
#include "engine/platform/Files.h"
#include "gui/Interface.h"
#include "gui/windows/GuiManager.h"
#include "services/audio/SoundPlayer.h"
#include "services/GameSettings.h"
#include "services/online/Advertisements.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "session/Serializer.h"
#include "world/game/messages/MessageSignals.h"
#include "world/game/time/GameTime.h"
#include "world/player/skills/Skills.h"
#include "world/states/StateMachine.h"
#include "world/WorldServices.h"

#include <stdexcept>

namespace {

Engine::Assets& ShippedAssets() {
    static Engine::Assets assets(ProjectFolder() + "/assets");
    return assets;
}

// What the program lists beside the world and the world stands on.
void AddSurroundings(Engine::Context& context) {
    using namespace Services;
    context.Add<GamePausedSignal>();
    context.Add<AppActivatedSignal>();
    context.Add<SceneBeforeUnloadSignal>();
    context.Add<ScenesChangedSignal>();
    context.Add<LocalizationChangedSignal>();
    context.Add<AdStatusChangedSignal>();
    context.Add<RewardedVideoCompletedSignal>();
    context.Add<Gui::WindowOpenedSignal>();
    context.Add<Gui::WindowClosedSignal>();
    context.Add<Gui::EscapeKeyPressedSignal>();
    context.Add<Game::GameStateChangedSignal>();
    context.Add<Game::ShowMessageSignal>();

    context.Add<Engine::Input>();
    context.Add<Engine::SoundCard>();
    context.Add<GameSettings>();
    context.Add<ResourceLocator>();
    context.Add<Localization>();
    context.Add<SoundPlayer>();
    context.Add<NoAdService, AdService>();
    context.Add<Advertisements>();
    context.Add<MessengerContext>();
    context.Add<Gui::Interface>();
    context.Add<Gui::GuiManager>();
}

} // namespace

void TestWorld::Calendar::Request(Receiver receiver) {
    ++Requests;
    Receive = std::move(receiver);
    Receive(Today);
}

TestWorld::TestWorld(GameDatabase::Database& database, int seed)
    : Database(Compose(database)),
      Session(_context),
      Resources(_context),
      Inventory(_context),
      Fleet(_context),
      Skills(_context),
      Research(_context) {
    NewGame(seed);
}

GameDatabase::Database& TestWorld::Compose(GameDatabase::Database& database) {
    _settings.Set("language", std::string("English"));
    _context.Refer(_clock);
    _context.Refer(_queue);
    _context.Refer(_settings);
    _context.Refer(ShippedAssets());
    _context.Refer<Calendar, Game::TimeSource>(_calendar);
    _context.Refer<GameDatabase::Database, Services::ContentSource>(database);
    AddSurroundings(_context);
    Session::AddSession(_context);
    Game::AddWorld(_context);
    _context.Initialize();
    return database;
}

void TestWorld::NewGame(int seed) {
    Session::Model::SaveGameData game;
    game.Game.Seed = seed;
    game.Game.StartTime = Engine::Time::UtcTicks();
    Load(Session::Serialize(game));
}

Common::Bytes TestWorld::Save() {
    Get<Session::SessionAboutToSaveSignal>().Fire();
    Get<Game::GameTime>().Save();
    return Session.Serialize();
}

void TestWorld::Load(const Common::Bytes& saved) {
    if (!Session.TryDeserialize({.GameId = 1}, saved)) throw std::invalid_argument("These bytes are no saved game");
}

void TestWorld::Tick(float seconds) {
    _clock.Advance(seconds);
    _context.Tick(_clock.Elapsed());
    _context.BetweenFrames();
}

void TestWorld::SetDate(int year, int month, int day, int hour) {
    _calendar.Today = {{Game::DateTime::FromDate(year, month, day).Ticks + hour * Game::TicksPerHour}};
    _calendar.Receive(_calendar.Today);
}

void TestWorld::PassHours(int hours) {
    Session->Game.SetGameStartTime(Session->Game.GameStartTime() - hours * Game::TicksPerHour);
}

Player::SharedShip TestWorld::AddShip(GameDatabase::SizeClass size) {
    return AddShip(*GameDatabase::ShipBuildQuery::PlayerShips(Database).Common().WithSizeClass(size, size).All().at(0));
}

Player::SharedShip TestWorld::AddShip(const GameDatabase::ShipBuild& build) {
    const auto ship = std::make_shared<Constructor::CommonShip>(build, Database);
    Fleet.Ships.Add(ship);
    return ship;
}

void TestWorld::Learn(Player::SkillType type, int nodes) {
    Skills.SetExperience(Player::Experience::FromLevel(Skills.Experience().Level() + nodes));
    for (const auto& node : Get<Player::Skills>().All())
        if (nodes > 0 && node.Type == type && Skills.TryAdd(node.Id)) --nodes;
    if (nodes > 0) throw std::invalid_argument("The skill graph has too few such nodes");
}
