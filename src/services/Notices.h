#pragma once

#include <deque>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace Services {

// What the player must not miss: a file is damaged, the disk is full. Each notice is a box that waits for an OK.
//
//     _notices.Tell("$SettingsDamaged", {file.string()}); // a key of assets/Localization, and its parameters
//
// Anybody may tell something at any time, also while the program is still starting. The box opens at once, or as soon
// as the player is neither loading nor fighting nor answering another dialog. Its text says what has happened, what it
// means for the player, and what to do about it.
class Notices {
public:
    struct Notice {
        std::string Key;
        std::vector<std::string> Parameters;
    };

    void Tell(std::string key, std::vector<std::string> parameters = {}) {
        _waiting.push_back({std::move(key), std::move(parameters)});
    }

    std::optional<Notice> TakeNext() { // for the one who shows them
        if (_waiting.empty()) return std::nullopt;
        auto notice = std::move(_waiting.front());
        _waiting.pop_front();
        return notice;
    }

private:
    std::deque<Notice> _waiting;
};

} // namespace Services
