#pragma once

#include "combat/Forward.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/display/ProgressBar.h"
#include "engine/controls/display/Text.h"
#include "gui/widgets/Widget.h"

#include <memory>

namespace Screens {

// One ship's picture in the colour of its side, its armour and shield in one bar, its energy, its level with a star for
// each class, and its resistances. Its layout is "Shared/ShipStatsPanel". It hides when its ship has left.
class ShipStatsPanel : public Gui::Widget {
public:
    using Widget::Widget;

    void Open(Combat::Ship* ship); // It ignores a ship that is not on the field, so it may be called every frame.
    void Close();

protected:
    void Tick(float elapsedTime) override;

private:
    struct Resistance : Engine::Form {
        using Form::Form;
        void Show(float share);

        Engine::Text Value{*this, "Value"};
    };

    void ShowBars();
    void ShowResistances();

    std::shared_ptr<Combat::Ship> _ship;
    float _resistanceCooldown = 0;
    Engine::Picture _icon{*this, "Icon"};
    Engine::Text _rank{*this, "Rank"};
    Engine::ProgressBar _armor{*this, "Armor"};
    Engine::ProgressBar _shield{*this, "Shield"};
    Engine::ProgressBar _energy{*this, "Energy"};
    Resistance _fireResistance{*this, "FireResistance"};
    Resistance _energyResistance{*this, "EnergyResistance"};
    Resistance _kineticResistance{*this, "KineticResistance"};
};

} // namespace Screens
