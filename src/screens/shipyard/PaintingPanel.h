#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/interactive/Slider.h"
#include "screens/shipyard/ShipyardPage.h"

namespace Screens {

// The shipyard's page that repaints a ship. The sliders change only the preview until the player pays.
class PaintingPanel : public ShipyardPage {
public:
    PaintingPanel(Form& form, std::string_view name, Engine::Context& context);

private:
    // A line and a ring of lamps around the ship.
    struct Turntable : Engine::Control {
        using Control::Control;
        void Paint(std::vector<Engine::Shape>& picture) override;
    };

    void Begin() override;
    void Refresh() override;
    void ShowColors();

    float Hue() const { return _color.Value(); }
    float Saturation() const { return _contrast.Value() / 2; }

    Engine::Picture _halo{*this, "Halo"};
    Turntable _turntable{*this, "Turntable"};
    Engine::Picture _shipIcon{*this, "ShipIcon"};
    Engine::Slider _color{*this, "ColorSlider"};
    Engine::Slider _contrast{*this, "ContrastSlider"};
    Engine::Text _notEnough{*this, "NotEnough"};
    Engine::Button _paint{*this, "PaintButton"};
    Engine::Picture _techIcon{*this, "TechIcon"};
};

} // namespace Screens
