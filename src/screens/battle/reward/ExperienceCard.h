#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/ProgressBar.h"
#include "engine/controls/layout/Groups.h"
#include "screens/items/RewardCard.h"

#include <cstdint>

namespace Player {
struct ExperienceData;
}

namespace Screens {

// What a ship or the commander has learnt in a battle. In the bar, the old experience is yellow and the new is white;
// after a new level all of it is new.
class ExperienceCard : public RewardCard {
public:
    using RewardCard::RewardCard;

    // What goes beyond the limit, in points, is not counted.
    void ShowShip(const Player::ExperienceData& data, std::int64_t limit);
    void ShowPlayer(const Player::ExperienceData& data, std::int64_t limit); // It hides without a gain.

    void CountUp(float share); // It shows this share of the gain.

private:
    struct Standing {
        int Level;
        float Progress; // towards the next level, 0 to 1
    };
    template <class Experience> static Standing StandingAt(std::int64_t points);

    Standing (*_standingAt)(std::int64_t) = nullptr;
    std::int64_t _before = 0;
    std::int64_t _after = 0;
    std::string _levelPrefix;

    Engine::Picture _icon{*this, "Icon"};
    Engine::Text _name{*this, "Name"};
    Engine::Text _level{*this, "Level"};
    Engine::Row _rankPanel{*this, "RankPanel"};
    Engine::Text _rank{*this, "Rank"};
    Engine::ProgressBar _oldShare{*this, "OldShare"};
    Engine::ProgressBar _newShare{*this, "NewShare"};
    Engine::Text _gain{*this, "Gain"};
};

} // namespace Screens
