#pragma once

#include "editor/panels/EditorPanel.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/scrolling/ListScrollRect.h"

namespace ShipEditor {

// The ships that the editor can switch to.
class ShipsPanel : public EditorPanel {
public:
    ShipsPanel(Engine::Form& form, std::string_view name, Engine::Context& context);

private:
    struct Row : Gui::Widget {
        void Show(const Constructor::CommonShip& ship);

        Engine::Button Button{*this, "Ship"};
        Engine::Picture Icon{*this, "Icon"};
        Engine::Text Title{*this, "Name"};
        Engine::Text Details{*this, "Details"};
    };

    void Refresh() override;

    std::vector<std::shared_ptr<Constructor::CommonShip>> _ships;
    Engine::LongList<Row> _list{*this, "List"};
};

} // namespace ShipEditor
