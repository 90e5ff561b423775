#pragma once

#include "common/Signal.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "gui/widgets/Widget.h"
#include "world/player/workshop/Facility.h"

namespace Gui {
class WindowArgs;
}
namespace Player {
class MotherShip;
class Workshop;
} // namespace Player

namespace Screens {

// The top line of the workshop and of the shipyard: who runs it, its level, and what the player can spend there.
class FacilityHeader : public Gui::Widget {
public:
    FacilityHeader(Form& form, std::string_view name, Engine::Context& context);

    // The arguments are a pointer to the faction, and the level. Without them the mother ship's star decides both.
    void Open(const Gui::WindowArgs& args);
    const Player::Facility& Facility() const { return _facility; }

    // Neutral designs cost neutral research points, whoever runs the place. It shows its own faction's at first.
    void ShowPointsOf(const GameDatabase::Faction& faction);

private:
    void UpdateResources();

    const Player::MotherShip& _motherShip;
    const Player::Workshop& _workshop;

    Engine::Picture _factionIcon{*this, "FactionIcon"};
    Engine::Text _factionText{*this, "FactionText"};
    Engine::Text _level{*this, "LevelText"};
    Engine::Picture _techsIcon{*this, "TechsIcon"};
    Engine::Text _techs{*this, "TechsText"};
    Engine::Text _stars{*this, "StarsText"};
    Engine::Text _credits{*this, "CreditsText"};

    Player::Facility _facility;
    const GameDatabase::Faction* _researcher = _facility.Faction; // whose points are shown
    Common::Subscriptions _subscriptions;
};

} // namespace Screens
