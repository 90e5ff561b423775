#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/scrolling/List.h"
#include "gui/widgets/Widget.h"

namespace Constructor {
class ShipModel;
}

namespace Screens {

// An icon for each modification of a hull. It hides when there is none. Its layout is "Shared/ModsPanel".
class ModsPanel : public Gui::Widget {
public:
    using Widget::Widget;

    void Show(const Constructor::ShipModel& model);

private:
    struct Mod : Engine::Form {
        Engine::Picture Icon{*this, "Icon"};
    };

    Engine::List<Mod, Engine::Row> _mods{*this, "Mods"};
};

} // namespace Screens
