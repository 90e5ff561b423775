#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Button.h"
#include "gui/widgets/Widget.h"
#include "world/galaxy/stars/StarObjects.h"

namespace Galaxy {
class Boss;
class Star;
class Encounters;
} // namespace Galaxy

namespace Screens {

// One of a star's objects, as a button of the information panel.
class StarSystemObjectItem : public Gui::Widget {
public:
    using Widget::Widget;

    void Show(Galaxy::Star star, Galaxy::StarObjectType type, const Galaxy::Encounters& encounters);

    Galaxy::StarObjectType Type() const { return _type; }

    Engine::Button Button{*this, "Object"};

private:
    Engine::Sprite BossIcon(const Galaxy::Boss& boss) const;

    Galaxy::StarObjectType _type = Galaxy::StarObjectType::Undefined;
    Engine::Picture _icon{*this, "Icon"};
    Engine::Text _name{*this, "Name"};
    Engine::Text _hint{*this, "Hint"}; // what it is good for
};

} // namespace Screens
