#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/layout/Form.h"
#include "gui/ClassStars.h"

#include <algorithm>
#include <string>

namespace Gui {

// A ship in a list: its picture, its level, and a star for each class.
class ShipBadge : public Engine::Form {
public:
    using Form::Form;

    Engine::Picture Icon{*this, "Icon"};

    void SetLevel(int level) {
        _level.Set(std::to_string(std::max(0, level)));
        _levelPanel.SetActive(level > 0);
    }
    void SetClass(GameDatabase::DifficultyClass shipClass) { _class.Set(ClassStars(shipClass)); }

private:
    Engine::Control _levelPanel{*this, "LevelPanel"};
    Engine::Text _level{*this, "Level"};
    Engine::Text _class{*this, "Class"};
};

} // namespace Gui
