#pragma once

#include "engine/Context.h"
#include "engine/MainThreadQueue.h"
#include "engine/platform/KeyValueStore.h"
#include "engine/Time.h"
#include "services/scenes/Messenger.h"
#include "session/SessionData.h"
#include "support/BuiltInContent.h"
#include "support/TemporaryFolder.h"
#include "world/game/time/TimeSource.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/fleet/PlayerInventory.h"
#include "world/player/PlayerResources.h"
#include "world/player/research/Research.h"
#include "world/player/skills/PlayerSkills.h"

#include <memory>

// A game under way, with every service that `Game::AddWorld` lists and without a screen. It begins at the home star
// with nothing, on a day without a holiday, and is the same in every run.
//
//     TestWorld world;                       // or over a `TextDatabase`
//     world.Resources.SetFuel(50);
//     world.Get<Player::MotherShip>().SetPosition(7);
//     world.SaveAndLoad();
class TestWorld {
    struct Calendar : Game::TimeSource {
        void Request(Receiver receiver) override;

        Answer Today{Game::DateTime::FromDate(2024, 7, 1)};
        Receiver Receive;
        int Requests = 0;
    };

    TemporaryFolder _folder;
    Engine::Time _clock;
    Engine::MainThreadQueue _queue;
    Engine::KeyValueStore _settings{_folder.Path / "settings.json"};
    Calendar _calendar;
    Engine::Context _context;
    Common::Subscriptions _listeners;

public:
    static constexpr int DefaultSeed = 12345;

    explicit TestWorld(GameDatabase::Database& database = ::Content(), int seed = DefaultSeed);

    template <class T> T& Get() { return _context.Get<T>(); }
    Engine::Context& Context() { return _context; }

    GameDatabase::Database& Database;
    Session::SessionData& Session;
    Player::PlayerResources& Resources;
    Player::PlayerInventory& Inventory;
    Player::PlayerFleet& Fleet;
    Player::PlayerSkills& Skills;
    Player::Research& Research;

    // Sessions
    void NewGame(int seed = DefaultSeed);
    Common::Bytes Save(); // Fleet and inventory copy themselves first, as in the game.
    void Load(const Common::Bytes& saved);
    void SaveAndLoad() { Load(Save()); }

    // Time
    void Tick(float seconds = 0.02f);                         // one frame of all services
    void SetDate(int year, int month, int day, int hour = 0); // The time service answers with it at once.
    void FailTimeRequests() { _calendar.Today.Error = "No network"; }
    int TimeRequests() const { return _calendar.Requests; }
    // Moves the game's start back. Purchases and defeats are stored in hours since then, so they get that much older.
    void PassHours(int hours);

    // The player
    Player::SharedShip AddShip(GameDatabase::SizeClass size); // the first common build of that size; not in the hangar
    Player::SharedShip AddShip(const GameDatabase::ShipBuild& build);
    void Learn(Player::SkillType type, int nodes = 1); // the first nodes of that type, with the experience for them

    // Counts a message of the messenger from now on.
    template <Services::EventType type> const int& Count() {
        const auto count = std::make_shared<int>();
        _listeners += Get<Services::MessengerContext>().AddListener<type>(Services::GameScene::StarMap,
                                                                          [count](auto&&...) { ++*count; });
        return *count;
    }

private:
    GameDatabase::Database& Compose(GameDatabase::Database& database);
};
