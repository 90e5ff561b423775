#pragma once

#include "gui/widgets/Widget.h"
#include "world/player/workshop/Shipyard.h"

#include <memory>

namespace Game {
class GuiHelper;
}
namespace Services {
class SoundPlayer;
}

namespace Screens {

// A page of the shipyard that works on the chosen ship.
class ShipyardPage : public Gui::Widget {
public:
    ShipyardPage(Form& form, std::string_view name, Engine::Context& context);

    std::function<void()> OnShipChanged;

    void Show(std::shared_ptr<Constructor::CommonShip> ship, const Player::Facility& facility);

protected:
    virtual void Begin() = 0; // The page has been given a ship.
    virtual void Refresh() = 0;

    void FinishWork(const char* sound); // It plays the sound, unless that is null, and shows the result.
    std::string DescribeRequiredShipyard(const Player::ShipyardOffer& offer) const;

    const Game::GuiHelper& _guiHelper;
    const Player::Workshop& _workshop;
    Player::Shipyard& _shipyard;

    std::shared_ptr<Constructor::CommonShip> _ship;
    Player::Facility _facility;

private:
    Services::SoundPlayer& _sounds;
};

} // namespace Screens
