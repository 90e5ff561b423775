#pragma once

#include "gui/windows/Screen.h"

namespace Galaxy {
class StarMap;
}
namespace Gui {
class Interface;
}
namespace Player {
class MotherShip;
class PlayerResources;
} // namespace Player
namespace Services {
class Localization;
class Messenger;
} // namespace Services

namespace Screens {

// Asks before a long flight, while the map shows the destination. Its argument is that star; `Ok` means fly.
class FlightConfirmation : public Gui::Screen {
public:
    explicit FlightConfirmation(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;
    void Activated(bool active) override;

private:
    const Player::MotherShip& _motherShip;
    const Player::PlayerResources& _resources;
    const Galaxy::StarMap& _starMap;
    const Gui::Interface& _interface;
    const Services::Localization& _localization;
    Services::Messenger& _messenger;

    Text _destination{*this, "Destination"};
    Text _level{*this, "StarLevel"};
    Text _fuelLabel{*this, "FuelLabel"};
    Text _fuel{*this, "RequiredFuel"};
    Picture _fuelIcon{*this, "FuelIcon"};
    Button _confirm{*this, "Confirm"};
};

} // namespace Screens
