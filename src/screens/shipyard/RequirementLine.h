#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "gui/widgets/Widget.h"

namespace Screens {

// A line of what some work takes: a level or a price. Its mark, a tick or a currency's icon, shows that there is
// enough; otherwise the line says how much there is. Its layout is "StarMap/Requirement".
class RequirementLine : public Gui::Widget {
public:
    using Widget::Widget;

    void Show(const std::string& required, const std::string& present, bool isMet);
    void ShowUnknown(); // "???"

private:
    Engine::Text _amount{*this, "Amount"};
    Engine::Picture _mark{*this, "Mark"};
};

} // namespace Screens
