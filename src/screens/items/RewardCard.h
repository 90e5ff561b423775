#pragma once

#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Toggle.h"
#include "gui/widgets/Widget.h"

#include <string>

namespace Screens {

// One part of a reward, on glass of its own colour. When it is selected, its window says what it is.
class RewardCard : public Gui::Widget {
public:
    using Widget::Widget;

    void DescribeIn(Engine::Text& text); // It is deselected, and writes its description there whenever it is selected.

protected:
    void Describe(std::string description, Common::Color color);

private:
    class ColoredToggle : public Engine::Toggle {
    public:
        using Toggle::Toggle;
        void SetColor(Common::Color color);

    protected:
        void Paint(std::vector<Engine::Shape>& picture) override;

    private:
        Common::Color _color;
    };

    std::string _description;
    Common::Color _color;
    ColoredToggle _select{*this, "Select"};
};

} // namespace Screens
