#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Toggle.h"
#include "gui/widgets/Widget.h"

namespace GameDatabase {
struct Faction;
}

namespace Screens {

// A faction in the encyclopedia's list. One that is locked keeps its name to itself and can't be chosen.
class FactionListItem : public Gui::Widget {
public:
    Engine::Toggle Choice{*this, "Choice"};

    void Show(const GameDatabase::Faction& faction, bool isUnlocked);

private:
    Engine::Picture _icon{*this, "Icon"};
    Engine::Text _name{*this, "Name"};
};

} // namespace Screens
