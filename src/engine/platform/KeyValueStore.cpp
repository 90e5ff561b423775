#include "engine/platform/KeyValueStore.h"

#include "common/Trace.h"
#include "engine/platform/Files.h"

#include <nlohmann/json.hpp>

namespace Engine {

KeyValueStore::KeyValueStore(std::filesystem::path file) : _file(std::move(file)) {
    std::error_code unreadable;
    if (exists(_file, unreadable)) Load();
}

void KeyValueStore::Load() {
    const auto text = ReadFile(_file);
    const auto values = nlohmann::json::parse(text.value_or(""), nullptr, false);
    if (!values.is_object()) return SetFileAside();
    for (const auto& [key, value] : values.items()) {
        if (value.is_number_integer())
            _values[key] = value.get<int>();
        else if (value.is_number())
            _values[key] = value.get<float>();
        else if (value.is_string())
            _values[key] = value.get<std::string>();
    }
}

void KeyValueStore::SetFileAside() {
    constexpr int MostCopies = 9;
    auto place = _file;
    for (int number = 1; exists(place) && number <= MostCopies; ++number)
        place.replace_filename(_file.stem().string() + ".damaged" + std::to_string(number) +
                               _file.extension().string());
    try {
        rename(_file, place);
        _damagedFile = place;
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
    }
    Common::EngineLog().LogError("The settings can't be read, all of them start anew: " + place.string());
}

void KeyValueStore::Set(std::string_view key, std::variant<int, float, std::string> value) {
    const auto [place, isNew] = _values.try_emplace(std::string(key), value);
    if (!isNew && place->second == value) return;
    place->second = std::move(value);
    _changed = true;
}

void KeyValueStore::Delete(std::string_view key) {
    const auto found = _values.find(key);
    if (found == _values.end()) return;
    _values.erase(found);
    _changed = true;
}

bool KeyValueStore::Flush() {
    if (!_changed) return true;
    auto values = nlohmann::json::object();
    for (const auto& entry : _values) std::visit([&](const auto& value) { values[entry.first] = value; }, entry.second);
    try {
        WriteFile(_file, values.dump(2, ' ', false, nlohmann::json::error_handler_t::replace));
        _changed = false;
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
    }
    return !_changed;
}

} // namespace Engine
