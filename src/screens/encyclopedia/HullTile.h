#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "gui/widgets/Widget.h"

namespace GameDatabase {
struct Ship;
}

namespace Screens {

// A hull in the row of all those that a faction builds. It stands in the light of the faction's colour.
class HullTile : public Gui::Widget {
public:
    void Show(const GameDatabase::Ship& hull);

private:
    // Light that rises from a line.
    struct Shelf : Engine::Control {
        using Control::Control;
        void Paint(std::vector<Engine::Shape>& picture) override;
    };

    Shelf _shelf{*this, "Shelf"};
    Engine::Picture _picture{*this, "Picture"};
    Engine::Text _name{*this, "Name"};
    Engine::Text _class{*this, "Class"};
};

} // namespace Screens
