#pragma once

#include "editor/panels/EditorPanel.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/scrolling/List.h"

namespace ShipEditor {

// The satellites that can go to one side of the ship.
class SatellitesPanel : public EditorPanel {
public:
    SatellitesPanel(Engine::Form& form, std::string_view name, Engine::Context& context);

    SatelliteLocation Location = SatelliteLocation::Left; // set it before the panel appears

private:
    struct Row : Gui::Widget {
        void Show(const GameDatabase::Satellite& satellite, const std::string& name, bool canBeInstalled);

        Engine::Button Button{*this, "Satellite"};
        Engine::Picture Icon{*this, "Icon"};
        Engine::Text Title{*this, "Name"};
        Engine::Text Details{*this, "Details"};
        Engine::Text Quantity{*this, "Quantity"};
    };

    void Refresh() override;

    Engine::Text _title{*this, "Title"};
    Engine::Button _remove{*this, "RemoveSatellite"};
    Engine::List<Row> _list{*this, "List"};
    Engine::Text _noItems{*this, "NoItems"};
};

} // namespace ShipEditor
