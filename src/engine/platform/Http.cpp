#include "engine/platform/Http.h"

#include "common/Trace.h"
#include "engine/Context.h"
#include "engine/MainThreadQueue.h"

#include <curl/curl.h>

namespace Engine {
namespace {

constexpr std::size_t LargestAnswer = 16 << 20;

std::size_t Collect(char* bytes, std::size_t, std::size_t count, void* body) {
    auto& text = *static_cast<std::string*>(body);
    if (text.size() + count > LargestAnswer) return 0;
    text.append(bytes, count);
    return count;
}

int StopWhenEnding(void* isEnding, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    return *static_cast<std::atomic<bool>*>(isEnding) ? 1 : 0;
}

} // namespace

Http::Http(Context& context) : _mainThread(context) {
    static const auto started = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (started != CURLE_OK) Common::EngineLog().LogError("No web server can be reached");
}

Http::~Http() {
    {
        const std::scoped_lock lock(_mutex);
        *_isEnding = true;
    }
    _wake.notify_one();
    if (_thread.joinable()) _thread.join();
}

std::string Http::Escape(std::string_view text) {
    std::string result;
    for (const unsigned char letter : text) {
        if (std::isalnum(letter) || letter == '-' || letter == '.' || letter == '_' || letter == '~') {
            result += static_cast<char>(letter);
        } else {
            result += '%';
            result += "0123456789ABCDEF"[letter >> 4];
            result += "0123456789ABCDEF"[letter & 15];
        }
    }
    return result;
}

void Http::Post(std::string address, const Form& form, Receiver receiver) {
    std::string text;
    for (const auto& [name, value] : form) text += (text.empty() ? "" : "&") + Escape(name) + "=" + Escape(value);
    Send({std::move(address), std::move(text), std::move(receiver)});
}

void Http::Send(Request request) {
    const std::scoped_lock lock(_mutex);
    _requests.push_back(std::move(request));
    if (!_thread.joinable()) _thread = std::thread([this] { Work(); });
    _wake.notify_one();
}

void Http::Work() {
    for (;;) {
        std::unique_lock lock(_mutex);
        _wake.wait(lock, [this] { return *_isEnding || !_requests.empty(); });
        if (*_isEnding) return;
        auto request = std::move(_requests.front());
        _requests.pop_front();
        lock.unlock();
        _mainThread.Enqueue([answer = Perform(request), receive = std::move(request.Receive), isEnding = _isEnding] {
            if (!*isEnding) receive(answer);
        });
    }
}

Http::Answer Http::Perform(const Request& request) {
    const std::unique_ptr<CURL, void (*)(CURL*)> handle(curl_easy_init(), curl_easy_cleanup);
    auto* curl = handle.get();
    if (!curl) return {.Body = "", .Error = "No request can be made"};

    Answer answer;
    curl_easy_setopt(curl, CURLOPT_URL, request.Address.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(curl, CURLOPT_POSTREDIR, long{CURL_REDIR_POST_301 | CURL_REDIR_POST_302}); // the form goes along
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, 15L);
    curl_easy_setopt(curl, CURLOPT_TIMEOUT, 60L);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, Collect);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &answer.Body);
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, StopWhenEnding);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, _isEnding.get());
    if (request.Form) {
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request.Form->c_str());
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.Form->size()));
    }
    if (const auto result = curl_easy_perform(curl); result != CURLE_OK) answer.Error = curl_easy_strerror(result);
    return answer;
}

} // namespace Engine
