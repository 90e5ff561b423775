#pragma once

#include "world/starmap/Fade.h"

#include <array>

namespace Galaxy {

// How much detail the stars show at the camera's zoom. One look fades into the next.
class StarLook {
public:
    enum class State {
        Galaxy,     // star bases and what the filters ask for
        Map,        // dots in the colours of their factions, with marks and borders
        Normal,     // shining stars with marks, names and borders
        StarSystem, // the player's star alone
    };

    static constexpr State StateAt(float zoom) {
        if (zoom >= SwitchToGalaxyDistance) return State::Galaxy;
        if (zoom >= SwitchToMapDistance) return State::Map;
        return zoom >= SwitchToStarSystemDistance ? State::Normal : State::StarSystem;
    }

    void Update(float zoom, float elapsedTime) {
        for (std::size_t i = 0; i < _shares.size(); ++i) Fade(_shares[i], State(i) == StateAt(zoom), elapsedTime);
    }
    float Share(State state) const { return _shares[std::size_t(state)]; }

    static constexpr float SwitchToGalaxyDistance = 40;
    static constexpr float SwitchToMapDistance = 20;
    static constexpr float SwitchToStarSystemDistance = 4.5f;

private:
    std::array<float, 4> _shares{};
};

} // namespace Galaxy
