#include "main/random/Coverage.h"

#include "engine/controls/ControlTree.h"
#include "gui/Interface.h"
#include "gui/windows/Screen.h"
#include "main/Campaign.h"

#include <algorithm>

using Game::StateType;

namespace {

std::string Summary(const std::string& title, const std::map<std::string, int>& counts) {
    const auto reached = std::ranges::count_if(counts, [](const auto& entry) { return entry.second > 0; });
    auto text = title + ": " + std::to_string(reached) + " of " + std::to_string(counts.size()) + ". Never:";
    for (const auto& [name, count] : counts)
        if (count == 0) text += " " + name;
    return text + "\n";
}

} // namespace

Coverage::Coverage() {
    for (int state = int(StateType::MainMenu); state <= int(StateType::Starlore); ++state)
        _states.emplace(ToString(StateType(state)), 0);
}

void Coverage::Note(TestPlayer& player) {
    ++_states[std::string(ToString(StateOf(player)))];
    for (const auto* layer : player.Get<Gui::Interface>().Controls().Children())
        for (const auto* child : layer->Children())
            if (const auto* window = dynamic_cast<const Gui::Screen*>(child); window && !window->Id().empty())
                _windows.try_emplace(window->Id());
}

std::string Coverage::Report() const {
    return Summary("States reached", _states) + Summary("Windows reached", _windows) +
           Summary("Controls used", _controls);
}
