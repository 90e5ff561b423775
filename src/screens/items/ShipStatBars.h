#pragma once

#include "engine/controls/display/ProgressBar.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/layout/Form.h"

#include <string>

namespace Constructor {
class ShipStats;
}

namespace Screens {

// The four numbers by which a player compares ships, each with a bar. The scale is the same in every window.
class ShipStatBars : public Engine::Form {
public:
    using Form::Form;

    void Show(const Constructor::ShipStats& stats);

private:
    // Its layout is "Shared/StatBar".
    struct Bar : Form {
        using Form::Form;
        void Show(const std::string& text, float value, float typical);

        Engine::Text Value{*this, "Value"};
        Engine::ProgressBar Share{*this, "Share"};
    };

    Bar _armor{*this, "ArmorBar"};
    Bar _shield{*this, "ShieldBar"};
    Bar _energy{*this, "EnergyBar"};
    Bar _speed{*this, "SpeedBar"};
};

} // namespace Screens
