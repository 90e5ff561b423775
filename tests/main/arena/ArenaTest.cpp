#include "common/streams/Base64.h"
#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "engine/platform/Compression.h"
#include "main/Campaign.h"
#include "services/GameSettings.h"
#include "services/online/Account.h"
#include "services/online/Advertisements.h"
#include "services/text/Localization.h"
#include "session/SessionData.h"
#include "session/ShipData.h"
#include "support/ExpectedErrors.h"
#include "support/LoopbackServer.h"
#include "support/RecordingLog.h"
#include "world/arena/OfflineMultiplayer.h"
#include "world/galaxy/stars/StarObjects.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/PlayerResources.h"
#include "world/starmap/MapSignals.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <map>
#include <mutex>

using Game::ArenaStatus;
using Session::Model::ShipInfo;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

std::string FleetText(const std::vector<ShipInfo>& ships) {
    Common::ByteWriter writer;
    writer.WriteInt(4);
    writer.WriteList(ships, Session::WriteShipData);
    return Common::ToBase64(Engine::Compress(writer.Written()));
}

class ArenaTest : public testing::Test, public TestPlayer {
protected:
    ArenaTest() : TestPlayer(Displays[2]) { StartCampaign(*this); }

    Game::OfflineMultiplayer& Arena() { return Get<Game::OfflineMultiplayer>(); }
    Player::PlayerResources& Resources() { return Get<Player::PlayerResources>(); }

    void Enter() {
        Get<Services::MessengerContext>().Broadcast<Services::EventType::ArrivedToObject>(
            Galaxy::StarObjectType::Arena);
        Wait(0.5f);
    }
};

TEST_F(ArenaTest, IsPlayedOnTheDeviceWhileNoServerIsSet) {
    Enter();
    Look("Arena");
    Click("Training");
    Click("Fight");
    WinBattle(*this);
    WaitFor(*this, Game::StateType::StarMap);
    EXPECT_EQ(Arena().AvailableBattles(), 10);
    EXPECT_EQ(Resources().Tokens(), 0);

    Enter();
    Click("FindOpponent");
    Click("Shop");
    Press(SDL_SCANCODE_ESCAPE);
    Look("ArenaFight");
    Click("Fight"); // The opponent has waited, since the ticket is spent.
    WinBattle(*this);
    WaitFor(*this, Game::StateType::StarMap);
    EXPECT_EQ(Resources().Tokens(), 1);

    Quit();
    Start();
    Click("ContinueGame");
    WaitFor(*this, Game::StateType::StarMap);
    Enter();
    EXPECT_EQ(Arena().LocalPlayer().Rating, 200);
    EXPECT_NE(Find("9 tickets left"), nullptr);
    Click("Shop");
    EXPECT_EQ(Find("FindOpponent"), nullptr);
    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_NE(Find("FindOpponent"), nullptr);
    Click("Shop"); // The game may end while the store waits to bring the arena back.
}

TEST_F(ArenaTest, NeedsAnAccountAFleetAndTickets) {
    Get<Services::Account>().SignOut();
    Enter();
    EXPECT_NE(Find("???"), nullptr);
    Click("SignIn");
    for (int i = 0; i < 10; ++i) {
        Click("FindOpponent");
        Click("CancelFight");
    }
    EXPECT_EQ(Find("FindOpponent"), nullptr);
    Get<Services::Localization>().Initialize("German", nullptr, true);
    Resources().SetStars(10);
    Click("BuyTickets");
    Look("ArenaWithoutTickets");
    EXPECT_EQ(Arena().AvailableBattles(), 0);

    Click("Back");
    Get<Services::RewardedVideoCompletedSignal>().Fire();
    EXPECT_EQ(Arena().AvailableBattles(), 0);
    Enter();
    Get<Services::RewardedVideoCompletedSignal>().Fire();
    EXPECT_EQ(Arena().AvailableBattles(), 1);
    Resources().SetStars(11);
    Click("FindOpponent");
    Click("CancelFight");
    Click("BuyTickets");
    EXPECT_EQ(Arena().AvailableBattles(), 10);
    EXPECT_EQ(Resources().Stars(), Common::Money(1));

    Get<Player::PlayerFleet>().GetAllHangarShips().at(0)->Components.Assign(Constructor::SharedComponents());
    Get<Services::Localization>().Initialize("Russian", nullptr, true);
    Enter();
    Look("ArenaNotAllowed");
    EXPECT_NE(Find("NotAllowed"), nullptr);
    EXPECT_NE(Find("ChangeFleet"), nullptr);
}

class ArenaServerTest : public ArenaTest {
protected:
    ArenaServerTest() { Get<Services::GameSettings>().ArenaServer = _server.Address; }

    static std::string Ok(const std::string& body) { return LoopbackServer::Response(body); }
    ShipInfo OwnShip() { return ShipInfo::From(*Arena().LocalPlayer().Fleet.at(0)); }

