#include "services/GameSettings.h"

#include <limits>
#include <random>
#include <sstream>
#include <stdexcept>

namespace Services {

StringListSetting::StringListSetting(Engine::KeyValueStore& store, std::string_view key) : _store(store), _key(key) {
    std::istringstream lines(store.GetString(key).value_or(""));
    for (std::string line; std::getline(lines, line);)
        if (!line.empty()) _texts.push_back(line);
}

void StringListSetting::Insert(std::size_t index, std::string text) {
    if (index > _texts.size()) throw std::out_of_range("No place for a text there");
    _texts.insert(_texts.begin() + static_cast<std::ptrdiff_t>(index), std::move(text));
    Save();
}

void StringListSetting::SetValue(std::size_t index, std::string text) {
    _texts.at(index) = std::move(text);
    Save();
}

void StringListSetting::RemoveAt(std::size_t index) {
    if (index >= _texts.size()) throw std::out_of_range("There is no text there");
    _texts.erase(_texts.begin() + static_cast<std::ptrdiff_t>(index));
    Save();
}

bool StringListSetting::Remove(std::string_view text) {
    const auto found = std::ranges::find(_texts, text);
    if (found == _texts.end()) return false;
    _texts.erase(found);
    Save();
    return true;
}

void StringListSetting::Clear() {
    _texts.clear();
    Save();
}

void StringListSetting::Save() {
    std::string joined;
    for (const auto& text : _texts) joined += (joined.empty() ? "" : "\n") + text;
    _store.Set(_key, joined);
}

GameSettings::GameSettings(Engine::Context& context) : _store(context) {
    _gamePaused = context.Get<GamePausedSignal>().Subscribe([this](bool paused) {
        if (paused) Save();
    });
}

void GameSettings::Initialize() {
    if (AppStartCounter < std::numeric_limits<int>::max()) AppStartCounter = AppStartCounter + 1;
    Common::EngineLog().Log("AppStartCounter: " + std::to_string(AppStartCounter));
}

std::string GameSettings::UniqueId() {
    Setting<std::string> stored{_store, "guid", ""};
    if (auto id = stored.Get(); !id.empty()) return id;

    std::random_device random;
    std::string id;
    for (const int digits : {8, 4, 4, 4, 12}) {
        if (!id.empty()) id += '-';
        for (int i = 0; i < digits; ++i) id += "0123456789abcdef"[random() % 16];
    }
    stored = id;
    return id;
}

} // namespace Services
