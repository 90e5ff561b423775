#pragma once

#include "common/Signal.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/layout/Form.h"
#include "engine/controls/layout/Groups.h"

namespace Engine {
class Context;
}
namespace Game {
class HolidayManager;
}
namespace Player {
class PlayerResources;
class PlayerSkills;
} // namespace Player

namespace Screens {

// The player's fuel and currencies, kept up to date.
class StatusPanel : public Engine::Form {
public:
    StatusPanel(Engine::Form& form, std::string_view name, Engine::Context& context);

protected:
    void Enabled() override { Refresh(); }

private:
    void Refresh();

    const Player::PlayerResources& _resources;
    const Player::PlayerSkills& _skills;
    const Game::HolidayManager& _holidays;
    Common::Subscriptions _subscriptions;

    Engine::Text _credits{*this, "CreditsText"};
    Engine::Text _stars{*this, "StarsText"};
    Engine::Text _fuel{*this, "FuelText"};
    Engine::Text _outOfFuel{*this, "OutOfFuelLabel"};
    Engine::Row _snowflakesPanel{*this, "SnowflakesPanel"};
    Engine::Text _snowflakes{*this, "SnowflakesText"};
};

} // namespace Screens
