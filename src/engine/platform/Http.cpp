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

// Waits for the answer, or until somebody wakes the transfers at the program's end.
CURLcode Transfer(CURLM* transfers, CURL* request, const std::atomic<bool>& isEnding) {
    curl_multi_add_handle(transfers, request);
    for (int running = 1; running && !isEnding;) {
        curl_multi_perform(transfers, &running);
        if (running) curl_multi_poll(transfers, nullptr, 0, 1000, nullptr);
    }
    int left;
    const auto* end = curl_multi_info_read(transfers, &left);
    const auto result = end ? end->data.result : CURLE_ABORTED_BY_CALLBACK;
    curl_multi_remove_handle(transfers, request);
    return result;
}

std::string PartOf(const std::string& address, CURLUPart part) {
    const std::unique_ptr<CURLU, void (*)(CURLU*)> parser(curl_url(), curl_url_cleanup);
    char* text = nullptr;
    if (curl_url_set(parser.get(), CURLUPART_URL, address.c_str(), 0) != CURLUE_OK ||
        curl_url_get(parser.get(), part, &text, 0) != CURLUE_OK)
        return "";
    const std::unique_ptr<char, void (*)(void*)> owner(text, curl_free);
    return text;
}

// A form names the player. It goes to nobody but the host that the player trusts, and never unprotected after all.
bool MayRedirect(const std::string& from, const std::string& to) {
    const auto host = PartOf(from, CURLUPART_HOST);
    return !host.empty() && curl_strequal(host.c_str(), PartOf(to, CURLUPART_HOST).c_str()) &&
           (PartOf(from, CURLUPART_SCHEME) != "https" || PartOf(to, CURLUPART_SCHEME) == "https");
}

} // namespace

Http::Http(Context& context) : _mainThread(context) {
    static const auto started = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (started != CURLE_OK) Common::EngineLog().LogError("No web server can be reached");
    _transfers = {curl_multi_init(), curl_multi_cleanup};
}

Http::~Http() {
    {
        const std::scoped_lock lock(_mutex);
        *_isEnding = true;
    }
    _wake.notify_one();
    if (!_thread.joinable()) return;
    curl_multi_wakeup(_transfers.get());
    _thread.join();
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
        auto receive = std::move(request.Receive);
        auto answer = Perform(std::move(request));
        if (*_isEnding) return; // The queue may be gone already.
        _mainThread.Enqueue([answer = std::move(answer), receive = std::move(receive), isEnding = _isEnding] {
            if (!*isEnding) receive(answer);
        });
    }
}

Http::Answer Http::Perform(Request request) {
    constexpr int MostRedirects = 5, SeeOther = 303;
    const std::unique_ptr<CURL, void (*)(CURL*)> handle(curl_easy_init(), curl_easy_cleanup);
    auto* curl = handle.get();
    if (!curl || !_transfers) return {.Body = "", .Error = "No request can be made"};

    Answer answer;
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L); // A name server that hangs doesn't keep the program from ending.
    curl_easy_setopt(curl, CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, 15L);
    curl_easy_setopt(curl, CURLOPT_TIMEOUT, 60L);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, Collect);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &answer.Body);
    if (request.Form) {
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request.Form->c_str());
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.Form->size()));
    }
    for (int redirects = 0; redirects <= MostRedirects; ++redirects) {
        answer.Body.clear();
        curl_easy_setopt(curl, CURLOPT_URL, request.Address.c_str());
        if (const auto result = Transfer(_transfers.get(), curl, *_isEnding); result != CURLE_OK)
            return {.Body = "", .Error = curl_easy_strerror(result)};

        const char* next = nullptr;
        curl_easy_getinfo(curl, CURLINFO_REDIRECT_URL, &next);
        if (!next) return answer;
        if (!MayRedirect(request.Address, next)) return {.Body = "", .Error = "The server sends on to another host"};
        request.Address = next;
        long status = 0;
        curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
        if (status == SeeOther) curl_easy_setopt(curl, CURLOPT_HTTPGET, 1L); // Otherwise the form goes along.
    }
    return {.Body = "", .Error = "The server sends on without an end"};
}

} // namespace Engine
