#pragma once

#include <map>
#include <string>

class TestPlayer;

// Counts how often the random player has seen each state and window of the game, and used each control.
class Coverage {
public:
    Coverage();

    void Note(TestPlayer& player); // the state, and the windows that its scenes have
    void NoteOpened(const std::string& window) { ++_windows[window]; }
    void NoteOffer(const std::string& name) { _controls.try_emplace(name); }
    void NoteUse(const std::string& name) { ++_controls[name]; }

    bool HasSeen(const std::string& state) const { return _states.at(state) > 0; }
    std::string Report() const;

private:
    std::map<std::string, int> _states, _windows, _controls;
};
