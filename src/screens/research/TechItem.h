#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Toggle.h"
#include "gui/widgets/Widget.h"

namespace Player {
class Research;
class Technology;
} // namespace Player

namespace Screens {

// A technology in the research tree. Its colour says whether it is researched, within reach, out of reach or secret.
class TechItem : public Gui::Widget {
public:
    void Show(const Player::Technology& technology, const Player::Research& research);

private:
    // A toggle whose glass has the colour of the technology's state.
    class Plate : public Engine::Toggle {
    public:
        using Toggle::Toggle;
        void SetColor(Common::Color color);

    private:
        void Paint(std::vector<Engine::Shape>& picture) override;

        Common::Color _stateColor;
    };

    Plate _plate{*this, "Plate"};
    Engine::Picture _icon{*this, "Icon"};
    Engine::Text _name{*this, "Name"};
    Engine::Text _description{*this, "Description"};
    Engine::Text _price{*this, "PriceText"};
    Engine::Picture _researchedMark{*this, "ResearchedMark"};
};

} // namespace Screens
