#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "gui/widgets/Widget.h"

namespace Constructor {
class CommonShip;
}

namespace Screens {

// The base of the rows and cards that show a ship, so that it looks the same in all of them.
class ShipEntry : public Gui::Widget {
public:
    using Widget::Widget;

protected:
    void ShowPicture(Engine::Picture& picture, const Constructor::CommonShip& ship) const; // in its owner's paint
    void ShowName(Engine::Text& text, const Constructor::CommonShip& ship) const;          // in its quality's colour
    void ShowClass(Engine::Text& text, const Constructor::CommonShip& ship) const;
};

} // namespace Screens
