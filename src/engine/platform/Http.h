#pragma once

#include "engine/Service.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <thread>
#include <utility>
#include <vector>

namespace Engine {

class MainThreadQueue;

// Asks web servers, one request after another on a thread of its own. Answers arrive on the main thread.
class Http : public Service {
public:
    struct Answer {
        std::string Body;
        std::string Error; // empty when the server has answered with success
        explicit operator bool() const { return Error.empty(); }
    };
    using Receiver = std::function<void(const Answer&)>;
    using Form = std::vector<std::pair<std::string, std::string>>;

    explicit Http(Context& context);
    ~Http() override; // breaks off what is under way; no answer arrives any more

    void Get(std::string address, Receiver receiver) { Send({std::move(address), std::nullopt, std::move(receiver)}); }
    void Post(std::string address, const Form& form, Receiver receiver);

    // As it may stand in an address or a form.
    static std::string Escape(std::string_view text);

private:
    struct Request {
        std::string Address;
        std::optional<std::string> Form; // none: the page is only read
        Receiver Receive;
    };

    void Send(Request request);
    void Work();
    Answer Perform(Request request);

    MainThreadQueue& _mainThread;
    std::mutex _mutex;
    std::condition_variable _wake;
    std::deque<Request> _requests;
    std::unique_ptr<void, std::function<void(void*)>> _transfers; // of libcurl
    std::shared_ptr<std::atomic<bool>> _isEnding = std::make_shared<std::atomic<bool>>(false);
    std::thread _thread; // started by the first request
};

} // namespace Engine
