#pragma once

#include "constructor/ship/ShipLayout.h"
#include "engine/controls/display/ProgressBar.h"
#include "engine/controls/display/Text.h"
#include "gui/widgets/Widget.h"
#include "services/text/Localization.h"

namespace Screens {

// How many of the places around a hull its owner has built on.
class AddedCells : public Gui::Widget {
public:
    using Widget::Widget;

    void Show(const Constructor::ShipLayout& layout) {
        const int cells = layout.ExtraCells(), places = layout.TotalExtraCells();
        _count.Set(Texts().GetString("$ShipyardCellCount", cells, places));
        _share.Set(places > 0 ? float(cells) / float(places) : 0);
    }

private:
    Engine::Text _count{*this, "CellCount"};
    Engine::ProgressBar _share{*this, "CellShare"};
};

} // namespace Screens
