#pragma once

#include "gui/windows/Screen.h"
#include "world/encounters/Encounters.h"
#include "world/player/MotherShip.h"

namespace Screens {

// The base of the panels that show one object of the star where the mother ship is.
class StarPanel : public Gui::Screen {
public:
    explicit StarPanel(Engine::Context& context) : Screen(context), _motherShip(context), _encounters(context) {}

protected:
    virtual void Refresh() {}
    void Opened(const Gui::WindowArgs&) override { Refresh(); }

    Galaxy::Star CurrentStar() const { return _motherShip.CurrentStar(); }
    float PlayerPower() const { return _encounters.PlayerPower(); }
    // What waits here: `Here<Galaxy::Boss>().Attack()`.
    template <class Content> Content Here() const { return {_motherShip.Position(), _encounters}; }

private:
    const Player::MotherShip& _motherShip;
    const Galaxy::Encounters& _encounters;
};

} // namespace Screens
