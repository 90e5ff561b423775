#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

namespace Engine {

// Small values that outlive the program, each a whole number, a float or a text under a key. Any key is fine, even an
// empty one. Changes reach the disk with `Flush`, which replaces the file as a whole.
class KeyValueStore {
public:
    explicit KeyValueStore(std::filesystem::path file);
    ~KeyValueStore() { Flush(); }

    std::optional<int> GetInt(std::string_view key) const { return Get<int>(key); }
    std::optional<float> GetFloat(std::string_view key) const { return Get<float>(key); }
    std::optional<std::string> GetString(std::string_view key) const { return Get<std::string>(key); }
    template <class T> std::optional<T> Get(std::string_view key) const {
        const auto found = _values.find(key);
        const auto* value = found == _values.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? std::optional(*value) : std::nullopt;
    }

    void Set(std::string_view key, std::variant<int, float, std::string> value);
    void Delete(std::string_view key);
    bool Has(std::string_view key) const { return _values.contains(key); }
    bool Flush(); // false, and a line in the log, when the file can't be written

    // A file that can't be read is kept under another name, since somebody may want to mend it. Empty: it was fine.
    const std::filesystem::path& DamagedFile() const { return _damagedFile; }

private:
    void Load();
    void SetFileAside();

    std::filesystem::path _file;
    std::filesystem::path _damagedFile;
    std::map<std::string, std::variant<int, float, std::string>, std::less<>> _values;
    bool _changed = false;
};

} // namespace Engine
