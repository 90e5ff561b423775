#pragma once

#include "editor/stats/StatLine.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/scrolling/List.h"
#include "gui/widgets/Widget.h"

namespace ShipEditor {

// Shows a stat line. Its layout is "Shared/StatRow".
class StatRow : public Gui::Widget {
public:
    using Widget::Widget;

    void Show(const StatLine& line);

private:
    Engine::Text _label{*this, "Label"};
    Engine::Text _value{*this, "Value"};
};

class StatList : public Engine::List<StatRow> {
public:
    using List::List;

    // A list without lines hides, together with whatever heading the layout has put into it.
    void Show(const StatLines& lines) {
        SetActive(List::Show(lines, [](StatRow& row, const StatLine& line) { row.Show(line); }) > 0);
    }
};

} // namespace ShipEditor
