#pragma once

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <stdexcept>
#include <string>
#include <thread>

// A web server on the loopback address. Its handler runs on the server's own thread. It gets the request's first words
// ("POST /page") and the form, and gives the bytes to send back.
class LoopbackServer {
public:
    using Handler = std::function<std::string(const std::string& request, const std::string& form)>;

    explicit LoopbackServer(Handler handler) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t length = sizeof address;
        if (bind(_socket, reinterpret_cast<sockaddr*>(&address), length) != 0 || listen(_socket, 4) != 0)
            throw std::runtime_error("The test's server can't start");
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &length);
        Address = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/game";
        _thread = std::thread([this, handler] { Serve(handler); });
    }
    ~LoopbackServer() {
        shutdown(_socket, SHUT_RDWR);
        _thread.join();
        close(_socket);
    }

    static std::string Response(const std::string& body, const std::string& status = "200 OK") {
        return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    }

    std::string Address;

private:
    void Serve(const Handler& handler) {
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
            if (end == std::string::npos) continue;
            const auto answer = handler(request.substr(0, request.find(" HTTP")), request.substr(end + 4));
            send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
        }
    }

    int _socket = socket(AF_INET, SOCK_STREAM, 0);
    std::thread _thread;
};
