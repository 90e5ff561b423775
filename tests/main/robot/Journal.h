#pragma once

#include <map>
#include <optional>
#include <set>
#include <vector>

namespace Engine {
class Context;
}

namespace Robot {

// Follows the quests: it takes up what a star offers, answers dialogs, and knows the star that a quest points to.
class Journal {
public:
    static constexpr int EndingId = 1199;

    explicit Journal(Engine::Context& game) : _game(game) {}

    bool HasReachedEnding() const;
    int StoryQuest() const; // its id, or 0

    // It starts the beacon of the present star, or asks its base for a mission. It says whether it did.
    bool TryTakeWork();

    // It takes the first answer, and the next one each time that a talk comes back to the same dialog.
    void Answer();
    void EndTalk() { _timesAsked.clear(); }

    // The nearest star that a quest marks. An errand that has cost too much is left alone, the story never.
    std::optional<int> Target() const;
    void OnSetback(int starId);

private:
    Engine::Context& _game;
    std::map<std::vector<int>, std::size_t> _timesAsked; // by where all quests stand
    std::set<int> _askedBases;
    std::map<int, int> _setbacks; // by star
};

} // namespace Robot
