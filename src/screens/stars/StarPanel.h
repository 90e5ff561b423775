#pragma once

#include "gui/windows/Screen.h"
#include "world/player/MotherShip.h"

namespace Screens {

// The base of the panels that show one object of the star where the mother ship is.
class StarPanel : public Gui::Screen {
public:
    explicit StarPanel(Engine::Context& context) : Screen(context), _motherShip(context) {}

protected:
    virtual void Refresh() {}
    void Opened(const Gui::WindowArgs&) override { Refresh(); }

    Galaxy::Star CurrentStar() const { return _motherShip.CurrentStar(); }

private:
    const Player::MotherShip& _motherShip;
};

} // namespace Screens