    // The server answers soundly, but for one request.
    void Serve(const std::string& request = "", const std::string& response = "") {
        const std::scoped_lock lock(_mutex);
        _responses = {{"find", Ok("")},
                      {"upd", Ok("100\n500\n0\n86400")},
                      {"time", Ok("86400\n")},
                      {"match", Ok("7\r\n2500\r\nAnn")},
                      {"fleet", Ok(FleetText({OwnShip()}))},
                      {"result", Ok("345")}};
        _responses[request] = response;
    }
    void AwaitServer() {
        while (Arena().Status() == ArenaStatus::Connecting) {
            usleep(1000);
            Frames(1);
        }
    }
    void Search() {
        Arena().UpdateStatus();
        AwaitServer();
        Arena().FindOpponent();
        AwaitServer();
    }

    std::mutex _mutex; // The server is silent while a test holds it.
    std::map<std::string, std::string> _responses;
    std::vector<std::string> _forms;
    LoopbackServer _server{[this](const std::string&, const std::string& form) {
        const std::scoped_lock lock(_mutex);
        _forms.push_back(form);
        return _responses[form.substr(0, form.find('='))];
    }};
};

TEST_F(ArenaServerTest, AFightTakesSixRequestsOverHttp) {
    Serve();
    Enter();
    AwaitServer();
    Click("FindOpponent");
    AwaitServer();
    Wait(0.5f);
    EXPECT_NE(Find("Ann"), nullptr);
    Click("Fight");
    WinBattle(*this);
    AwaitServer();
    EXPECT_EQ(Arena().LocalPlayer().Rating, 345);
    EXPECT_EQ(Resources().Tokens(), 3);

    const std::scoped_lock lock(_mutex);
    EXPECT_THAT(_forms, testing::ElementsAre(StartsWith("find="), HasSubstr("&n=Pilot%20"), StartsWith("time="),
                                             StartsWith("match="), "fleet=&id=7", testing::EndsWith("&id=7&w=1")));
}

TEST_F(ArenaServerTest, AHostileAnswerEndsInOneLineOfTheLog) {
    auto unarmed = OwnShip();
    unarmed.Components.clear();
    const auto bomb = Common::ToBase64(Engine::Compress(Common::Bytes(8 << 20)));
    const struct {
        std::string Request, Response, Logged;
    } cases[] = {
        {"find", LoopbackServer::Response("", "500 Error"), "LoadPlayerInfo: "},
        {"find", Ok("100\n5\n0"), "CreatePlayer.Failed: 100 5 0"},
        {"find", Ok(std::string(1 << 20, '9')), "CreatePlayer.Failed: 999"},
        {"upd", "HTTP/1.1 200 OK\r\nContent-Length: 99\r\n\r\n100", "RegisterPlayer: "},
        {"time", Ok("9223372036854775807"), "CheckAvailableBattles.Failed: "},
        {"match", "", "FindOpponent: "},
        {"match", Ok("<html>\n\n"), "CreateOpponent.Failed: "},
        {"fleet", Ok(std::string(17 << 20, 'A')), "LoadFleet: "},
        {"fleet", Ok("<html>"), "Fleet deserialization failed - "},
        {"fleet", Ok(FleetText({OwnShip()}).substr(0, 60)), "Fleet deserialization failed - "},
        {"fleet", Ok(bomb), "Fleet deserialization failed - "},
        {"fleet", Ok(FleetText({unarmed, {.Id = 987654}})), "TryLoadEnemyFleet: fleet is empty - 7"},
    };
    Serve();
    Enter();
    AwaitServer();
    for (const auto& hostile : cases) {
        SCOPED_TRACE(hostile.Logged);
        Serve(hostile.Request, hostile.Response);
        RecordingLog log;
        Search();
        auto lines = log.Take();
        if (lines.starts_with("SerializeFleet")) lines.erase(0, lines.find('\n') + 1);
        EXPECT_THAT(lines, StartsWith(hostile.Logged));
        EXPECT_EQ(std::ranges::count(lines, '\n'), 1) << lines;
        EXPECT_LT(lines.size(), 300u);
        EXPECT_NE(Find("Retry"), nullptr);
        EXPECT_EQ(Arena().AvailableBattles(), 10);
    }
}

TEST_F(ArenaServerTest, AShipWithStackedPartsStaysOutOfTheFight) {
    auto stacked = OwnShip();
    stacked.Components.resize(5000, stacked.Components.back());
    Serve("fleet", Ok(FleetText({stacked, OwnShip()})));
    std::size_t ships = 0;
    const auto loaded = Get<Game::EnemyFleetLoadedSignal>().Subscribe(
        [&](const Game::ArenaPlayer& enemy) { ships = enemy.Fleet.size(); });
    const ExpectedErrors errors{"Invalid component"};
    Enter();
    AwaitServer();
    Search();
    EXPECT_EQ(ships, 1u);
}

TEST_F(ArenaServerTest, TheWindowIsLeftWhileTheServerIsSilent) {
    Serve();
    std::unique_lock silence(_mutex);
    Enter();
    EXPECT_NE(Find("Waiter"), nullptr);
    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_EQ(Find("Waiter"), nullptr);
    silence.unlock();
    AwaitServer();
    EXPECT_EQ(Arena().Status(), ArenaStatus::Ready);
}

} // namespace
