#include "world/game/time/WebTimeSource.h"

#include "engine/platform/Http.h"
#include "services/GameSettings.h"

#include <nlohmann/json.hpp>

namespace Game {

WebTimeSource::WebTimeSource(Engine::Context& context) : _http(context), _settings(context) {}

void WebTimeSource::Request(Receiver receiver) {
    std::string server = _settings.TimeServer;
    if (server.empty()) return receiver({.Time = DateTime::Now()});

    if (server.ends_with('/')) server.pop_back();
    _http.Get(server + "/api/timezone/Etc/UTC", [receiver](const Engine::Http::Answer& answer) {
        receiver(answer ? ReadAnswer(answer.Body) : Answer{.Error = answer.Error});
    });
}

TimeSource::Answer WebTimeSource::ReadAnswer(const std::string& body) {
    const auto json = nlohmann::json::parse(body, nullptr, false);
    if (const auto field = json.find("datetime"); field != json.end() && field->is_string())
        if (const auto time = DateTime::Parse(field->get<std::string>())) return {.Time = *time};
    return {.Error = "The answer holds no date"};
}

} // namespace Game
