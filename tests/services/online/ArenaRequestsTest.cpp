#include "services/online/ArenaRequests.h"
#include "services/ServicesContext.h"
#include "support/LoopbackServer.h"

#include <gtest/gtest.h>

#include <dlfcn.h>
#include <netdb.h>
#include <unistd.h>

#include <atomic>
#include <chrono>

using namespace Services;

namespace {

const std::string HangingName = "hanging.test";
std::atomic<bool> isLookingUp = false;

} // namespace

// Stands before the system's own, which the other names get.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** result) {
    static const auto system = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    if (!name || name != HangingName) return system(name, service, hints, result);
    isLookingUp = true;
    sleep(10);
    return EAI_AGAIN;
}

namespace {

// Answers each request with the form that it got.
std::string Echo(const std::string& request, const std::string& form) {
    std::string status = "200 OK";
    if (request.starts_with("POST /game/old/")) status = "301 Moved\r\nLocation: /new";
    if (request.starts_with("POST /game/sold/")) status = "307 Moved\r\nLocation: http://localhost:1/new";
    return LoopbackServer::Response(request + " " + form, status);
}

class ArenaRequestsTest : public testing::Test {
protected:
    ArenaRequestsTest() {
        _context.Add<Engine::Http>();
        _context.Add<ArenaRequests>();
        _context.Get<GameSettings>().ArenaServer = _server.Address;
    }

    template <class Request> std::string Ask(Request request) {
        std::string answer;
        request([&](const Engine::Http::Answer& got) { answer = got ? got.Body : "error: " + got.Error; });
        for (int i = 0; i < 500 && answer.empty(); ++i) {
            _context.Queue.Run();
            usleep(10000);
        }
        return answer;
    }

    LoopbackServer _server{Echo};
    ServicesContext _context;
};

TEST_F(ArenaRequestsTest, SendsTheFormsThatTheServerKnows) {
    auto& arena = _context.Get<ArenaRequests>();
    const auto page = std::string("POST /game/arena_v2.php ");
    EXPECT_EQ(Ask([&](auto receive) { arena.GetPlayerInfo("G:1 2", receive); }), page + "find=&usr=G%253A1%25202");
    EXPECT_EQ(Ask([&](auto receive) { arena.FindOpponent("G:1", 9, receive); }),
              page + "match=&usr=G%3A1&r=9&v=113012");
    EXPECT_EQ(Ask([&](auto receive) { arena.RegisterPlayer("G:1", "Ann & Bo", 3, 4, "fleet", receive); }),
              page + "upd=&usr=G%3A1&n=Ann%20%26%20Bo&r=3&air=4&v=113012&f=fleet");
    EXPECT_EQ(Ask([&](auto receive) { arena.UpdateStats("G:1", 7, -1, receive); }),
              page + "result=&usr=G%3A1&id=7&w=-1");
    EXPECT_EQ(Ask([&](auto receive) { arena.RegisterPlayer("", "", 0, 0, std::string(16385, 'x'), receive); }),
              "error: serialized fleet data is too long - 16385");
}

TEST_F(ArenaRequestsTest, FollowsAServerThatHasMoved) {
    _context.Get<GameSettings>().ArenaServer = _server.Address + "/old";
    EXPECT_EQ(Ask([&](auto receive) { _context.Get<ArenaRequests>().GetPlayerInfo("1", receive); }),
              "POST /new find=&usr=1");
}

TEST_F(ArenaRequestsTest, NeverSendsThePlayersIdToAnotherHost) {
    _context.Get<GameSettings>().ArenaServer = _server.Address + "/sold";
    EXPECT_EQ(Ask([&](auto receive) { _context.Get<ArenaRequests>().GetPlayerInfo("1", receive); }),
              "error: The server sends on to another host");
}

TEST_F(ArenaRequestsTest, ANameServerThatHangsDoesNotKeepTheProgramFromEnding) {
    const auto start = std::chrono::steady_clock::now();
    {
        ServicesContext context;
        context.Add<Engine::Http>();
        context.Get<Engine::Http>().Get("http://" + HangingName, [](const auto&) { FAIL() << "It was found"; });
        for (int i = 0; i < 500 && !isLookingUp; ++i) usleep(10000);
        ASSERT_TRUE(isLookingUp);
    }
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(2));
}

TEST_F(ArenaRequestsTest, FailsCleanly) {
    auto& arena = _context.Get<ArenaRequests>();
    auto& settings = _context.Get<GameSettings>();
    for (const auto* server : {"", "http://127.0.0.1:1", "file:///etc"}) {
        settings.ArenaServer = std::string(server);
        EXPECT_TRUE(Ask([&](auto receive) { arena.GetFleet(1, receive); }).starts_with("error: ")) << server;
    }
}

} // namespace
