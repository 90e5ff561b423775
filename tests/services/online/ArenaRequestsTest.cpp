#include "services/online/ArenaRequests.h"
#include "services/ServicesContext.h"

#include <gtest/gtest.h>

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

using namespace Services;

namespace {

// Answers each request with the form that it got.
class EchoServer {
public:
    EchoServer() {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t length = sizeof address;
        if (bind(_socket, reinterpret_cast<sockaddr*>(&address), length) != 0 || listen(_socket, 4) != 0)
            throw std::runtime_error("The test's server can't start");
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &length);
        Address = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/game";
        _thread = std::thread([this] { Serve(); });
    }
    ~EchoServer() {
        shutdown(_socket, SHUT_RDWR);
        _thread.join();
        close(_socket);
    }

    std::string Address;

private:
    void Serve() {
        for (int client; (client = accept(_socket, nullptr, nullptr)) >= 0; close(client)) {
            std::string request;
            char buffer[4096];
            std::size_t end = std::string::npos, length = 0;
            while (end == std::string::npos || request.size() < end + 4 + length) {
                const auto count = recv(client, buffer, sizeof buffer, 0);
                if (count <= 0) break;
                request.append(buffer, static_cast<std::size_t>(count));
                end = request.find("\r\n\r\n");
                if (const auto field = request.find("Content-Length: "); field != std::string::npos)
                    length = std::stoul(request.substr(field + 16));
            }
            const auto body = request.substr(0, request.find(" HTTP")) + " " + request.substr(end + 4);
            const std::string status = body.starts_with("POST /game/old/") ? "301 Moved\r\nLocation: /new" : "200 OK";
            const auto answer =
                "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
            send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
        }
    }

    int _socket = socket(AF_INET, SOCK_STREAM, 0);
    std::thread _thread;
};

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

    EchoServer _server;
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

TEST_F(ArenaRequestsTest, FailsCleanly) {
    auto& arena = _context.Get<ArenaRequests>();
    auto& settings = _context.Get<GameSettings>();
    for (const auto* server : {"", "http://127.0.0.1:1", "file:///etc"}) {
        settings.ArenaServer = std::string(server);
        EXPECT_TRUE(Ask([&](auto receive) { arena.GetFleet(1, receive); }).starts_with("error: ")) << server;
    }
}

} // namespace
